/** Sorts the list itself, ids as numbers and all else as text. An unknown order leaves it as it was. */
export function sortEntities<T extends object>(field: keyof T & string, list: T[], order: string): T[] {
  const sign = { asc: 1, desc: -1 }[order];
  if (!sign) return list;
  const value = (record: T): string | number =>
    field === 'id' ? Number(record[field]) : String(record[field] ?? '').toLowerCase();
  return list.sort((a, b) => sign * (value(a) < value(b) ? -1 : Number(value(a) > value(b))));
}

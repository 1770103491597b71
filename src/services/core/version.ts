/** Whether `version` is newer than `other`, compared number by number: 1.10 is newer than 1.9. Nothing is not newer. */
export function isNewer(version: string | undefined, other: string | undefined): boolean {
  if (!version || !other) return false;
  const [left, right] = [version, other].map((text) => text.match(/\d+/g)?.map(Number) ?? []);
  const first = left.findIndex((number, place) => number !== (right[place] ?? 0));
  return first >= 0 && left[first] > (right[first] ?? 0);
}

/*
 * Checks that the list is sorted in place, with ids compared as numbers: as text, "10" would
 * precede "2".
 */
import { sortEntities } from './sort-entities';

// Null sorts below any text, and case is ignored.
it.each<['id' | 'status', string, number[]]>([
  ['id', 'asc', [2, 9, 10]],
  ['id', 'desc', [10, 9, 2]],
  ['status', 'asc', [9, 2, 10]],
  ['status', 'desc', [10, 2, 9]],
  ['status', '', [10, 2, 9]],
])('sorts by %s "%s"', (field, order, ids) => {
  const list = [
    { id: '10', status: 'Open' },
    { id: '2', status: 'closed' },
    { id: '9', status: null },
  ];
  expect(sortEntities(field, list, order)).toBe(list);
  expect(list.map(({ id }) => Number(id))).toEqual(ids);
});

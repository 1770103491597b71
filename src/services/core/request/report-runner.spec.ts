/*
 * Checks the body that report() builds from a query, and how mapColData() pairs rows with column
 * names.
 */
import { mapColData, report } from './report-runner';

/** As it travels: members without a value are gone. */
const body = (query: Parameters<typeof report>[0]): unknown => JSON.parse(JSON.stringify(report(query)));

describe('report', () => {
  it('asks for a page with the filters that are set', () => {
    const type = '' as string;
    // The empty `txn_type` is falsy and gets left out, while `[null]` is an array and stays.
    const query = {
      name: 'ledger',
      params: { user_id: '7' },
      filters: { txn_date: ['from', 'to'], txn_type: type && [type], status: [null] },
      sort: { 'dmc.created_on': 'DESC' as const },
    };
    // Pages count from 0, so page 2 starts at row 2 * 20 = 40.
    expect(body({ ...query, page: 2 })).toEqual({
      name: 'ledger',
      params: { user_id: '7' },
      filterparams: { txn_date: ['from', 'to'], status: [null] },
      sorting: { 'dmc.created_on': 'DESC' },
      row_count: 20,
      row_offset: 40,
    });
    expect(body({ ...query, page: 2, rows: 10 })).toMatchObject({ row_count: 10, row_offset: 20 });
  });

  it('asks for a whole file', () => {
    // Without a page neither count nor offset travels; `filterparams` does, because `filters` was
    // given, though empty.
    expect(body({ name: 'ledger', filters: {}, format: 'csv' })).toEqual({
      name: 'ledger',
      filterparams: {},
      format: 'csv',
    });
  });
});

// A value beyond the last column is dropped, and missing rows give an empty list.
it.each([
  [['id', 'vehicle'], [[1, 'A'], [2, 'B', 'more']], [{ id: 1, vehicle: 'A' }, { id: 2, vehicle: 'B' }]], // prettier-ignore
  [['id', 'id'], [[1, 2]], [{ id: 2 }]],
  [['id'], undefined, []],
])('rows become records by column: %j', (columns, rows, records) => {
  expect(mapColData(columns, rows)).toEqual(records);
});

/*
 * Checks how one raw row of the threshold report becomes the entry that is shown. Each case sends
 * its row through `thresholdRows` and then `thresholdEntry`, so the matching of column names is
 * tested along with the texts.
 */
import { thresholdEntry, thresholdRows } from './threshold-entries';

/**
 * The two blanks in `Opening  Balance` matter: they show that names are matched with every blank
 * removed, not just one.
 */
const columns = ['Date', 'Transaction Type', 'Transaction Amount', 'Opening  Balance', 'Closing Balance', 'Narration'];

describe('a row of the threshold report', () => {
  // A case lists just the fields it is about, and `objectContaining` lets the others be anything.
  const cases: [name: string, row: unknown[], entry: object][] = [
    [
      'a toll',
      ['09-07-2027 14:12:00', 'DEBIT', '1234.56', 2000, 765.44, 'Toll at Khalapur'],
      {
        type: 'DEBIT',
        heading: 'Toll Debit',
        note: 'Toll at Khalapur',
        amount: '₹1,234.56',
        date: '09-07-2027 14:12:00',
        opening: '₹\u00a02000',
        closing: { text: '₹ 765.44', sign: 1 },
      },
    ],
    [
      'an upload that leaves a debt',
      ['', 'CREDIT', 0, null, -5, ''],
      {
        heading: 'Limit Upload',
        note: 'NA',
        amount: '₹ 0.00',
        opening: '–',
        closing: { text: '₹ -5', sign: -1 },
      },
    ],
    [
      'nothing moved',
      ['', 'DEBIT', 'NA', 0, '', ''],
      { type: 'NONE', amount: '₹ 0', closing: { text: '₹ 0', sign: 0 } },
    ],
    ['no closing balance', ['', 'CREDIT', 1, 0, null, ''], { closing: undefined }],
    ['a closing balance that is no number', ['', 'CREDIT', 1, 0, 'NA', ''], { closing: undefined }],
  ];
  it.each(cases)('reads %s', (_, row, entry) => {
    const [read] = thresholdRows({ status: true, columns, data: [row] });
    expect(thresholdEntry(read!)).toEqual(expect.objectContaining(entry));
  });
});

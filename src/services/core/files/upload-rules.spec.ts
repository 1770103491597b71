/*
 * Tries the rules for picked files at their edges: which fault is named first, where a size stops
 * fitting, and how names are cut.
 */
import {
  checkUpload,
  docFileFormat,
  fileNameSmall,
  pdfValidation1,
  shortFileName,
  xlsFileFormat,
} from './upload-rules';

const MB = 1_048_576;

describe('picked files', () => {
  // Sizes are rounded to two decimals of a megabyte before the comparison: 5,237,637 bytes give
  // 4.99 and fit, one byte more gives 5.00 and does not. A name without a dot is taken as an
  // extension as a whole.
  it.each([
    ['scan.pdf', 5_237_637, undefined],
    ['SCAN.JPG', 1, undefined],
    ['scan.pdf', 5_237_638, 'size'],
    ['scan.pdf', 5 * MB, 'size'],
    ['scan.final.pdf', 1, 'dot'],
    ['scan.gif', 1, 'type'],
    ['scan.pdf ', 1, 'type'],
    ['scan', 1, 'type'],
    ['scan.final.gif', 9 * MB, 'dot'],
  ])('%s of %d bytes: %s', (name, size, rule) => {
    expect(checkUpload({ name, size })?.rule).toBe(rule);
  });

  it('follow the rules of their screen', () => {
    // These replace the document rules one by one. As `fits` accepts every size, 9 MB raises no
    // fault here.
    const rules = { types: ['csv'], typeText: 'Please upload csv', typeFirst: true, fits: () => true };
    expect(checkUpload({ name: 'fleet.list.xlsx', size: 9 * MB }, rules)?.text).toBe('Please upload csv');
    expect(checkUpload({ name: 'fleet.list.csv', size: 9 * MB }, rules)?.rule).toBe('dot');
    expect(checkUpload({ name: 'FLEET.CSV', size: 9 * MB }, rules)).toBeUndefined();
    expect(checkUpload({ name: 'a.b.csv', size: 1 }, { ...rules, dots: true })).toBeUndefined();
  });

  it('of a company may weigh 20 MB and not a byte more', () => {
    expect([pdfValidation1(20 * MB), pdfValidation1(20 * MB + 1)]).toEqual([true, false]);
  });

  it('keep their extension when the name is cut', () => {
    // The limit of 15 counts only what stands before the last dot; the extension comes on top.
    expect(shortFileName('1234567890123456789012345.pdf')).toBe('123456789012345.pdf');
    expect(shortFileName('a.pdf')).toBe('a.pdf');
    expect(fileNameSmall('x'.repeat(31) + '.png')).toBe('x'.repeat(30) + '.png');
    expect(fileNameSmall('x'.repeat(40))).toBe('x'.repeat(30));
    expect(fileNameSmall(undefined)).toBeUndefined();
  });

  it('are typed by an extension in any case', () => {
    expect([docFileFormat(['Png']), docFileFormat(['jpe']), docFileFormat([])]).toEqual([true, false, false]);
    expect([xlsFileFormat('CSV'), xlsFileFormat('xls')]).toEqual([true, false]);
  });
});

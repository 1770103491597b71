/*
 * Checks the functions that turn the backend's list of documents into the page's list, change it
 * and make the request from it. They take a list and return a new one, so no component or mock is
 * needed. Most tests build entries with `entry`, pass them through `onSubDoc`, which adds a first
 * place and applies the saved kinds, and compare the result.
 */
import {
  agentDocuments,
  type AskedDocument,
  documentsRequest,
  onSubDoc,
  onSubDocChange,
  submitValue,
  withAdded,
} from './corporate-documents';

/**
 * One kind is enough: `onSubDocChange` does not check that the chosen name is in the list.
 */
const kinds = [{ subDocName: 'any' }];
/**
 * The name doubles as the id. `more` comes last and can replace either, as the row with the id X
 * does.
 */
const entry = (documentTypeName: string, more: Partial<AskedDocument> = {}) => ({
  corpDocMpgId: documentTypeName,
  documentTypeName,
  ...more,
});
const shown = (list: AskedDocument[]): string[] =>
  list.filter(({ hide }) => !hide).map(({ documentTypeName }) => documentTypeName);

/**
 * These have to match the names in the rules letter for letter, or no rule applies.
 */
const ESTABLISHMENT = 'Establishment Certificate';
const ADDRESS = 'Business Address Proof';
const GST = 'GST Certificate / GST Waiver Letter';
const IDENTITY = 'Identification, Address & Signature Proof';
const PAN = 'Pan Card of Proprietor';

describe('documents that another one makes needless', () => {
  // The last column tells whether the choice hides the target at once. The third rule is left out
  // when a kind is chosen and applies only when a saved list is read.
  it.each([
    [ESTABLISHMENT, 'Udyam', ADDRESS, true],
    [ADDRESS, 'GST Certificate', GST, true],
    [IDENTITY, 'Aadhar With consent letter', PAN, false],
  ])('%s as %s: no %s, at once: %s', (trigger, choice, target, atOnce) => {
    const list = [entry(trigger, { subDocumentDetails: kinds }), entry(target)];
    const chosen = onSubDocChange(onSubDoc(list), 0, choice);
    expect(shown(chosen)).toEqual(atOnce ? [trigger] : [trigger, target]);
    // Any other choice brings the target back, because `hide` is worked out anew from the kind.
    expect(shown(onSubDocChange(chosen, 0, 'Another'))).toEqual([trigger, target]);
    const saved = onSubDoc([{ ...list[0], corpSubDocName: choice }, list[1]]);
    expect(shown(saved)).toEqual([trigger]);
    expect(documentsRequest(saved)).toHaveLength(1);
  });

  // The saved GST Certificate has hidden the third entry. Udyam then hides the second, and the
  // third stays hidden, since a choice applies only the rules of the entry that was changed.
  it('a hidden document still acts on others by its own kind', () => {
    const list = [entry(ESTABLISHMENT), entry(ADDRESS, { corpSubDocName: 'GST Certificate' }), entry(GST)];
    expect(shown(onSubDocChange(onSubDoc(list), 0, 'Udyam'))).toEqual([ESTABLISHMENT]);
  });
});

const file = { docId: 7, docOriginalName: 'a.pdf' };
const added = { docId: 9, docOriginalName: 'b.pdf', added: true };

// The columns are what the backend sends now, what the page held before, and what should result.
// In the fourth row file 7 is dropped, being neither new nor in the fresh list, while file 9 stays
// because it is marked as added.
it.each<[string, Partial<AskedDocument>, Partial<AskedDocument>, Partial<AskedDocument>]>([
  ['a new file in an empty place', { documents: [] }, { documents: [added] }, { documents: [added] }],
  ['a new file in place of a saved one', { documents: [file] }, { documents: [added] }, { documents: [added] }],
  ['a new file beside a saved one', { documents: [file] }, { documents: [file, added] }, { documents: [file, added] }],
  ['no file that the backend has deleted', { documents: [] }, { documents: [file, added] }, { documents: [added] }],
  ['what is saved, where nothing was added', { documents: [file] }, { documents: [{}] }, { documents: [file] }],
  ['a chosen kind', {}, { corpSubDocName: 'Udyam' }, { corpSubDocName: 'Udyam' }],
  ['nothing for a document that is no longer asked for', {}, { corpDocMpgId: 'X', documents: [added] }, {}],
])('reading the documents again keeps %s', (_, read, before, expected) => {
  const list = [entry(ESTABLISHMENT, read), entry(ADDRESS)];
  const [kept, address] = withAdded(onSubDoc(list), onSubDoc([entry(ESTABLISHMENT, before)]), onSubDocChange);
  const { documents = [{}], corpSubDocName } = expected;
  // Compares only the named parts, since each place also carries a key that depends on how many
  // were made before.
  expect(kept.documents).toEqual(documents.map((one) => expect.objectContaining(one)));
  expect(kept.corpSubDocName).toBe(corpSubDocName);
  // The earlier kind is chosen again on the fresh list, so its effect on other entries returns
  // with it.
  expect(!!address.hide).toBe(corpSubDocName === 'Udyam');
});

// True means disabled. Only the first place counts: an empty one before a file disables, one after
// it does not.
it.each<[string, Partial<AskedDocument>[], boolean]>([
  ['nothing is asked for', [], true],
  ['the first file is missing', [{ documents: [{}, file] }], true],
  ['the first file is there', [{ documents: [file, {}] }], false],
  ['its kind is not chosen', [{ documents: [file], subDocumentDetails: kinds }], true],
  ['there is no kind to choose', [{ documents: [file], subDocumentDetails: [] }], true],
  ['its kind is chosen', [{ documents: [file], subDocumentDetails: kinds, corpSubDocName: 'any' }], false],
  ['one of two is missing', [{ documents: [file] }, {}], true],
])('Submit where %s: disabled %s', (_, parts, disabled) => {
  // Names such as "document 0" match no rule, so no entry is hidden and left out of the check.
  expect(submitValue(onSubDoc(parts.map((part, at) => entry(`document ${at}`, part))))).toBe(disabled);
});

it('sends the kind that was chosen, else the name of the document', () => {
  const list = onSubDoc([
    entry('A', { documents: [file, {}], docValue: 'X1' }),
    entry('B', { corpSubDocName: 'Kind' }),
  ]);
  // Empty places are sent too, while keys are not. `toEqual` treats undefined fields as absent, so
  // `{}` matches a place without a file.
  expect(documentsRequest(list)).toEqual([
    { corpDocMpgId: 'A', corpSubDocName: 'A', docValue: 'X1', documents: [file, {}] },
    { corpDocMpgId: 'B', corpSubDocName: 'Kind', docValue: undefined, documents: [{}] },
  ]);
});

// An empty string has to count as no id as well, which is why `agentDocuments` uses `||` and not
// `??`.
it.each([null, undefined, ''])('an agent still has to send a document whose id is %o', (corpDocumentId) => {
  const [asked] = agentDocuments([entry('A', { corpDocumentId })]);
  expect(asked.documents[0].docId).toBeUndefined();
});

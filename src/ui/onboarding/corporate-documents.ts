import type {
  AgentDocumentsRequest,
  CorporateDocumentEntry,
  CorporateDocumentSlot,
  CorporateDocumentsRequest,
} from '../../services/records/onboarding.records';

export interface DocumentSlot extends CorporateDocumentSlot {
  /** Given on this page: it stays the same while others come and go. */
  key?: number;
  /** The file went up on this page, or is on its way, and was not submitted yet. */
  added?: boolean;
}

/** A document that is asked for, on this page. */
export interface AskedDocument extends CorporateDocumentEntry {
  documents: DocumentSlot[];
  /** Another choice makes it needless. */
  hide?: boolean;
}

/** What one document's kind makes needless. The last rule holds only for choices that were saved. */
const RULES = [
  {
    trigger: 'Establishment Certificate',
    choice: 'Udyam',
    target: 'Business Address Proof',
    onChoice: true,
  },
  {
    trigger: 'Business Address Proof',
    choice: 'GST Certificate',
    target: 'GST Certificate / GST Waiver Letter',
    onChoice: true,
  },
  {
    trigger: 'Identification, Address & Signature Proof',
    choice: 'Aadhar With consent letter',
    target: 'Pan Card of Proprietor',
    onChoice: false,
  },
];

function hideDocumentByType(list: AskedDocument[], by: AskedDocument, rules: typeof RULES): AskedDocument[] {
  return rules
    .filter(({ trigger }) => trigger === by.documentTypeName)
    .reduce(
      (old, { choice, target }) =>
        old.map((one) => (one.documentTypeName === target ? { ...one, hide: by.corpSubDocName === choice } : one)),
      list,
    );
}

let count = 0;
export const slot = (file: Omit<DocumentSlot, 'key'> = {}): DocumentSlot => ({ ...file, key: ++count });

/** The list as the backend sends it to a company that registers itself, with a place for a first file in each. */
export function onSubDoc(saved: readonly CorporateDocumentEntry[] = []): AskedDocument[] {
  const list = saved.map((one) => ({
    ...one,
    documents: one.documents?.length ? one.documents.map(slot) : [slot()],
  }));
  return list.reduce((old, one) => hideDocumentByType(old, one, RULES), list);
}

/** The list as an agent gets it: one file for each, nothing makes another needless, and no kinds mean no choice. */
export const agentDocuments = (saved: readonly CorporateDocumentEntry[] = []): AskedDocument[] =>
  saved.map(({ corpDocumentId, corpDocumentOriginalName, subDocumentDetails, ...one }) => ({
    ...one,
    subDocumentDetails: subDocumentDetails?.length ? subDocumentDetails : undefined,
    documents: [slot({ docId: corpDocumentId || undefined, docOriginalName: corpDocumentOriginalName })],
    docValueRequired: false,
    multipleDocumentAllowed: false,
  }));

export function onSubDocChange(list: AskedDocument[], at: number, corpSubDocName: string): AskedDocument[] {
  const changed = { ...list[at], corpSubDocName };
  return hideDocumentByType(
    list.map((one, index) => (index === at ? changed : one)),
    changed,
    RULES.filter(({ onChoice }) => onChoice),
  );
}

export const hasAdded = (list: readonly AskedDocument[]): boolean =>
  list.some(({ documents }) => documents.some(({ added }) => added));

/** Changes the place with the key, wherever it stands: the list may have been read anew since the key was taken. */
export const inPlace = (list: readonly AskedDocument[], key: number | undefined, part: DocumentSlot): AskedDocument[] =>
  list.map((one) => ({ ...one, documents: one.documents.map((old) => (old.key === key ? { ...old, ...part } : old)) }));

/** Without a file; the place for the first one stays. */
export const without = (list: readonly AskedDocument[], isIt: (file: DocumentSlot) => boolean): AskedDocument[] =>
  list.map((one) => {
    const rest = one.documents.filter((file) => !isIt(file));
    return { ...one, documents: rest.length ? rest : [slot()] };
  });

/** What was `sent` is no longer new; what was added since then is. */
export function submitted(list: readonly AskedDocument[], sent: readonly AskedDocument[]): AskedDocument[] {
  const files = new Set(sent.flatMap(({ documents }) => documents));
  const settle = (file: DocumentSlot): DocumentSlot => (files.has(file) ? { ...file, added: false } : file);
  return list.map((one) => ({ ...one, documents: one.documents.map(settle) }));
}

/** The list, newly read, with what was chosen and added `before`, as far as it is still asked for. */
export function withAdded(
  read: AskedDocument[],
  before: readonly AskedDocument[],
  choose: typeof onSubDocChange,
): AskedDocument[] {
  return before.reduce((list, old) => {
    const at = list.findIndex(
      (one) => one.corpDocMpgId === old.corpDocMpgId && one.documentTypeName === old.documentTypeName,
    );
    if (at < 0) return list;
    const { documents: saved, docValue } = list[at];
    const stays = ({ added, docId }: DocumentSlot): boolean => added || saved.some((file) => file.docId === docId);
    const documents = hasAdded([old]) ? old.documents.filter(stays) : saved;
    const kept = { ...list[at], docValue: old.docValue ?? docValue, documents };
    const merged = list.map((one, index) => (index === at ? kept : one));
    return old.corpSubDocName ? choose(merged, at, old.corpSubDocName) : merged;
  }, read);
}

/** Whether the kind is settled, so that files can be taken. An empty list of kinds still asks for one. */
export const isChosen = ({ subDocumentDetails, corpSubDocName }: AskedDocument): boolean =>
  !subDocumentDetails || !!corpSubDocName;

/** Whether something is still missing: each document needs its kind and its first file. */
export const submitValue = (list: readonly AskedDocument[]): boolean =>
  !list.length || list.some((one) => !one.hide && !(isChosen(one) && one.documents[0]?.docId));

export const documentsRequest = (list: readonly AskedDocument[]): CorporateDocumentsRequest['corporateDocDetails'] =>
  list
    .filter(({ hide }) => !hide)
    .map(({ corpDocMpgId, corpSubDocName, documentTypeName, docValue, documents }) => ({
      corpDocMpgId,
      corpSubDocName: corpSubDocName || documentTypeName,
      docValue,
      documents: documents.map(({ docId, docOriginalName }) => ({ docId, docOriginalName })),
    }));

export const agentDocumentsRequest = (list: readonly AskedDocument[]): AgentDocumentsRequest['corporateDocDetails'] =>
  list.map(({ corpDocMpgId, corpSubDocName, documentTypeName, documents: [file] }) => ({
    corpDocMpgId,
    corpSubDocName: corpSubDocName || documentTypeName,
    corpDocumentId: file.docId,
  }));

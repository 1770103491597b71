/*
 * Keeps uploaded files in one in-memory map, shared by all fleets, and hands them out again by id.
 * An upload stores its file with keepDocument and answers with the entry that documentEntry
 * builds. The download routes look up the same kind of entry, and its docUrl leads to the GET
 * route, which sends the bytes.
 */
import { Refusal, RawReply, successReply } from '../replies.ts';
import { openRoute, route } from '../router.ts';

interface Kept {
  readonly docId: string;
  readonly file: File;
}

/** Files that were sent, by the id under which they are spoken of. */
const kept = new Map<string, Kept>();

/**
 * A missing or unknown id gives undefined, so optional ids can be passed straight in. With id
 * 7000001, a file "a.b.pdf" gets the path /documents/7000001.pdf.
 */
export function documentEntry(docId: string | undefined, origin: string) {
  const found = docId === undefined ? undefined : kept.get(docId);
  if (!found) return undefined;
  const extension = found.file.name.split('.').at(-1);
  return { docId, docUrl: `${origin}/documents/${docId}.${extension}?signed=1`, orginalName: found.file.name };
}

export function keepDocument(file: File): string {
  // Ids stay unique because nothing is deleted from the map; its size must never shrink.
  const docId = String(7_000_001 + kept.size);
  kept.set(docId, { docId, file });
  return docId;
}

for (const path of ['/talesoapp/upload-document', '/talesoapp/customer-onboarding/upload-document']) {
  openRoute<{ file: File }>('POST', path, ({ body, origin }) =>
    successReply(documentEntry(keepDocument(body.file), origin), 'Document uploaded successfully'),
  );
}

for (const path of ['/talesoapp/download-document', '/talesoapp/customer-onboarding/download-document']) {
  route('POST', path, ({ query, origin }) => {
    const entry = documentEntry(query['documentId'], origin);
    if (!entry) throw new Refusal('DOC404', 'This document is not available.');
    return successReply(entry);
  });
}

openRoute('GET', '/documents/:name', async ({ params }) => {
  // The id ends at the first dot; the extension is not compared with the file.
  const found = kept.get(params['name'].split('.')[0]);
  if (!found) throw new Refusal('ERR404', 'No such document', { status: 404 });
  const type = found.file.type || 'application/octet-stream';
  return new RawReply(new Uint8Array(await found.file.arrayBuffer()), { 'Content-Type': type });
});

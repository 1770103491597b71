import { successReply } from './replies.ts';

/** What the bank asks of a company that wants to become its customer. */

export type EntityType = 'SPF' | 'PF' | 'PLC';

export interface Asked {
  readonly corpDocMpgId: number;
  readonly documentTypeName: string;
  readonly documentNote?: string;
  readonly subDocumentDetails?: readonly { subDocName: string }[];
  readonly docValueRequired: boolean;
  readonly multipleDocumentAllowed: boolean;
  corpSubDocName?: string;
  docValue?: string;
  corpDocumentId: string | null;
  corpDocumentOriginalName?: string;
  documents: { docId?: string; docOriginalName?: string }[];
}

const asked = (name: string, kinds?: readonly string[], more: Partial<Asked> = {}): Omit<Asked, 'corpDocMpgId'> => ({
  documentTypeName: name,
  ...(kinds && { subDocumentDetails: kinds.map((subDocName) => ({ subDocName })) }),
  docValueRequired: false,
  multipleDocumentAllowed: false,
  corpDocumentId: null,
  documents: [],
  ...more,
});

export function documentsFor(type: EntityType): Asked[] {
  const address = asked('Business Address Proof', ['Electricity Bill', 'GST Certificate', 'Rent Agreement']);
  const gst = asked('GST Certificate / GST Waiver Letter');
  const list =
    type === 'SPF'
      ? [
          asked('Establishment Certificate', ['Udyam', 'Shop Act Licence'], { docValueRequired: true }),
          address,
          gst,
          asked('Identification, Address & Signature Proof', ['Aadhar With consent letter', 'Passport'], {
            multipleDocumentAllowed: true,
            documentNote: 'Please add both sides.',
          }),
          asked('Pan Card of Proprietor'),
        ]
      : [
          asked(type === 'PF' ? 'Partnership Deed' : 'Certificate of Incorporation'),
          asked('Pan Card of the Corporate'),
          address,
          gst,
          asked(type === 'PF' ? 'List of Partners' : 'Board Resolution', undefined, { multipleDocumentAllowed: true }),
        ];
  return list.map((one, at) => ({ ...one, corpDocMpgId: 41 + at }));
}

export const sentBefore = (document: Asked): Asked => {
  const docId = String(document.corpDocMpgId);
  const docOriginalName = 'scan.pdf';
  return {
    ...document,
    corpSubDocName: document.subDocumentDetails?.[0].subDocName,
    corpDocumentId: docId,
    corpDocumentOriginalName: docOriginalName,
    documents: [{ docId, docOriginalName }],
  };
};

/** The reply of a check whether another customer has a value already. */
export const free = (taken: boolean, errorCode: string, message: string) =>
  taken ? { success: false, data: { errorCode, message }, message } : successReply({});

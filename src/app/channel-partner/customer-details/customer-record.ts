/*
 * Turns a customer's onboarding record into what the details page draws: lists of labelled values
 * and lists of documents. customerRecord splits the record into its parts, puts defaults in place
 * of missing ones and passes each to a helper. Whether the customer holds a VIVA account decides
 * twice, once over the bank rows and once over the corporate papers. Nothing here keeps state or
 * changes the record.
 */
import type {
  CustomerAccountInfo,
  CustomerBasicInfo,
  CustomerOnboardingRecord,
} from '../../../services/records/onboarding.records';
import type { Id } from '../../../services/records/records';
import type { Pair } from '../../../ui/page/pairs.component';

/**
 * Used for identity documents and corporate papers alike; only the papers fill heading and kind.
 */
export interface KeptDocument {
  heading?: string;
  label: string;
  /** What was accepted for it. */
  kind?: string;
  /** Without one there is nothing to view. */
  id?: Id | null;
}

/**
 * Codes outside this table give undefined, which accountPairs provides for.
 */
const ENTITY_TYPES: Readonly<Record<string, string>> = {
  SPF: 'Sole Proprietorship Firms',
  PF: 'Partnership Firms',
  PLC: 'Private Public Limited Companies',
};

/** A customer's record as this page shows it. */
export function customerRecord(record: CustomerOnboardingRecord) {
  // A record without this part still yields every row, with the values missing.
  const basic = record.customerBasicInfoDTO ?? {};
  // Turns null into undefined, because the default parameter of accountPairs steps in for
  // undefined only; null would fail there on destructuring.
  const account = record.customerAccountInfoDTO ?? undefined;
  // For a VIVA account holder papers is undefined and the page leaves the section out. For others
  // a missing list becomes [], which is truthy, so the section keeps its heading even with no
  // rows.
  return {
    basic: basicPairs(basic),
    identity: identityDocuments(basic),
    account: accountPairs(account),
    papers: account?.vivaAccHolder
      ? undefined
      : (record.customerCorporateDocumentDTO?.corporateDocDetails ?? []).map(
          ({ documentTypeName, corpSubDocName, corpDocumentId }): KeptDocument => ({
            heading: 'Document Type',
            label: documentTypeName,
            kind: corpSubDocName,
            id: corpDocumentId,
          }),
        ),
  };
}

/**
 * Codes and tax numbers fall back to 'NA' through ||, so an empty string is replaced as well as
 * null. The other values go through as they are.
 */
const basicPairs = (basic: CustomerBasicInfo): Pair[] => [
  { label: 'Customer Name', value: basic.customerName },
  { label: 'Created On', value: basic.applicationCreationDate },
  { label: 'Mobile Number', value: basic.mobileNumber },
  { label: 'Email', value: basic.emailId, wide: true },
  { label: 'LG Code', value: basic.lgCode || 'NA' },
  { label: 'LC Code', value: basic.lcCode || 'NA' },
  { label: 'Date of Incorporation', value: basic.incorporationDate },
  { label: 'Customer Address', value: basic.address, wide: true },
  { label: 'Pin Code', value: basic.pincode },
  { label: 'State', value: basic.state },
  { label: 'City', value: basic.city },
  { label: 'PAN Number', value: basic.panNumber || 'NA' },
  { label: 'GST Number', value: basic.gstNumber || 'NA' },
];

/**
 * The PAN card is listed only if it has a file name. The other three are always listed, and their
 * id counts only together with a file name: a name of '' with id 12 gives '', so the row appears
 * without a way to view it.
 */
const identityDocuments = (basic: CustomerBasicInfo): KeptDocument[] => [
  ...(basic.panNumberDocName ? [{ label: 'PAN Card', id: basic.panCardDocId }] : []),
  { label: 'GST Certificate', id: basic.gstDocName && basic.gstDocId },
  { label: 'Cancelled Cheque', id: basic.cancelledChequeDocName && basic.cancelledChequeDocId },
  { label: 'Application Form', id: basic.applicationFormDocName && basic.applicationFormDocId },
];

/**
 * Without an account the holder row says 'No' and the bank rows are listed with no values.
 */
function accountPairs(account: Partial<CustomerAccountInfo> = {}): Pair[] {
  // For the entity type, 'SPF' gives 'Sole Proprietorship Firms'. A code that is not in the table
  // gives no value and none as '', while a missing code leaves none undefined, so the two cases
  // stay distinct.
  const { vivaAccHolder, customerCorporateType: type } = account;
  return [
    { label: 'VIVA Account Holder', value: vivaAccHolder ? 'Yes' : 'No' },
    { label: 'Account Number', value: account.accNumber },
    { label: 'IFSC Code', value: account.ifscCode },
    ...(vivaAccHolder
      ? []
      : [
          { label: 'Bank Name', value: account.bankName },
          { label: 'Branch Name', value: account.branchName },
          { label: 'Bank Address', value: account.bankAddress, wide: true },
          { label: 'Account Type', value: account.accType },
          { label: 'Entity Type', value: type && ENTITY_TYPES[type], none: type ? '' : undefined },
        ]),
  ];
}

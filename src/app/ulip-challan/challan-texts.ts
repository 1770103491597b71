/*
 * Turns a record of the fines register into labelled pairs: a short summary for a list, and the
 * full details of one fine. The details replace each falsy value with undefined, so a received
 * amount of 0, an empty remark and an empty list of offences all count as unknown. A record
 * without a vehicle number takes the one that the caller passes in.
 */
import type { ChallanRecord } from '../../services/records/tolls-and-challans.records';
import type { Pair } from '../../ui/page/pairs.component';

/**
 * The keys must match the register's status to the letter; another status, or none, gets no hue.
 */
const HUES: Readonly<Record<string, string>> = { Pending: 'var(--red)', Disposed: 'var(--green)' };

/**
 * Values go out as they came, unlike in the details: an amount of 0 stays 0 here.
 */
export const challanSummary = (challan: ChallanRecord): Pair[] => [
  { label: 'Status', value: challan.challan_status, hue: HUES[challan.challan_status ?? ''] },
  { label: 'Amount', value: challan.fineImposedDecimal },
  { label: 'Date & Time', value: challan.challan_date_time, wide: true },
];

/** The register leaves a member empty, or zero, where it knows nothing. */
export const challanDetails = (challan: ChallanRecord, vehicle: string): Pair[] =>
  [
    { label: 'Challan No', value: challan.challan_no, wide: true },
    { label: 'Challan Date Time', value: challan.challan_date_time, wide: true },
    { label: 'Challan Place', value: challan.challan_place, wide: true },
    { label: 'Challan Status', value: challan.challan_status },
    { label: 'Department', value: challan.department },
    { label: 'DL No', value: challan.dl_no },
    { label: 'Document Impounded', value: challan.document_impounded },
    { label: 'Driver Name', value: challan.driver_name },
    { label: 'Fine Amount', value: challan.fineImposedDecimal },
    { label: 'Name of Violator', value: challan.name_of_violator },
    { label: 'Offence Details', value: challan.offence_details?.join(', '), wide: true },
    { label: 'Owner Name', value: challan.owner_name },
    { label: 'Receipt No', value: challan.receipt_no },
    { label: 'Received Amount', value: challan.received_amount },
    { label: 'Remark', value: challan.remark },
    { label: 'RTO District Name', value: challan.rto_distric_name },
    { label: 'Sent to Reg Court', value: challan.sent_to_reg_court },
    { label: 'State Code', value: challan.state_code },
    { label: 'Vehicle No', value: challan.vehicle_no || vehicle },
  ].map((pair) => ({ ...pair, value: pair.value || undefined }));

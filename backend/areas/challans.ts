/*
 * Names a vehicle's challan file in one call and renders it as a PDF in the other. The two share
 * only the pattern challan_<vrn>.pdf, so a change to it belongs in both places.
 */
import { pdf } from '../files.ts';
import { RawReply, Refusal, statusReply } from '../replies.ts';
import { route } from '../router.ts';

const NAME = /^challan_(\w+)\.pdf$/;

route('GET', '/fleetapi/vehicles/challanpdf/:vrn', ({ params }) => statusReply(`challan_${params['vrn']}.pdf`));

/** The address ends in a slash. */
route('GET', '/fleetapi/files/download/:name/', ({ params }) => {
  // The number must consist of letters, digits or underscores: challan_MH12AB1234.pdf gives
  // MH12AB1234, while challan_MH-12.pdf does not match and is refused.
  const vrn = NAME.exec(params['name'])?.[1];
  if (!vrn) throw new Refusal('DOC404', 'This file was not found.', { status: 404 });
  return new RawReply(new Uint8Array(pdf(['Challan', vrn])), { 'Content-Type': 'application/pdf' });
});

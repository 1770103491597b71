/*
 * Answers bank branch lookups by code with a made-up branch, naming the bank from a small table.
 */
import { Refusal } from '../replies.ts';
import { openRoute } from '../router.ts';

/** Services of other houses that the client asks directly. */

const BANKS: Readonly<Record<string, string>> = {
  BTKB: 'Blue Teak Bank',
  SNDL: 'Sandalwood Bank',
  VIVA: 'VIVA Bank',
};

openRoute('GET', '/ifsc/:code', ({ params }) => {
  const { code } = params;
  if (!/^[A-Z]{4}0[A-Z0-9]{6}$/.test(code)) throw new Refusal('IFSC404', 'Not Found', { status: 404 });
  // The first four letters choose the bank: BTKB0001234 gives Blue Teak Bank, while ABCD0001234 is
  // not in the table and gives "ABCD Bank".
  return {
    IFSC: code,
    BANK: BANKS[code.slice(0, 4)] ?? `${code.slice(0, 4)} Bank`,
    BRANCH: 'Shivajinagar',
    ADDRESS: 'Fergusson College Road, Shivajinagar, Pune 411005',
  };
});

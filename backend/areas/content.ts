/*
 * Serves fixed pieces of HTML by template name. The texts live in one table, and the route wraps
 * the chosen one in a content element before it goes out.
 */
import { successReply } from '../replies.ts';
import { route } from '../router.ts';

/**
 * The keys are the exact templateName values of the query, capitals included. The texts are sent
 * as markup without escaping, so a literal < or & in them has to be written as an entity.
 */
const PAGES: Readonly<Record<string, string>> = {
  TERMS_AND_CONDITIONS: `<h3>1. Your account</h3>
<p>Keep your mobile number and your one-time passwords to yourself. Whoever has both can spend from your wallet.</p>
<h3>2. Toll payments</h3>
<p>A toll is paid from the wallet as soon as the plaza reads the tag on your vehicle.</p>
<ul><li>Keep the tag where it was fitted.</li><li>Keep enough balance for the whole trip.</li></ul>
<h3>3. Refunds</h3>
<ol><li>Raise a dispute within 30 days.</li><li>Attach the toll receipt.</li><li>Wait for the acquiring bank.</li></ol>`,
  PRIVACY_POLICY: `<h3>What we keep</h3>
<p>Your name, your numbers, the papers of your vehicles and your transactions.</p>
<h3>Who sees it</h3>
<ul><li>The issuing bank</li><li>The toll operators, for the transactions at their plazas</li></ul>`,
  ABOUT_US: `<h6>Payments for fleets</h6>
<p>Tolls, fuel and trip expenses from one wallet, for one truck or for a thousand.</p>`,
  FAQ: `<h6>Why was I charged twice?</h6>
<p>Two readers may see the same tag. Open the transaction in your wallet and raise a dispute.</p>
<h6>My tag is on low balance. What now?</h6>
<ul><li>Add money to the wallet.</li><li>Wait up to 15 minutes until every plaza knows.</li></ul>
<h6>Can a driver see my balance?</h6>
<p>Only when you allow it.</p>`,
};

route('GET', '/talesoapp/content', ({ query }) => {
  // A request without templateName looks up the empty string, finds no page and still gets a
  // success reply, with empty text and without the wrapper.
  const page = PAGES[query['templateName'] ?? ''];
  return successReply(null, page ? `<div class="content">${page}</div>` : '');
});

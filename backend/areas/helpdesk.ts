/*
 * Serves the helpdesk: a fixed list of topics, and for each fleet a list of tickets that can be
 * read, added to and given attachments. ticketsOf makes up the starting tickets, and the routes
 * then work on the array it hands out, so a new ticket or attachment shows up later only because
 * the same array comes back for that fleet. The list stays newest first, and the numbering of new
 * tickets depends on that. Ticket routes reply with JSON turned into text, while the topic list
 * goes out as a plain status reply.
 */
import { type Fleet, perFleet } from '../fleet.ts';
import { Refusal, statusReply } from '../replies.ts';
import { route } from '../router.ts';
import { DAY, stamp } from '../time.ts';

const topic = (topicId: string, category: string, categoryDesc: string, tags: readonly string[], help_text = '') => ({
  topicId,
  category,
  categoryDesc,
  tags,
  help_text,
});

/**
 * Order matters here: ids are counted from 1 by position, the first topic is the favourite, and
 * ticketsOf takes the first six as subjects, which keeps the disputes out of the made-up tickets.
 */
const TOPICS = [
  topic('C1001', 'Complaint', 'Recharge / credit missing', ['paytxnid', 'payts', 'paybank', 'remarks']),
  topic('C1002', 'Complaint', 'Tag not read at the plaza', ['vrn', 'remarks']),
  topic('C1003', 'Complaint', 'Wrong vehicle class charged', ['vrn', 'tolltxnid', 'remarks']),
  topic('R2001', 'Request', 'Replace a damaged tag', ['vrn', 'addr', 'phone', 'remarks']),
  topic('R2002', 'Request', 'Close the account', ['email', 'phone', 'remarks']),
  topic('F4001', 'Feedback', 'Tell us what to improve', ['remarks']),
  topic('D3001', 'Fastag Dispute', 'Charged twice for one crossing', []),
  topic('D3004', 'Fastag Dispute', 'Charged more than the toll rate', []),
  topic('D3007', 'Fastag Dispute', 'Paid in cash and by tag', []),
  topic('D3011', 'Fastag Dispute', 'Vehicle did not cross this plaza', []),
  topic('D3012', 'Fastag Dispute', 'Monthly pass not considered', []),
].map(({ tags, ...rest }, at) => ({
  id: at + 1,
  ...rest,
  properties: { favourite: at === 0, tags },
  statusId: rest.topicId === 'D3012' ? 2 : 1, // 2: no longer offered
}));

route('GET', '/fleetapi/tickets/topics', () => statusReply(TOPICS));

interface Ticket {
  readonly id: number;
  readonly subject: string;
  readonly description_text: string;
  /** 2 open, 3 pending, 4 resolved, 5 closed. */
  readonly status: number;
  readonly created_at: string;
  /**
   * The field is readonly but its array is not, so the attachment route can push into a stored
   * ticket.
   */
  readonly attachments: { name: string; size: number }[];
}

/**
 * Ids rise with the position in the drawn moments, and the final reverse puts the highest first.
 * With first = 7000 and 14 moments the list runs from 7013 down to 7000. An empty persona starts
 * with no tickets.
 */
const ticketsOf = perFleet('tickets', (fleet, random): Ticket[] => {
  const first = random.int(7000, 9000);
  return random
    .moments(fleet.persona.empty ? 0 : 14, 80)
    .map((at, count) => ({
      id: first + count,
      subject: random.pick(TOPICS.slice(0, 6)).categoryDesc,
      description_text: 'Please look into this at the earliest.',
      status: at < Date.now() - 20 * DAY ? random.pick([4, 5, 5, 5]) : random.pick([2, 2, 3]),
      created_at: stamp(at),
      attachments: [],
    }))
    .reverse();
});

/**
 * Compares ids as text because the path parameter is text. It throws when nothing matches, so
 * callers can use the result unchecked.
 */
function ticketOf(fleet: Fleet, id: string): Ticket {
  const ticket = ticketsOf(fleet).find((one) => String(one.id) === id);
  if (!ticket) throw new Refusal('TKT404', 'This ticket was not found.');
  return ticket;
}

/** The helpdesk's own documents arrive as text inside the JSON reply. */
const asText = (document: unknown) => JSON.stringify(document);

route('GET', '/fleetapi/tickets/getbycustomer/:mobile', ({ fleet }) => {
  const results = ticketsOf(fleet);
  return asText({ results, count: results.length });
});

route('GET', '/fleetapi/tickets/getbyid/:id', ({ fleet, params }) => asText(ticketOf(fleet, params['id'])));

interface NewTicket {
  categoryId: string;
  remarks: string;
  properties: Record<string, string>;
}

route<NewTicket>('POST', '/fleetapi/tickets/add', ({ fleet, body }) => {
  const topic = TOPICS.find(({ topicId }) => topicId === body.categoryId);
  // An unknown topic is answered in the same text form with status 0, and no ticket is stored.
  if (!topic) return asText({ status: 0, message: 'Please choose a topic.' });
  const tickets = ticketsOf(fleet);
  // The next id is one above the first ticket's, so 7013 at the front gives 7014; an empty list
  // starts at 9001.
  const ticket: Ticket = {
    id: (tickets[0]?.id ?? 9000) + 1,
    subject: topic.categoryDesc,
    description_text: body.remarks,
    status: 2,
    created_at: stamp(Date.now()),
    attachments: [],
  };
  // Has to go to the front: the next id is read from index 0, and appending would hand out the
  // same id again.
  tickets.unshift(ticket);
  return asText(ticket);
});

route<{ file?: File }>('POST', '/fleetapi/tickets/attachfile/:id', ({ fleet, params, body: { file } }) => {
  const ticket = ticketOf(fleet, params['id']);
  if (!(file instanceof File)) throw new Refusal('DOC400', 'The file did not arrive.');
  // Size is kept in units of 1024 bytes, rounded up: 2049 bytes become 3.
  ticket.attachments.push({ name: file.name, size: Math.ceil(file.size / 1024) });
  return asText(ticket);
});

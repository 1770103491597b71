/*
 * Checks which HTTP request each method of `ServiceRequestService` sends and how its replies are
 * judged. A table handed to `checkRequests` pairs calls with the expected address and body. The
 * tests after it answer pending requests with raw JSON text through `HttpTestingController` and
 * look at the outcome that `request` resolves to. The session store is shared state: the mobile
 * number set before each test turns up in the expected bodies.
 */
import { TestBed } from '@angular/core/testing';
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { request } from './core/request/answer';
import { sessionStore } from './core/session/session-store';
import { ServiceRequestService } from './service-request.service';
import { checkRequests, form, LEGACY_BASE } from './testing/request-table';

/**
 * The space in the name matters little to the upload itself, but the same name must appear among a
 * reply's `attachments` for the upload to count as done.
 */
const file = new File(['x'], 'rc book.pdf');
const ticket = { categoryId: 'C1001', remarks: 'Not credited', properties: { cf_vrn: 'MH12' } };
const dispute = { acqTxnId: 'P1', fullPartialIndicator: 'F', txnAmount: '90', remark: 'Twice', reasonCode: 'D3001' };
const days = { startDate: '2024-07-01', endDate: '2024-07-09' };
/**
 * What `days` becomes as a filter: one pair, from 00:01Z on the first day to 23:59Z on the last.
 */
const during = { created_on: ['2024-07-01T00:01Z', '2024-07-09T23:59Z'] };
/**
 * Both dispute rows expect `[null]` for the status, whether `ticketStatus` is '' or left out. The
 * tickets row expects the dates alone.
 */
const ofVehicle = { status: [null], vehicle_no: ['MH12'] };
/**
 * The part that the list of disputes and its download have in common; `created_by` is the
 * session's mobile number. The tickets row borrows only `params`.
 */
const disputes = {
  name: 'dispute',
  params: { created_by: '9876543210' },
  sorting: { 'dmc.created_on': 'desc' },
  mapcol: true,
};

describe('ServiceRequestService', () => {
  beforeEach(() => sessionStore.set('mobNo', '9876543210'));

  // A row holds the method, its arguments, the way and verb of sending, the address and, where
  // there is one, the body. The id 'a/1' must arrive as `a%2F1`, or its slash would split the
  // path. Page 2 at 20 rows gives `row_offset` 40, while the download sends no paging and asks for
  // CSV. `isDisputeForm` picks the upload address, and only the dispute's contains `docKey`.
  checkRequests(
    ServiceRequestService,
    [
      ['getAllServiceRequestCategories', [], 'gateway GET', `${LEGACY_BASE}/tickets/topics`],
      ['getDocList', [], 'gateway GET', `${LEGACY_BASE}/tickets/docs/types`],
      ['getDBTicketStatus', [], 'gateway GET', `${LEGACY_BASE}/tickets/summary`],
      ['viewTicketById', ['a/1'], 'direct GET', `${LEGACY_BASE}/tickets/getbyid/a%2F1`],
      [
        'closeTicket',
        [{ id: 7001, adminRemark: 'Done' }],
        'direct POST',
        `${LEGACY_BASE}/tickets/close`,
        { id: 7001, adminRemark: 'Done' },
      ],
      ['attachment', ['a/1'], 'gateway GET', `${LEGACY_BASE}/tickets/docs/list/a%2F1`],
      ['disputeAttachment', ['a/1'], 'gateway GET', `${LEGACY_BASE}/disputes/docs/list/a%2F1`],
      [
        'getAllServiceRequestDisputes',
        [{ ...days, page: 2, ticketStatus: '', vehicle_no: 'MH12' }],
        'gateway POST',
        `${LEGACY_BASE}/reports/run`,
        { ...disputes, row_count: 20, row_offset: 40, format: '', filterparams: { ...during, ...ofVehicle } },
      ],
      [
        'downloadServiceRequestDisputes',
        [{ ...days, vehicle_no: 'MH12' }],
        'gateway POST',
        `${LEGACY_BASE}/reports/run`,
        { ...disputes, format: 'CSV', filterparams: { ...during, ...ofVehicle } },
      ],
      [
        'getAllServiceRequestTickets',
        [{ ...days, page: 0 }],
        'gateway POST',
        `${LEGACY_BASE}/reports/run`,
        {
          ...{ name: 'tickets', params: disputes.params, sorting: { id: 'desc' }, mapcol: true },
          ...{ row_count: 20, row_offset: 0, filterparams: during },
        },
      ],
      ['getTicketByCustometId', ['98765'], 'direct GET', `${LEGACY_BASE}/tickets/getbycustomer/98765`],
      ['addTicket', [ticket], 'direct POST', `${LEGACY_BASE}/tickets/add`, { ...ticket, userId: '9876543210' }],
      ['addDispute', [dispute], 'gateway POST', `${LEGACY_BASE}/disputes/raise`, dispute],
      [
        'addDispute',
        [{ ...dispute, docType: 'RCBOOK', path: '/docs/rc.pdf' }],
        'gateway POST',
        `${LEGACY_BASE}/disputes/raise`,
        { ...dispute, docAvailable: { docType: 'RCBOOK', docPath: '/docs/rc.pdf' } },
      ],
      [
        'uploadTiketDoc',
        [{ file, id: 'a/1', docKey: 'RC BOOK', isDisputeForm: true }],
        'gateway POST',
        `${LEGACY_BASE}/disputes/docs/upload/a%2F1/RC%20BOOK`,
        form({ file }),
      ],
      [
        'uploadTiketDoc',
        [{ file, id: 7001, docKey: 'RCBOOK', isDisputeForm: false }],
        'gateway POST',
        `${LEGACY_BASE}/tickets/attachfile/7001`,
        form({ file }),
      ],
    ],
    ['runReport'],
    { success: true, id: 7001, status: 2, attachments: [{ name: 'rc book.pdf' }], results: [] },
  );

  it('does not take a refusal for an empty list of tickets', async () => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    // Not awaited yet: the promise settles only after the flush below, so awaiting it here would
    // hang the test.
    const answer = request(TestBed.inject(ServiceRequestService).getTicketByCustometId('98765'));
    // Flushed with status 200 and without `results`, so only the body can show that this is a
    // refusal.
    TestBed.inject(HttpTestingController)
      .expectOne(() => true)
      .flush('{"code":"invalid_credentials","message":"Not now"}');
    expect(await answer).toMatchObject({ ok: false, text: 'Not now' });
  });

  it('takes null for an empty list', async () => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    const service = TestBed.inject(ServiceRequestService);
    const answers = [request(service.getTicketByCustometId('98765')), request(service.viewTicketById(7001))];
    // `match` returns the requests in the order they were made, so this destructuring must follow
    // the order of `answers`. The local `ticket` is a pending request and hides the constant of
    // that name.
    const [list, ticket] = TestBed.inject(HttpTestingController).match(() => true);
    list.flush('{"results":null}');
    ticket.flush('{"id":7001,"status":2,"attachments":null}');
    // An explicit null becomes [] in both replies, whereas the body without `results` in the test
    // before is a failure.
    expect(await Promise.all(answers)).toMatchObject([
      { ok: true, reply: { results: [] } },
      { ok: true, reply: { attachments: [] } },
    ]);
  });

  // Each row gives a label, the reply, and whether adding the ticket and attaching the file should
  // succeed. In the last row the id makes the ticket count as created, but the empty `attachments`
  // makes the upload fail.
  it.each([
    ['a ticket', { id: 7001, status: 2, attachments: [{ name: 'rc book.pdf' }] }, true, true],
    ['a refusal', { status: 0, message: 'Please choose a topic.' }, false, false],
    ['a refusal without a status', { message: 'Please choose a topic.' }, false, false],
    ['a ticket that did not take the file', { id: 7001, status: 2, attachments: [] }, true, false],
  ])('reads %s in the text that the helpdesk sends', async (_, reply, created, attached) => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    sessionStore.set('apiBaseURL', LEGACY_BASE);
    const service = TestBed.inject(ServiceRequestService);
    const answers = [
      request(service.addTicket(ticket)),
      request(service.uploadTiketDoc({ file, id: 7001, docKey: '', isDisputeForm: false })),
    ];
    const sent = TestBed.inject(HttpTestingController).match(() => true);
    // Both requests get the same reply, as text rather than as an object, so one row tests both
    // readings.
    for (const one of sent) one.flush(JSON.stringify(reply));

    const outcomes = await Promise.all(answers);
    // `Promise.all` keeps the order of `answers`: first the ticket, then the upload.
    expect(outcomes.map(({ ok }) => ok)).toEqual([created, attached]);
    // Only the refusals have a `message`, and the `in` check also narrows the type so that
    // `reply.message` compiles. The text must reach the caller unchanged, with the fate 'unclear'.
    if ('message' in reply) expect(outcomes[0]).toMatchObject({ text: reply.message, fate: 'unclear' });
  });
});

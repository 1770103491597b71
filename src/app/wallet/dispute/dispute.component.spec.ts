/*
 * Runs the dispute form with its real services against a fake HTTP backend, so each request waits
 * until the test answers it. open() hands over the transaction, builds the component and answers
 * the request for the reasons. fillToll() completes the first step and presses Next, which may
 * send a request for the vehicle's documents; reply() then delivers them. The expectations cover
 * the reasons on offer, the document proposed, the request that is sent and the messages about
 * missing input.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { provideRouter } from '@angular/router';
import { covered } from '../../../services/core/loaders';
import { PATIENCE_MS } from '../../../services/core/page/in-time';
import { Visits } from '../../../services/core/page/page-life';
import { sessionStore } from '../../../services/core/session/session-store';
import { type DisputeHandoff, MyEvent } from '../../../services/myevent.services';
import { PickerFieldComponent } from '../../../ui/forms/picker-field.component';
import { DisputeComponent } from './dispute.component';

/**
 * The status comes as a number or as text, and both forms of 1 count as on offer. D3012 has status
 * 2 and must not turn up in any list.
 */
const topics = [
  { id: 1, topicId: 'C1001', category: 'Complaint', categoryDesc: 'Credit missing', statusId: 1 },
  { id: 2, topicId: 'C1002', category: 'Complaint', categoryDesc: 'Tag not read', statusId: 1 },
  { id: 3, topicId: 'D3001', category: 'Fastag Dispute', categoryDesc: 'Charged twice', statusId: '1' },
  { id: 4, topicId: 'D3011', category: 'Fastag Dispute', categoryDesc: 'Did not cross', statusId: 1 },
  { id: 5, topicId: 'D3012', category: 'Fastag Dispute', categoryDesc: 'No longer offered', statusId: 2 },
];
const toll = { txn_type: 'DEBIT', txn_amount: 95, partner_ref_no: 'P1', vehicle_number: 'MH12AB1234' };

let backend: HttpTestingController;
let fixture: ComponentFixture<DisputeComponent>;
let page: HTMLElement;

async function open(transaction: DisputeHandoff, catalogue: unknown = topics): Promise<void> {
  TestBed.configureTestingModule({
    providers: [provideHttpClient(), provideHttpClientTesting(), provideRouter([])],
  });
  // Must be set before the component is created, because the component reads the transaction while
  // its fields are initialised.
  TestBed.inject(MyEvent).raiseDispute = transaction;
  backend = TestBed.inject(HttpTestingController);
  fixture = TestBed.createComponent(DisputeComponent);
  page = fixture.nativeElement;
  await reply('/tickets/topics', catalogue);
}

async function reply(path: string, data: unknown): Promise<void> {
  // expectOne() throws when no request or more than one fits, so each reply also proves that the
  // page asked exactly once.
  backend.expectOne((request) => request.url.includes(path)).flush({ status: true, data });
  await new Promise((done) => setTimeout(done)); // the page goes on in promises of its own
  await fixture.whenStable();
}

async function enter(field: string, event: string, value: string): Promise<void> {
  const element = page.querySelector(field)!;
  element.dispatchEvent(new CustomEvent(event, { detail: { value } }));
  await fixture.whenStable();
}

const reasons = (): PickerFieldComponent<string> =>
  fixture.debugElement.query(By.directive(PickerFieldComponent)).componentInstance;

async function choose(reason: string): Promise<void> {
  // Sets the field's value directly, without going through the picker's own dialog.
  reasons().value.set(reason);
  await fixture.whenStable();
}

/**
 * An empty name finds a button without text, such as the one in the header that leads back a step.
 */
async function press(name: string, within = 'ion-footer'): Promise<void> {
  const button = [...page.querySelectorAll<HTMLElement>(`${within} ion-button`)].find(
    (one) => one.textContent?.trim() === name,
  );
  button!.click();
  await fixture.whenStable();
}

async function fillToll(reason: string): Promise<void> {
  await choose(reason);
  // A full refund needs no amount typed in: the form takes the 95 of the transaction and sends it
  // as text.
  await enter('ion-radio-group', 'ionChange', 'F');
  await enter('ion-textarea', 'ionInput', 'Charged twice');
  await press('Next');
}

/**
 * Runs of white space become one blank, so line breaks in a template do not disturb the
 * comparisons.
 */
const text = (): string => page.textContent!.replace(/\s+/g, ' ');

describe('DisputeComponent', () => {
  beforeEach(() => {
    sessionStore.set('apiBaseURL', 'https://legacy.example');
    sessionStore.setJson('disputeDocTypeList', { RC: 'Registration certificate' });
  });
  // Runs after a failed test too, so fake timers cannot leak into the next one.
  afterEach(() => vi.useRealTimers());

  // Debits get the dispute reasons and credits the complaints; the case of the transaction type
  // makes no difference.
  it.each([
    [toll, ['Charged twice', 'Did not cross']],
    [{ ...toll, txn_type: 'debit' }, ['Charged twice', 'Did not cross']],
    [{ ...toll, txn_type: 'CR' }, ['Credit missing']],
  ])('offers the reasons that fit %o', async (transaction, offered) => {
    await open(transaction);
    expect(
      reasons()
        .options()
        .map(({ text }) => text),
    ).toEqual(offered);
  });

  // The first document in the fixed order wins, and "NA" counts as none: with two of them, the
  // back picture is offered. The user sees "b.jpg", while the request carries the whole path.
  it.each([
    [
      { RCBOOK: '/v/1/rc.pdf', FRONTPIC: '/v/1/f.jpg', BACKPIC: '/v/1/b.jpg' },
      ['Registration Book', 'rc.pdf'],
      'RCBOOK',
    ],
    [{ RCBOOK: 'NA', FRONTPIC: 'NA', BACKPIC: '/v/1/b.jpg' }, ['Vehicle Back Picture', 'b.jpg'], 'BACKPIC'],
  ])('raises a dispute with a document that the vehicle has: %o', async (documents, offer, docType) => {
    await open(toll);
    await fillToll('D3001');
    await reply('/vehicles/docs/list/MH12AB1234', documents);
    expect([...page.querySelectorAll('.stored :is(p, strong)')].map((part) => part.textContent)).toEqual(offer);

    await press('Next');
    TestBed.inject(Visits).stale.next(); // the user finds the form again after a long time
    await press('Submit');
    backend.expectNone((sent) => sent.url.includes('/docs/list/'), 'nothing covers the form or changes its document');
    const { request } = backend.expectOne((sent) => sent.url.includes('/disputes/raise'));
    expect(request.body).toEqual({
      acqTxnId: 'P1',
      fullPartialIndicator: 'F',
      txnAmount: '95',
      remark: 'Charged twice',
      reasonCode: 'D3001',
      docAvailable: { docType, docPath: documents[docType as keyof typeof documents] },
    });
  });

  it('opens the second step in time, and offers what came later only the next time', async () => {
    await open(toll);
    // The fake clock also moves along with real time; otherwise the helpers' own timers would
    // never fire and the test would hang.
    vi.useFakeTimers({ shouldAdvanceTime: true });
    // Not awaited yet, so that the cover can be seen while the documents are still outstanding.
    const filling = fillToll('D3001');
    await vi.waitFor(() => expect(covered()).toBe(true));
    await filling;
    // The patience runs out with the request unanswered, and the form goes on without a stored
    // document.
    await vi.advanceTimersByTimeAsync(PATIENCE_MS);
    await vi.waitFor(() => expect(text()).toContain('Step 2/3'));
    expect(covered()).toBe(false);

    await reply('/vehicles/docs/list/MH12AB1234', { RCBOOK: '/v/1/rc.pdf' });
    expect(page.querySelector('.stored')).toBeNull();
    await press('', 'ion-header');
    // Going on again takes the documents as they are now. They have arrived meanwhile, so no
    // second request is needed.
    await press('Next');
    expect(page.querySelector('.stored')?.textContent).toContain('rc.pdf');
  });

  it('asks for the reasons again where none came', async () => {
    await open(toll, null);
    expect(text()).toContain('The dispute reasons could not be loaded');
    await press('Try again', 'app-failed');
    await reply('/tickets/topics', topics);
    // Of the five topics, two suit a debit and have status 1: D3001 and D3011.
    expect(reasons().options()).toHaveLength(2);
  });

  it('asks for no stored document where only a new one will do', async () => {
    await open(toll);
    await fillToll('D3011');
    backend.expectNone((request) => request.url.includes('/docs/list/'));
    // With nothing stored to offer and no new document added, the second step cannot be left.
    expect(page.querySelector('ion-footer ion-button')).toHaveProperty('disabled', true);
  });

  it('stays on the first step and shows what is missing', async () => {
    // Put on the prototype, so the mock catches the call on whichever element the form scrolls to;
    // its contexts tell which one that was.
    const scrollIntoView = (Element.prototype.scrollIntoView = vi.fn());
    await open(toll);
    await press('Next');
    expect(text()).toContain('Reason should not be empty.');
    await choose('D3001');
    // One character more than 50, so the remarks fail for their length and not for being empty.
    await enter('ion-textarea', 'ionInput', 'x'.repeat(51));
    await press('Next');
    // Three fields are wrong at this point, and the page scrolls to the topmost, the refund type.
    expect(scrollIntoView.mock.contexts.at(-1)).toHaveProperty('textContent', 'Refund Type should not be empty.');
    expect(text()).toContain('Step 1/3');
    expect(text()).toContain('Refund Type should not be empty.');
    expect(page.querySelector('ion-input')).toHaveProperty('errorText', 'Enter dispute amount should not be empty.');
    expect(page.querySelector('ion-textarea')).toHaveProperty('errorText', 'Remarks should be less than 50 character.');
  });
});

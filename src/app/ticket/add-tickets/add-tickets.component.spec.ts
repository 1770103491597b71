/*
 * Checks the ticket form through its rendered page and the mapping of fields to a ticket as a
 * plain function. The page tests place a topic in the shared event service, create the component,
 * and then type and click as a user would, waiting for the fixture to settle after each step. HTTP
 * is replaced by the testing backend, so replies come only from the tests.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { sessionStore } from '../../../services/core/session/session-store';
import { getTicketTags } from '../../../services/core/helpdesk/ticket-fields';
import type { HelpdeskTopic } from '../../../services/records/helpdesk.records';
import { MyEvent } from '../../../services/myevent.services';
import { AddTicketsComponent, ticketOf } from './add-tickets.component';

describe('AddTicketsComponent', () => {
  let fixture: ComponentFixture<AddTicketsComponent>;
  let page: HTMLElement;

  async function open(topic: HelpdeskTopic): Promise<void> {
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting(), provideRouter([])],
    });
    // The topic has to be set before the component is created, because the component reads it
    // while its fields are initialised.
    TestBed.inject(MyEvent).selectedCate = topic;
    fixture = TestBed.createComponent(AddTicketsComponent);
    page = fixture.nativeElement;
    await fixture.whenStable();
  }

  async function enter(field: string, event: string, value: string): Promise<void> {
    // Ionic's inputs report through custom events with the value in detail, so the event is sent
    // directly instead of typing into an inner input.
    page.querySelector(field)!.dispatchEvent(new CustomEvent(event, { detail: { value } }));
    await fixture.whenStable();
  }

  async function next(): Promise<void> {
    page.querySelector<HTMLElement>('ion-footer ion-button')!.click();
    await fixture.whenStable();
  }

  // The labels are read as properties of the elements in page order, so the comparison covers the
  // order of the fields too.
  const labels = (): (string | undefined)[] =>
    [...page.querySelectorAll<HTMLIonInputElement>('app-ticket-fields :is(ion-input, ion-textarea)')].map(
      ({ label }) => label,
    );

  beforeEach(() => {
    // jsdom does not implement scrollIntoView, so a stub keeps code that scrolls from throwing.
    Element.prototype.scrollIntoView = vi.fn();
    sessionStore.set('apiBaseURL', 'https://legacy.example');
  });

  // The first topic names remarks first and a tag nobody knows: the unknown one vanishes and
  // remarks move to the end. The second has no tags at all and still gets remarks.
  it.each([
    [
      ['remarks', 'paybank', 'unheard_of'],
      ['Payee Bank *', 'Remarks *'],
    ],
    [undefined, ['Remarks *']],
  ])('asks for the fields of the topic and for remarks last: %j', async (tags, shown) => {
    await open({ category_type: 'Complaint', category_desc: 'Credit missing', category_id: 'C1001', tags });
    expect(labels()).toEqual(shown);
  });

  it('takes a dispute only with its refund type, and with remarks as long as the field', async () => {
    // The topic's own tag "vrn" plays no part, since a dispute has a fixed set of fields. The
    // refund type is left out at first, so the first click must stay on the step and the second
    // may pass.
    await open({ category_type: 'Fastag Dispute', category_desc: 'Twice', category_id: 'D3001', tags: ['vrn'] });
    await enter('ion-input', 'ionInput', 'P1');
    await enter('ion-input.digits', 'ionInput', '95');
    await enter('ion-textarea', 'ionInput', 'x'.repeat(199));
    await next();
    expect(page.textContent).toContain('Refund Type should not be empty.');
    await enter('ion-radio-group', 'ionChange', 'P');
    await next();
    expect(page.textContent).toContain('Step 2/3');
  });

  it('fetches the vehicles where nobody left them in the session', async () => {
    await open({ category_type: 'Complaint', category_desc: 'Tag not read', category_id: 'C1002', tags: ['vrn'] });
    // expectOne fails unless exactly one such request was made, so this also proves that the
    // vehicles are not fetched twice.
    const asked = TestBed.inject(HttpTestingController).expectOne((request) => request.url.includes('tagvehicles'));
    asked.flush({ status: true, data: { MH12AB4471: 'Yes' } });
    // The store is filled some time after the reply is flushed, hence the repeated check.
    await vi.waitFor(() => expect(sessionStore.getJson('activeVehicle')).toEqual({ MH12AB4471: 'Yes' }));
  });
});

describe('ticketOf', () => {
  const { wallettxnid, tolltxnid, payac, remarks } = getTicketTags();

  // The fields are taken from the last to the first. The toll ID is trimmed to "T1" and takes the
  // transaction place, "42" takes the account place, and the wallet ID "W1" then finds its place
  // occupied and joins the remarks with its label.
  it('keeps the value whose place in the helpdesk another field takes', () => {
    const values = { wallettxnid: 'W1', tolltxnid: ' T1 ', payac: '42', remarks: 'Charged twice' };
    expect(ticketOf([wallettxnid, payac, tolltxnid, remarks], values)).toEqual({
      remarks: 'Charged twice\nWallet Txn ID: W1',
      properties: { cf_payment_transaction_id: 'T1', cf_payment_account: '42' },
    });
  });
});

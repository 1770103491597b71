/*
 * Tests the document list through its rendered page for the three kinds of owner it knows:
 * tickets, disputes and vehicles. Each test prepares the reply of one mocked service method, opens
 * the page with an id and an op, and compares title and rows with what that reply should give. The
 * mocks are shared by all tests, so a reply has to be set before the page is opened.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, provideRouter } from '@angular/router';
import { of } from 'rxjs';
import { ServiceRequestService } from '../../services/service-request.service';
import { VehicleService } from '../../services/vehicle.service';
import { DocumentListPage } from './document-list.page';

describe('DocumentListPage', () => {
  const viewTicketById = vi.fn();
  const disputeAttachment = vi.fn();
  const attachment = vi.fn();

  // Hands the data over as the page expects it, as JSON in the query parameter data.
  // JSON.stringify drops keys that are undefined and keeps null, so the two tag cases below really
  // differ on arrival.
  async function open(handedIn: object): Promise<HTMLElement> {
    TestBed.configureTestingModule({
      providers: [
        provideRouter([]),
        { provide: ActivatedRoute, useValue: { snapshot: { queryParams: { data: JSON.stringify(handedIn) } } } },
        { provide: ServiceRequestService, useValue: { viewTicketById, disputeAttachment } },
        { provide: VehicleService, useValue: { attachment } },
      ],
    });
    const fixture = TestBed.createComponent(DocumentListPage);
    // Waits until the reply has been rendered; the element would otherwise be read too early.
    await fixture.whenStable();
    return fixture.nativeElement;
  }

  // Gives one array per document with the trimmed texts of its heading and paragraphs, so a whole
  // list can be compared at once.
  const rows = (page: HTMLElement): string[][] =>
    [...page.querySelectorAll('.document')].map((row) =>
      [...row.querySelectorAll('h2, p')].map((part) => part.textContent!.trim()),
    );
  const title = (page: HTMLElement): string | undefined => page.querySelector('ion-title')?.textContent?.trim();

  it('lists what a ticket carries', async () => {
    // The numeric id turns up as the title '7001', and the size 12 is shown as 12 KB without
    // conversion.
    viewTicketById.mockReturnValue(of({ id: 7001, status: 2, attachments: [{ name: 'slip.pdf', size: 12 }] }));
    const page = await open({ id: 7001, op: 'tickets' });
    expect([title(page), rows(page)]).toEqual(['7001', [['slip.pdf', 'Size: 12 KB']]]);
  });

  it.each([
    ['Dispute documents', 'Dispute documents'],
    [null, 'NA'],
  ])("names a dispute's documents by the server's words: %s", async (humanMessage, shown) => {
    // Only the last part of the path is to be shown: '/disputes/1/rc.pdf' becomes 'rc.pdf'.
    const data = [{ doc_type: 'RC', file_name: '/disputes/1/rc.pdf' }];
    disputeAttachment.mockReturnValue(of({ status: true, humanMessage, data }));
    const page = await open({ id: 1, op: 'dispute' });
    expect([title(page), rows(page)]).toEqual([shown, [['RC', 'rc.pdf']]]);
  });

  it.each([
    [undefined, false],
    [null, false],
    ['3416', true],
  ])("shows a vehicle's papers, and a challan for the tag %s: %s", async (tagId, challan) => {
    // 'NA' and null both stand for a paper that is not there, and BACKPIC is expected under the
    // label SIDEPIC.
    attachment.mockReturnValue(of({ status: true, data: { RCBOOK: 'NA', FRONTPIC: null, BACKPIC: '/v/back.jpg' } }));
    const page = await open({ id: 'MH12', op: 'vehicles', tagId });
    expect(rows(page)).toEqual([
      ['RCBOOK', 'Not available'],
      ['FRONTPIC', 'Not available'],
      ['SIDEPIC', 'back.jpg'],
    ]);
    // The footer belongs to the challan and is there only for a tag with a value.
    expect(!!page.querySelector('ion-footer')).toBe(challan);
  });

  it('tells a failure from an empty list', async () => {
    disputeAttachment.mockReturnValue(of({ status: false, data: null, message: 'Not now' }));
    expect((await open({ id: 1, op: 'dispute' })).textContent).toContain('Not now');
    // A test module that has been used cannot be configured again, so it is reset before the page
    // is opened a second time.
    TestBed.resetTestingModule();
    disputeAttachment.mockReturnValue(of({ status: true, data: [] }));
    expect((await open({ id: 1, op: 'dispute' })).textContent).toContain('No Attachment available');
  });
});

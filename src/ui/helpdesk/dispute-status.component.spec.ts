/*
 * Drives the dispute list through its rendered page, with the backend's service and the filter
 * dialog replaced by mocks. Each test puts rows into the mocked reply with `show`, works the page
 * by clicks, and then checks what is displayed or which query was sent last. The topics never
 * arrive from the service here, so the headings come from the entry that `beforeEach` puts into
 * the session.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { NEVER, of } from 'rxjs';
import { sessionStore } from '../../services/core/session/session-store';
import { ServiceRequestService } from '../../services/service-request.service';
import { Modals } from '../page/modals';
import { DisputeStatusComponent } from './dispute-status.component';
import { TopicCatalogue } from './topic-catalogue';

/**
 * The keys double as the reply's column names. A row in a test may override them but not add one,
 * as a new key would have no column.
 */
const dispute = {
  id: 1,
  status: 'OPEN',
  reason_code: 'D3001',
  toll_txn_id: 'TT1',
  created_on: '2024-07-09 10:00:00',
  vehicle_no: 'MH12AB4471',
  full_partial_indicator: 'P',
  txn_amount: 100,
  actual_txn_amount: '250',
  rejection_reason: null,
};

describe('DisputeStatusComponent', () => {
  const getAllServiceRequestDisputes = vi.fn();
  const requests = {
    getAllServiceRequestDisputes,
    // A request that stays unanswered keeps the catalogue loading for as long as a test runs.
    getAllServiceRequestCategories: () => NEVER,
    getDocList: () => NEVER,
  };
  const open = vi.fn();
  let fixture: ComponentFixture<DisputeStatusComponent>;
  let page: HTMLElement;

  async function show(...rows: object[]): Promise<void> {
    const columns = Object.keys(dispute);
    // The reply holds bare values in the order of `columns`. Spreading `dispute` first keeps that
    // order, since an overridden key stays in its place.
    const data = rows.map((row) => Object.values({ ...dispute, ...row }));
    getAllServiceRequestDisputes.mockReturnValue(of({ status: true, columns, data }));
    fixture = TestBed.createComponent(DisputeStatusComponent);
    fixture.componentRef.setInput('searched', true);
    page = fixture.nativeElement;
    // Waiting for a row's head means that the first query was sent and its rows were drawn before
    // a test goes on.
    await vi.waitFor(() => expect(page.querySelector('.head')).not.toBeNull());
  }

  async function press(selector: string): Promise<void> {
    page.querySelector<HTMLElement>(selector)!.click();
    await fixture.whenStable();
  }

  beforeEach(() => {
    const topic = { topicId: 'D3001', category: 'Fastag Dispute', categoryDesc: 'Charged twice', id: 1, statusId: 2 };
    sessionStore.setJson('IdBasedCat', { D3001: topic });
    TestBed.configureTestingModule({
      providers: [
        { provide: ServiceRequestService, useValue: requests },
        { provide: Modals, useValue: { open } },
      ],
    });
  });
  afterEach(() => {
    // Two of the tests fake the date, which must not reach the next one.
    vi.useRealTimers();
    vi.clearAllMocks();
  });

  // Amounts that differ are joined, 100 and '250' as '100/250'; equal ones appear once, and a null
  // one is left out. Only the exact status 'CLOSE' disables the upload, so 'Closed' does not.
  it.each([
    [{}, '100/250', false],
    [{ txn_amount: '250' }, '250', false],
    [{ actual_txn_amount: null }, '100', false],
    [{ status: 'CLOSE' }, '100/250', true],
    [{ status: 'Closed' }, '100/250', false],
  ])('shows a dispute with its amounts, and takes documents while it is open: %j', async (row, amount, closed) => {
    await show(row);
    await press('.head');
    expect(page.querySelector('.head strong')?.textContent).toBe('Charged twice');
    const details = Object.fromEntries(
      [...page.querySelectorAll('dl div')].map((pair) => [...pair.children].map((part) => part.textContent!.trim())),
    );
    expect(details).toMatchObject({ 'Refund Type': 'Partial', 'Txn Amount': amount, 'Admin Remark': 'NA' });
    expect(page.querySelector('.pad button:last-child')).toHaveProperty('disabled', closed);
  });

  it('names disputes at once by the topics that the session has, while they are read anew', async () => {
    // The load is begun and never finishes, so the heading can only come from the session.
    void TestBed.inject(TopicCatalogue).load();
    await show({});
    expect(page.querySelector('.head strong')?.textContent).toBe('Charged twice');
  });

  it('shows the disputes of today on a page that was opened yesterday', async () => {
    // Only `Date` is faked: timers stay real, or `vi.waitFor` and the page's own waiting would
    // stand still.
    vi.useFakeTimers({ now: new Date(2024, 6, 9, 23, 50), toFake: ['Date'] });
    await show({});
    vi.setSystemTime(new Date(2024, 6, 10, 9));
    await fixture.componentInstance.doRefresh();
    // 90 days back from 10 July is 11 April; a window fixed at opening would still end on 9 July.
    const lastDays = { startDate: '2024-04-11', endDate: '2024-07-10' };
    expect(getAllServiceRequestDisputes).toHaveBeenLastCalledWith(expect.objectContaining(lastDays));
  });

  it('keeps the chosen days and the vehicle when the status is taken away', async () => {
    vi.useFakeTimers({ now: new Date(2024, 6, 9, 12), toFake: ['Date'] });
    await show({});
    const lastDays = { startDate: '2024-04-10', endDate: '2024-07-09' };
    expect(getAllServiceRequestDisputes).toHaveBeenLastCalledWith({
      ...lastDays,
      ticketStatus: '',
      vehicle_no: '',
      page: 0,
    });

    const days = { startDate: '2024-04-01', endDate: '2024-05-31' };
    // Stands for the user confirming the dialog, which itself is not drawn.
    open.mockResolvedValue({ userOption: 'confirm', ...days, ticketStatus: 'OPEN', vehicleNo: 'MH12AB4471' });
    await press('[aria-label=Filter]');
    // A function, because the chips must be read from the page again after each change.
    const chips = () => [...page.querySelectorAll('app-chips button')].map((chip) => chip.textContent!.trim());
    await vi.waitFor(() => expect(chips()).toEqual(['1 Apr 2024 To 31 May 2024', 'OPEN', 'MH12AB4471']));

    await press('[aria-label="Remove filter OPEN"]');
    expect(chips()).toEqual(['1 Apr 2024 To 31 May 2024', 'MH12AB4471']);
    expect(getAllServiceRequestDisputes).toHaveBeenLastCalledWith({
      ...days,
      ticketStatus: '',
      vehicle_no: 'MH12AB4471',
      page: 0,
    });

    await press('[aria-label=Download]');
    const window = [...page.querySelectorAll('app-date-window ion-input')].map(
      (end) => (end as HTMLIonInputElement).value,
    );
    // The export starts from the end of the chosen days and reaches back 30 of them, so 1 April to
    // 31 May becomes 1 to 31 May.
    expect(window).toEqual(['2024-05-01', '2024-05-31']);
  });
});

/*
 * Tests the double debits list from the user's side, by clicking a row and then one of its action
 * buttons. The dispute service is replaced by stubs, and CommonService keeps its real request
 * handling with only its two dialogs swapped. One group checks the limits of the remark, the other
 * that a debit is not sent twice and that an unanswered request does not block the next debit.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { NEVER, type Observable, of } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { Visits } from '../../services/core/page/page-life';
import { PotentialDisputeService } from '../../services/potential-dispute.service';
import type { StatusReply } from '../../services/records/replies';
import { DoubleDebitsComponent } from './double-debits.component';

describe('DoubleDebitsComponent', () => {
  const debits = [
    { id: 7, transactionId: 'T1', amount: 150 },
    { id: 8, transactionId: 'T2', amount: 95 },
  ];
  const getPotentialDisputeList = vi.fn(() => of({ status: true, data: debits }));
  const getDDCount = () => of({ status: true, data: null });
  const invalidDoubleDebit = vi.fn((): Observable<StatusReply> => of({ status: true, data: null }));
  // NEVER neither emits nor completes, which keeps a raised dispute unanswered for the whole test.
  const raiseSingleDoubleDebit = vi.fn((): Observable<StatusReply> => NEVER);
  const askText = vi.fn<CommonService['askText']>();
  const simpleAlert = vi.fn();
  let fixture: ComponentFixture<DoubleDebitsComponent>;

  beforeEach(async () => {
    // The stubs are shared by all tests, so their call counts must restart before the component
    // makes its first list request.
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideRouter([]),
        {
          provide: PotentialDisputeService,
          useValue: { getPotentialDisputeList, getDDCount, invalidDoubleDebit, raiseSingleDoubleDebit },
        },
      ],
    });
    Object.assign(TestBed.inject(CommonService), { askText, simpleAlert });
    fixture = TestBed.createComponent(DoubleDebitsComponent);
    await fixture.whenStable();
  });

  // The limit lies between 100 characters, which are sent, and 101, which are refused. An
  // undefined remark stands for a closed dialog: nothing is sent and no error appears, unlike with
  // ''.
  it.each([
    ['Both were right', undefined],
    ['x'.repeat(100), undefined],
    ['x'.repeat(101), 'Remark should be less than 100 character.'],
    ['', 'Remark should not be empty.'],
    [undefined, undefined],
  ])('marks a debit as right with a remark of 1 to 100 characters: %s', async (remark, problem) => {
    const page: HTMLElement = fixture.nativeElement;
    askText.mockResolvedValue(remark);
    page.querySelector<HTMLElement>('.row button')!.click();
    await fixture.whenStable();
    page.querySelector<HTMLElement>('.pad button:last-child')!.click();
    const sent = remark && !problem;
    // The first call is the load at start; a remark that was sent causes a second one to refresh
    // the list.
    await vi.waitFor(() => expect(getPotentialDisputeList).toHaveBeenCalledTimes(sent ? 2 : 1));
    expect(invalidDoubleDebit.mock.calls).toEqual(sent ? [[{ remark, txnId: 'T1' }]] : []);
    expect(simpleAlert.mock.calls).toEqual(problem ? [['Error', problem]] : []);
  });

  it.each([
    ['Raise Dispute', raiseSingleDoubleDebit],
    ['Invalid Dispute', invalidDoubleDebit],
  ])('"%s" sends a debit once, and the next one though no answer came for the first', async (name, sent) => {
    const page: HTMLElement = fixture.nativeElement;
    askText.mockResolvedValue('Both were right');
    // Replaces the immediate answer for the next two calls, so that marking as invalid hangs just
    // as raising does.
    invalidDoubleDebit.mockReturnValueOnce(NEVER).mockReturnValueOnce(NEVER);
    const press = async (button?: HTMLElement): Promise<void> => {
      button!.click();
      // A timer fires only after the pending promise callbacks, so the click's async work has
      // moved on before the view is awaited.
      await new Promise((done) => setTimeout(done));
      await fixture.whenStable();
    };
    const act = () =>
      press(
        [...page.querySelectorAll<HTMLElement>('.pad button')].find(({ textContent }) => textContent.includes(name)),
      );
    // Queried anew at each use, since rendering may have replaced the buttons.
    const rows = () => [...page.querySelectorAll<HTMLElement>('.row button')];

    await press(rows()[0]);
    await act();
    // Pressed again while the first request still hangs; the count below must stay at 1.
    await act();
    expect(sent).toHaveBeenCalledTimes(1);
    // Ends the waiting without an answer, after which the second debit has to be accepted.
    TestBed.inject(Visits).giveUp();
    await press(rows().at(-1));
    await act();
    expect(sent).toHaveBeenCalledTimes(2);
    // The two stubs receive arguments of different shapes, so the last call is searched as text
    // for the second debit's id.
    expect(JSON.stringify(sent.mock.lastCall)).toContain('T2');
  });
});

import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { NEVER, of, Subject } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { Visits } from '../../services/core/page/page-life';
import type { SuccessReply } from '../../services/records/replies';
import type { LowBalance } from '../../services/records/vehicle.records';
import { VehicleService } from '../../services/vehicle.service';
import { ThresholdFormComponent } from './threshold-form.component';
import { ThresholdDesk } from './threshold-desk';

type Reply = SuccessReply<LowBalance>;

const limitOf = (vehicleNumber: string, thresholdLimit: number): Reply => ({
  success: true,
  data: { vehicleNumber, thresholdLimit, balance: 100 },
});

async function open() {
  // One pending reply for each vehicle. Nothing arrives until `reply` is called, and as that
  // completes the subject, it serves once for each vehicle in a test.
  const replies: Record<string, Subject<Reply>> = { A: new Subject(), B: new Subject() };
  const vehicles = {
    getLowBalanceService: vi.fn((vrn: string) => replies[vrn]),
    setLowBalanceService: vi.fn(() => of({ success: false, data: null, message: 'The limit was refused' })),
  };
  TestBed.configureTestingModule({
    providers: [ThresholdDesk, provideRouter([]), { provide: VehicleService, useValue: vehicles }],
  });
  // Replaced so that no toast is really shown and its text can be checked.
  const errorToast = vi.spyOn(TestBed.inject(CommonService), 'errorToast').mockResolvedValue();
  const fixture = TestBed.createComponent(ThresholdFormComponent);
  const desk = TestBed.inject(ThresholdDesk);
  const page: HTMLElement = fixture.nativeElement;
  const field = () => page.querySelector('ion-input')!;
  const button = () => page.querySelector('ion-button')!;
  const settle = async () => {
    // Replies pass through promises before they reach the signals. The timer lets those finish,
    // and then the view is waited for.
    await new Promise((done) => setTimeout(done));
    await fixture.whenStable();
  };
  return {
    vehicles,
    errorToast,
    field,
    button,
    settle,
    desk,
    choose: async (vrn: string) => {
      // Opens the tray as a card's button would, which also starts the reading of the threshold.
      await desk.lowBalance({ vrn, plate: vrn, status: 'Active' }).run();
      await settle();
    },
    reply: async (vrn: string, threshold: number) => {
      replies[vrn].next(limitOf(vrn, threshold));
      replies[vrn].complete();
      await settle();
    },
    type: async (value: string) => {
      // Sends the event that the template listens to, so no real typing into the field is needed.
      field().dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
      await settle();
    },
  };
}

describe('ThresholdFormComponent', () => {
  it("never puts one vehicle's threshold into another's field", async () => {
    const { choose, reply, field } = await open();
    await choose('A');
    await choose('B');
    // A's reply comes while B is open. It is kept under A, so B's field stays empty until 700
    // arrives for B.
    await reply('A', 5000);
    expect(field().value).toBe('');
    await reply('B', 700);
    expect(field().value).toBe('700');
  });

  it('keeps what the user typed when the threshold comes late, and after a refusal', async () => {
    const { choose, reply, type, field, button, settle, vehicles, errorToast, desk } = await open();
    await choose('A');
    await type('900');
    // The field held nothing when 900 was typed, so the 5000 that follows must not replace it.
    await reply('A', 5000);
    expect(field().value).toBe('900');

    button().click();
    await settle();
    expect(vehicles.setLowBalanceService).toHaveBeenCalledExactlyOnceWith('A', '900');
    expect(errorToast).toHaveBeenCalledWith('The limit was refused');
    expect(desk.tray()).toBe('threshold');
    expect(field().value).toBe('900');
  });

  it.each([
    ['was set', of({ success: true, data: null, message: 'Set' })],
    ['is given up', NEVER],
  ])("sets the next vehicle's limit when the one before %s, though nothing else is answered", async (_case, first) => {
    const { choose, type, button, settle, vehicles } = await open();
    vi.spyOn(TestBed.inject(CommonService), 'simpleToast').mockResolvedValue();
    // Holds for the first vehicle's request. The second gets the usual refusal, which is enough
    // here because the calls are what is counted.
    vehicles.setLowBalanceService.mockReturnValueOnce(first);
    for (const vrn of ['A', 'B']) {
      await choose(vrn);
      await type('900');
      button().click();
      // The second press must do nothing while the first is still being dealt with: two vehicles
      // with two presses each may give two calls, not four.
      button().click();
      await settle();
      // Ends the waiting as going back does. After `NEVER` no answer would free the button for the
      // next vehicle.
      TestBed.inject(Visits).giveUp();
    }
    expect(vehicles.setLowBalanceService.mock.calls).toEqual([
      ['A', '900'],
      ['B', '900'],
    ]);
  });

  it('keeps the limit that was set, whatever was asked before', async () => {
    const { desk, vehicles, settle } = await open();
    const [before, after] = [new Subject<Reply>(), new Subject<Reply>()];
    vehicles.getLowBalanceService.mockReturnValueOnce(before).mockReturnValueOnce(after);
    void desk.getLowBalance('A');
    void desk.renew('A');
    after.next(limitOf('A', 900));
    await settle();
    // The reply to the older question comes last. The desk goes by the order of asking, so 500 is
    // dropped and 900 stays.
    before.next(limitOf('A', 500));
    await settle();
    expect(desk.threshold('A')?.thresholdLimit).toBe(900);
  });

  // Both ends count as allowed: 0 and 200000 pass, and 200001 is one too many. The empty text has
  // to leave the button disabled too.
  it.each([
    ['0', true],
    ['200000', true],
    ['200001', false],
    ['12.5', false],
    ['12a', false],
    ['-5', false],
    ['', false],
  ])('takes "%s" as a limit: %s', async (amount, taken) => {
    const { choose, type, button } = await open();
    await choose('A');
    await type(amount);
    expect(button().disabled).toBe(!taken);
  });
});

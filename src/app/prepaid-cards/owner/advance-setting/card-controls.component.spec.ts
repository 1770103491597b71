/*
 * Drives the rendered controls as a user would, by pressing buttons and typing into the open tray,
 * and checks the calls that reach the card service. That service is replaced by mocks whose
 * replies each test arranges, often as a Subject answered late or as NEVER, to hold a request open
 * while the user does something else. Toasts and questions are spied on, with every question
 * answered by yes unless a test says otherwise.
 */
import { provideHttpClient } from '@angular/common/http';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { NEVER, of, Subject, throwError } from 'rxjs';
import { Feedback } from '../../../../services/core/page/feedback';
import { Visits } from '../../../../services/core/page/page-life';
import { emptySession } from '../../../../services/core/session/session';
import type { PrepaidCard } from '../../../../services/records/prepaid.records';
import { PrepaidCardsCardService } from '../../../../services/prepaid-cards-card.service';
import { CardControlsComponent } from './card-controls.component';

const done = () => of({ success: true, message: 'Done', data: null });
/**
 * Takes the code first and returns the function that answers, so `refused('AP205')` can be given
 * to a mock as its implementation.
 */
const refused = (statusCode: string) => () => of({ success: false, statusCode, message: `No: ${statusCode}` });

describe('CardControlsComponent', () => {
  // With 3000 on the card and a threshold of 1000, a withdrawal of up to 2000 leaves the rule
  // alone and anything above it brings the warning.
  const config = { threshold: 1000, rechargeUpto: 5000, configId: 61, kitNumber: '11', balance: 3000 };
  // Made once for all tests. The services for the code and the block have no answer by default, so
  // a test that reaches them has to give one.
  const cards = {
    getPreference: vi.fn(() => of({ success: true, data: { result: {} } })),
    checkAutoRechargeService: vi.fn(() => of({ success: true, data: config })),
    autoRechargeSetLimitService: vi.fn(done),
    fundFunService: vi.fn<() => unknown>(done),
    genOtpService: vi.fn<() => unknown>(),
    cardBlockService: vi.fn<() => unknown>(),
  };
  const navigateBack = vi.fn();
  let ask: ReturnType<typeof vi.spyOn>;
  let fixture: ComponentFixture<CardControlsComponent>;
  let page: HTMLElement;

  beforeEach(async () => {
    // Filled in only where the test's DOM does not have it.
    Element.prototype.scrollIntoView ??= () => undefined;
    // The mocks outlive a single test, and counts such as toHaveBeenCalledOnce would otherwise
    // include the calls of earlier ones.
    vi.clearAllMocks();
    vi.spyOn(Feedback.prototype, 'simpleToast').mockResolvedValue();
    vi.spyOn(Feedback.prototype, 'errorToast').mockResolvedValue();
    ask = vi.spyOn(Feedback.prototype, 'ask').mockResolvedValue(true);
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        { provide: PrepaidCardsCardService, useValue: cards },
        { provide: NavController, useValue: { navigateBack } },
      ],
    });
    await open();
  });
  afterEach(() => {
    vi.restoreAllMocks();
    // The list of cards with a sent code lives outside the component. Left as it is, a code sent
    // in one test would show the code field at once in the next, as they all use kit number 11.
    emptySession();
  });

  // Some tests call this a second time, after arranging a reply, because the first reads go out
  // while the component is being created. `fixture` and `page` then point to the new one.
  async function open(): Promise<void> {
    fixture = TestBed.createComponent(CardControlsComponent);
    const card = { id: 901, entityId: 'E1', kitNumber: '11', maskedCardNumber: '6012XXXXXXXX4410' } as PrepaidCard;
    fixture.componentRef.setInput('card', card);
    page = fixture.nativeElement;
    await fixture.whenStable();
  }

  const shown = () => page.querySelector<HTMLElement>('app-tray:not([hidden])');
  // Looks into the open tray before the page. Names are matched by their beginning, so on the
  // whole page "Block" would find the row "Block card" first.
  const buttons = () => [
    ...(shown() ?? page).querySelectorAll<HTMLIonButtonElement>('ion-button, button[appSettingRow]'),
  ];
  const button = (name: string) => buttons().find((one) => one.textContent.trim().startsWith(name));
  async function press(name: string): Promise<void> {
    button(name)!.click();
    await fixture.whenStable();
  }
  // Setting the value alone tells the component nothing; the ionInput event does. Without a field
  // given, the first one of the open tray is taken.
  async function enter(value: string, field = shown()!.querySelector('ion-input')!): Promise<void> {
    field.value = value;
    field.dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    await fixture.whenStable();
  }
  async function settled(): Promise<void> {
    // A timer runs after the promise callbacks already queued, so a reply just sent through a
    // Subject has been worked through before the checks.
    await new Promise((done) => setTimeout(done));
    await fixture.whenStable();
  }
  async function goBack(): Promise<void> {
    // The check also proves that something was being waited for at this point; otherwise the test
    // would go back from nothing.
    expect(TestBed.inject(Visits).giveUp()).toBe(true);
    await settled();
  }

  // Without a question the button has to be disabled: nothing, zero and one paisa above the
  // balance. 3000 leaves 0 and 2000.50 leaves 999.50, both below 1000, so they warn. 2000 leaves
  // exactly 1000, which is not below it, and gets the plain question.
  it.each([
    ['', undefined],
    ['0', undefined],
    ['3000.01', undefined],
    ['3000', 'will disable auto-recharge'],
    ['2000.50', 'will disable auto-recharge'],
    ['2000', 'Are you sure want to withdraw ₹2000?'],
  ])('₹"%s" of 3000, recharged below 1000: asks "%s"', async (amount, question) => {
    await press('Withdraw funds');
    await enter(amount);
    expect(button('Withdraw')!.disabled).toBe(!question);
    if (!question) return;
    await press('Withdraw');
    expect(ask).toHaveBeenCalledWith(expect.objectContaining({ header: expect.stringContaining(question) }));
    // The amount goes out as the text that was typed, not as a number.
    expect(cards.fundFunService).toHaveBeenCalledExactlyOnceWith({ kitNumber: '11', fund: amount });
  });

  it('names no balance that the backend does not know', async () => {
    cards.checkAutoRechargeService.mockReturnValueOnce(of({ success: true, data: { ...config, balance: null! } }));
    await open();
    await expect.poll(() => page.textContent).toContain('Current balance –');
    // The answer is no, so the test ends with the question and no code is asked for.
    ask.mockResolvedValue(false);
    await press('Block card');
    await press('Block');
    const { message } = ask.mock.lastCall![0] as { message: string };
    expect(message).toContain('Your card balance will be transferred');
  });

  it('reads the balance anew for who finds the page again after a long time, and keeps what he has typed', async () => {
    await press('Withdraw funds');
    await enter('2800');
    cards.checkAutoRechargeService.mockReturnValueOnce(of({ success: true, data: { ...config, balance: 2500 } }));
    // The page is hidden at time 0 and shown again an hour later, which makes it stale.
    const now = vi.spyOn(Date, 'now').mockReturnValue(0);
    const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
    document.dispatchEvent(new Event('visibilitychange'));
    now.mockReturnValue(3_600_000);
    hidden.mockReturnValue(false);
    document.dispatchEvent(new Event('visibilitychange'));
    await expect.poll(() => shown()!.textContent).toMatch(/Current balance ₹\s2500/);
    expect(shown()!.querySelector('ion-input')!.value).toBe('2800');
    // 2800 was allowed with 3000 on the card but is more than the 2500 just read, so the kept
    // amount no longer passes.
    expect(button('Withdraw')!.disabled).toBe(true);
  });

  it('does not tell that there is no rule while the one just made is being read', async () => {
    cards.checkAutoRechargeService.mockReturnValueOnce(
      of({ success: true, data: { ...config, threshold: 0, rechargeUpto: 0 } }),
    );
    await open();
    await press('Set auto-recharge');
    await press('Enable');
    const [threshold, upTo] = shown()!.querySelectorAll('ion-input');
    await enter('1000', threshold);
    await enter('5000', upTo);
    // The read that follows the save never ends, which holds the tray in the moment between the
    // saved rule and the known one.
    cards.checkAutoRechargeService.mockReturnValueOnce(NEVER);
    await press('Save');
    expect(cards.autoRechargeSetLimitService).toHaveBeenCalledOnce();
    expect(shown()!.textContent).not.toContain('Auto-recharge is disabled');
  });

  // A withdrawal that went through clears its amount, lest it be sent twice; a refused one leaves
  // it for another try.
  it.each([
    ['has moved', true, ''],
    ['is refused', false, '2000'],
  ])('keeps no amount that %s after the user went back', async (_case, success, left) => {
    const reply = new Subject();
    cards.fundFunService.mockReturnValueOnce(reply);
    await press('Withdraw funds');
    await enter('2000');
    await press('Withdraw');
    await goBack();
    reply.next({ success, message: '' });
    await settled();
    expect(shown()!.querySelector('ion-input')!.value).toBe(left);
  });

  it('takes another amount at once after a refusal, while the balance is being read', async () => {
    cards.fundFunService.mockImplementationOnce(refused('PRE114'));
    // The read after the refusal never ends. If the withdrawal waited for it, the second press
    // would have no effect.
    cards.checkAutoRechargeService.mockReturnValueOnce(NEVER);
    await press('Withdraw funds');
    await enter('2000');
    await press('Withdraw');
    await enter('1500');
    await press('Withdraw');
    expect(cards.fundFunService).toHaveBeenLastCalledWith({ kitNumber: '11', fund: '1500' });
  });

  // "0.00" is a text and therefore truthy, so this fails if the component tests the amounts
  // without turning them into numbers.
  it.each(['0', '0.00'])('takes an amount of "%s" for no rule, and one in paise as it is', async (none) => {
    const told = (threshold: string, rechargeUpto: string) =>
      of({ success: true, data: { ...config, threshold, rechargeUpto } as unknown as typeof config });
    cards.checkAutoRechargeService.mockReturnValueOnce(told(none, none));
    await open();
    await press('Set auto-recharge');
    expect(shown()!.textContent).toContain('Auto-recharge is disabled');
    await press('Enable');
    const [threshold, upTo] = shown()!.querySelectorAll('ion-input');
    await enter('1000', threshold);
    await enter('5000', upTo);
    cards.checkAutoRechargeService.mockReturnValueOnce(told('1000.00', '5000.00'));
    await press('Save');
    // Where both amounts were zero the rule counts as new and is sent without the known configId
    // of 61.
    expect(cards.autoRechargeSetLimitService).toHaveBeenCalledWith(expect.objectContaining({ configId: '' }));
    await enter('6000', upTo);
    expect(button('Save')!.disabled).toBe(false);
  });

  // Three requests are answered out of order. The second succeeds and brings the field; the late
  // refusal of the first must not take it away. Resend hides the field while the third is open,
  // and its refusal brings it back, because the code of the second still counts.
  it('takes the code of who has gone back before it was sent, whatever becomes of the others', async () => {
    const replies = Array.from({ length: 3 }, () => new Subject());
    for (const reply of replies) cards.genOtpService.mockReturnValueOnce(reply);
    const field = () => shown()!.querySelector('ion-input');
    const answer = async (at: number, success: boolean) => {
      replies[at].next({ success, message: 'Busy' });
      await settled();
    };
    await press('Block card');
    await press('Block');
    await goBack();
    await press('Block'); // the first code does not keep him from asking for another one
    expect(cards.genOtpService).toHaveBeenCalledTimes(2);
    await goBack();
    await answer(1, true);
    expect(field()).not.toBeNull();
    await answer(0, false);
    expect(field()).not.toBeNull();

    await press('Resend');
    expect(field()).toBeNull();
    await answer(2, false);
    expect(field(), 'the code before is still good').not.toBeNull();
    // A new component finds the field too, since what was sent is remembered outside of it.
    await open();
    await press('Block card');
    expect(field(), 'also where the page was left').not.toBeNull();
  });

  it('asks for a code, for another one as often as needed, and for none when there were too many', async () => {
    cards.genOtpService.mockImplementation(done);
    cards.cardBlockService.mockImplementation(refused('AP205'));
    await press('Block card');
    await press('Block');
    await press('Resend'); // the first one never arrived
    expect(cards.genOtpService).toHaveBeenCalledTimes(2);
    // Five digits are too few for the button; six enable it.
    await enter('12345');
    expect(button('Block')!.disabled).toBe(true);
    await enter('123456');
    await press('Block');
    // The refusal with AP209 closes the tray, where the refusal of the block before it left it
    // open. Neither leads away from the page.
    cards.genOtpService.mockImplementation(refused('AP209'));
    await press('Resend');
    expect(shown()).toBeNull();
    expect(navigateBack).not.toHaveBeenCalled();
  });

  it('takes a code that was sent although no answer came', async () => {
    vi.spyOn(Feedback.prototype, 'tell').mockResolvedValue();
    // A lost answer is not a refusal, so the code field must appear and the code typed there must
    // be sent.
    cards.genOtpService.mockImplementation(() => throwError(() => new Error('lost')));
    cards.cardBlockService.mockImplementation(done);
    await press('Block card');
    await press('Block');
    await enter('123456');
    await press('Block');
    expect(cards.cardBlockService).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ otp: '123456' }));
  });
});

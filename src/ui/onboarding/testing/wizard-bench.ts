/*
 * Runs a wizard page in `TestBed` with a faked onboarding service and navigation, and drives it
 * through its DOM as a user would. Construct the bench first, then call `show`, which sets the
 * page that all the other helpers search. Most actions end in `settle`, so that a test can look at
 * the outcome at once.
 */
import type { Type } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { CommonService } from '../../../services/common.service';
import { onboardingService } from '../../../services/onboarding.service';

export const ok = (data: unknown = {}) => of({ success: true, data });

/** The lookups of every wizard. */
const lookups = () => ({
  getStateList: () => ok([{ state: 'Maharashtra', rtoCode: 'MH' }]),
  getCityList: () => ok([{ city: 'Pune' }]),
});

/** The page of an onboarding wizard in the hands of its user. The service's operations answer as the test says. */
export class WizardBench<T> {
  readonly nav = { navigateRoot: vi.fn(), navigateBack: vi.fn() };
  readonly common: CommonService;
  fixture!: ComponentFixture<T>;
  page!: HTMLElement;

  /**
   * `service` is spread after the lookups, so a test may replace these too.
   */
  constructor(service: object) {
    Element.prototype.scrollIntoView ??= () => undefined; // there is no layout here
    TestBed.configureTestingModule({
      providers: [
        provideRouter([]),
        { provide: onboardingService, useValue: { ...lookups(), ...service } },
        { provide: NavController, useValue: this.nav },
      ],
    });
    // Injecting creates the module, so the providers must be configured before. The rest of the
    // service stays real; the three stubs resolve at once, and code that awaits a message goes on.
    this.common = TestBed.inject(CommonService);
    vi.spyOn(this.common, 'errorToast').mockResolvedValue();
    vi.spyOn(this.common, 'simpleToast').mockResolvedValue();
    vi.spyOn(this.common, 'tell').mockResolvedValue();
  }

  async show(page: Type<T>): Promise<void> {
    this.fixture = TestBed.createComponent(page);
    this.page = this.fixture.nativeElement;
    await this.settle();
  }

  /**
   * The timer lets pending promise callbacks run; the second wait covers what they changed.
   */
  async settle(): Promise<void> {
    await this.fixture.whenStable();
    await new Promise((done) => setTimeout(done));
    await this.fixture.whenStable();
  }

  /**
   * Reads one digit: 'Step 2/4' gives 2, and a text without a match gives NaN.
   */
  get step(): number {
    return Number(/Step (\d)\//.exec(this.page.textContent)?.[1]);
  }

  get button(): HTMLIonButtonElement {
    return this.page.querySelector('ion-footer ion-button')!;
  }

  /**
   * Settles after each click, so that the following one meets the step that this one led to.
   */
  async next(times = 1): Promise<void> {
    for (; times; times--) {
      this.button.click();
      await this.settle();
    }
  }

  async back(): Promise<void> {
    this.page.querySelector<HTMLElement>('ion-header ion-button')!.click();
    await this.settle();
  }

  /**
   * A prefix is enough: 'Name' finds 'Name *', and the first match wins.
   */
  field(label: string): HTMLIonInputElement {
    return [...this.page.querySelectorAll('ion-input')].find((one) => one.label?.startsWith(label))!;
  }

  /** Takes a file for the first document of the step. */
  async choose(file: File): Promise<void> {
    const input = this.page.querySelector<HTMLInputElement>('input[type=file]')!;
    // A plain array cannot be assigned to `files`, hence the redefinition; `configurable` allows a
    // second choice on the same input.
    Object.defineProperty(input, 'files', { value: [file], configurable: true });
    input.dispatchEvent(new Event('change'));
    await this.settle();
  }

  async fill(label: string, text: string): Promise<void> {
    const field = this.field(label);
    field.value = text;
    // Setting the value from script does not emit `ionInput`, so it is sent by hand.
    field.dispatchEvent(new CustomEvent('ionInput', { detail: { value: text } }));
    await this.fixture.whenStable();
  }
}

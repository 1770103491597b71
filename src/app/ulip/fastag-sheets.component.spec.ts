/*
 * Drives the bank and limits sheets through their public openers and the DOM, with the service
 * replaced by stubs. `open` creates the component and returns handles on it; a test then opens a
 * sheet, settles, types or clicks, and settles again before it looks. The cases cover the search
 * by chassis number, refused vehicles, issuers that stay silent or fail, and replies that come
 * late.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { NEVER, type Observable, of, Subject, throwError } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { covered } from '../../services/core/loaders';
import { Visits } from '../../services/core/page/page-life';
import type { FastagVehicleRow } from '../../services/records/tolls-and-challans.records';
import { onboardingService } from '../../services/onboarding.service';
import { FastagSheetsComponent } from './fastag-sheets.component';

const biller = { billerId: 'B1', billerIinNumber: '608101', billerName: 'Sahyadri Bank', parameterName: 'VRN' };
/**
 * The chassis number 'NA' matters: the first test expects its field to start empty, not with this
 * text.
 */
const vehicle: FastagVehicleRow = { vehicleId: 7, vehicleNumber: 'MH12AB4471', chassisNumber: 'NA', ...biller };
const banks = (data: object, success = true) => of({ success, data });

/**
 * `service` needs only the methods that a test's path calls. `setup` stands for a page whose
 * vehicles have no limits yet; false stands for one where they are changed.
 */
async function open(service: Partial<Record<keyof onboardingService, () => Observable<unknown>>>, setup = true) {
  TestBed.configureTestingModule({
    providers: [provideRouter([]), { provide: onboardingService, useValue: service }],
  });
  // The spy keeps real toasts away and records their text.
  const errorToast = vi.spyOn(TestBed.inject(CommonService), 'errorToast').mockResolvedValue();
  const fixture = TestBed.createComponent(FastagSheetsComponent);
  fixture.componentRef.setInput('setup', setup);
  const page: HTMLElement = fixture.nativeElement;
  const settle = async () => {
    await new Promise((done) => setTimeout(done));
    await fixture.whenStable();
  };
  return {
    page,
    errorToast,
    settle,
    sheets: fixture.componentInstance,
    // Both trays are in the template, so hidden ones are skipped. The result is null when no form
    // is open, which the tests take as proof that the sheet has closed. It is a function because
    // each opening makes another form.
    button: () => page.querySelector<HTMLIonButtonElement>('.tray:not([hidden]) ion-button')!,
    // Counts across both trays, which works because a closed tray renders no form.
    field: (at: number) => page.querySelectorAll('ion-input')[at],
  };
}

describe('FastagSheetsComponent', () => {
  // The replies are used up in order. The first search goes by the registration, the click with an
  // empty field repeats it, and only the typed 'MAT448' makes the third go by the chassis number.
  it('asks for the banks by the chassis number where they do not know the registration', async () => {
    const getVehicleRequestDetails = vi
      .fn()
      .mockReturnValueOnce(banks({ message: 'Not found', retryWithChassisNumber: true }, false))
      .mockReturnValueOnce(banks({ message: 'Not found either', retryWithChassisNumber: true }, false))
      .mockReturnValueOnce(banks({ billerData: [biller] }));
    const { page, sheets, settle, button, field } = await open({ getVehicleRequestDetails });
    sheets.openFastagTray(vehicle);
    await settle();
    expect(field(0).value).toBe('');
    button().click();
    await settle();
    field(0).dispatchEvent(new CustomEvent('ionInput', { detail: { value: 'MAT448' } }));
    button().click();
    await settle();
    expect(getVehicleRequestDetails.mock.calls).toEqual([['MH12AB4471'], ['MH12AB4471'], ['MAT448']]);
    expect(page.querySelector('app-picker-field')?.textContent).toContain('Sahyadri Bank (B1)');
  });

  // The reply is a success and even carries a bank, yet its message alone must close the sheet.
  it('lets go of a vehicle that cannot be set up, and says why', async () => {
    const getVehicleRequestDetails = () => banks({ billerData: [biller], message: 'This tag is blocked' });
    const { sheets, settle, errorToast, button } = await open({ getVehicleRequestDetails });
    sheets.openFastagTray(vehicle);
    await settle();
    expect(errorToast).toHaveBeenCalledExactlyOnceWith('This tag is blocked');
    expect(button()).toBeNull();
  });

  // The lower limit is 1000. During setup 1200 passes, and 100 is saved as the smallest recharge.
  // With existing limits 500 applies: 1499 leaves a difference of 499 and is held back, 1500
  // leaves exactly 500 and is saved.
  it.each([
    ['is set up at once', true, '1200', 100],
    ['that has limits is checked, also for who does not wait', false, '1499', undefined],
    ['that has limits is saved with the usual recharge', false, '1500', 500],
  ])('while the issuer does not answer, a vehicle %s', async (_case, setup, most, minimumRechargeAmount) => {
    const updateThresholdData = vi.fn(() => of({ success: true, data: null }));
    const getThresholdData = () => banks({ minThreshold: 0, maxThreshold: 0 });
    const service = { getVehicleListForMinRecharge: () => NEVER, getThresholdData, updateThresholdData };
    const { sheets, settle, button, field } = await open(service, setup);
    sheets.openThresholdModel(vehicle);
    await settle();
    // Only a vehicle that already has limits makes the user wait for the issuer.
    expect(covered()).toBe(!setup);
    // The issuer's reply is NEVER, so the wait cannot end by itself; giving up the visit ends it.
    TestBed.inject(Visits).giveUp();
    for (const [at, value] of ['1000', most].entries())
      field(at).dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    await settle();
    button().click();
    await settle();
    // An undefined amount means that no save is expected at all.
    const saved = minimumRechargeAmount ? [[{ minThreshold: 1000, minimumRechargeAmount }]] : [];
    expect(updateThresholdData.mock.calls).toMatchObject(saved);
  });

  // The refusal arrives once MH12AB4472 is open, so the message must carry the plate that was
  // asked about, MH12AB4471.
  it('names the vehicle whose limits are refused when the next one is open', async () => {
    const late = new Subject();
    const getThresholdData = () => banks({ minThreshold: 1000, maxThreshold: 2000 });
    const service = {
      getVehicleListForMinRecharge: () => banks({}),
      getThresholdData,
      updateThresholdData: () => late,
    };
    const { sheets, settle, button, errorToast } = await open(service, false);
    sheets.openThresholdModel(vehicle);
    await settle();
    button().click();
    await settle();
    TestBed.inject(Visits).giveUp();
    sheets.openThresholdModel({ ...vehicle, vehicleId: 8, vehicleNumber: 'MH12AB4472' });
    late.next({ success: false, data: null, message: 'Not today' });
    await settle();
    expect(errorToast).toHaveBeenCalledExactlyOnceWith('MH12AB4471: Not today');
  });

  // An error, data without the amount and no data at all must lead to the same fallback.
  it.each([
    ['fails', () => throwError(() => new Error('offline'))],
    ['names no amount', () => banks({})],
    ['has no data', () => of({ success: true, data: null })],
  ])('takes 500 for the smallest recharge when the issuer %s', async (_case, getVehicleListForMinRecharge) => {
    const getThresholdData = () => banks({ minThreshold: 0, maxThreshold: 0 });
    const updateThresholdData = vi.fn(() => of({ success: true, data: null }));
    const { sheets, settle, button, field, errorToast } = await open(
      { getVehicleListForMinRecharge, getThresholdData, updateThresholdData },
      false,
    );
    sheets.openThresholdModel(vehicle);
    await settle();
    // Limits of 0 and 0 count as not filled in, so the button stays disabled until both fields are
    // typed.
    expect(button().disabled).toBe(true);
    for (const [at, value] of ['1000', '1499'].entries())
      field(at).dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    await settle();
    button().click();
    await settle();
    // 1499 - 1000 = 499 is one short. The button can be pressed, so it is the check on pressing
    // that stops the save; the single call expected below proves that nothing was sent here.
    expect(errorToast).toHaveBeenCalledExactlyOnceWith('Difference between max and min threshold should be ₹500');
    field(1).dispatchEvent(new CustomEvent('ionInput', { detail: { value: '1500' } }));
    await settle();
    button().click();
    await settle();
    expect(updateThresholdData).toHaveBeenCalledExactlyOnceWith({
      vehicleId: 7,
      minThreshold: 1000,
      maxThreshold: 1500,
      minimumRechargeAmount: 500,
    });
    expect(button()).toBeNull();
  });
});

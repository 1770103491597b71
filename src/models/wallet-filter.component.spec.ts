/*
 * Checks the wallet filter dialog through its rendered page: inputs are set as an opener would set
 * them, the footer's button is pressed, and the calls of the mocks are inspected. The mocks and
 * the stored tagVehicles are shared by the tests, so both are reset before each one.
 */
import { TestBed } from '@angular/core/testing';
import { HttpEventType, HttpResponse } from '@angular/common/http';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { of } from 'rxjs';
import { CommonService } from '../services/common.service';
import { sessionStore } from '../services/core/session/session-store';
import type { StatusReply } from '../services/records/replies';
import { VehicleService } from '../services/vehicle.service';
import { WalletService } from '../services/wallet.service';
import { WalletFilterComponent } from './wallet-filter.component';

describe('WalletFilterComponent', () => {
  const dismiss = vi.fn();
  const sharePDFService = vi.fn();
  const shareIosPdfService = vi.fn();
  const saveFile = vi.fn();
  const errorToast = vi.fn();

  beforeEach(() => {
    // Forgets earlier calls; without this the checks for exactly one call would count those of
    // other tests.
    vi.clearAllMocks();
    // The values come back as isCommercial, so a result for KA01AC7710 carries 'No'.
    sessionStore.setJson('tagVehicles', { MH12AB4471: 'Yes', KA01AC7710: 'No' });
    TestBed.configureTestingModule({
      providers: [
        { provide: IonModalToken, useValue: { dismiss } },
        { provide: WalletService, useValue: { sharePDFService, shareIosPdfService } },
      ],
    });
    // Only these two functions are replaced. The rest of CommonService, attempt included, is the
    // real code.
    Object.assign(TestBed.inject(CommonService), { saveFile, errorToast });
  });

  // The inputs are set before the first rendering, so the dialog's linked signals take their first
  // values from them.
  async function open(inputs: Record<string, unknown>): Promise<HTMLElement> {
    const fixture = TestBed.createComponent(WalletFilterComponent);
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
    return fixture.nativeElement;
  }

  const press = (page: HTMLElement) => page.querySelector<HTMLElement>('ion-footer ion-button')!.click();

  // 'DEBIT' comes back as 'Debit', while the dates keep their form. The second case shows that
  // dates left out by the opener do not block the button.
  it.each([
    [
      'the choices of the opener as they came',
      {
        _startDate: '2024-01-01 00:00:01',
        _endDate: '2024-02-01 10:00:00',
        _txntype: 'DEBIT',
        _searchTerm: 'KA01AC7710',
      },
      {
        startDate: '2024-01-01 00:00:01',
        endDate: '2024-02-01 10:00:00',
        selectedTransactionType: 'Debit',
        selectedVehicle: 'KA01AC7710',
        isCommercial: 'No',
      },
    ],
    ['nothing where the opener chose nothing', {}, { startDate: undefined, endDate: undefined, selectedVehicle: '' }],
  ])('applies %s', async (_, inputs, result) => {
    press(await open(inputs));
    expect(dismiss).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ userOption: 'confirm', ...result }));
  });

  // Two fields appear only for debits of a wallet that is not a parent; the other cases leave one.
  it.each([
    [{ _txntype: 'DEBIT' }, 2],
    [{ _txntype: 'DEBIT', isParentWallet: true }, 1],
    [{ _txntype: 'CREDIT' }, 1],
    [{ forPdf: true }, 1],
  ])('offers vehicles where they can matter: %j', async (inputs, fields) => {
    expect((await open(inputs)).querySelectorAll('app-picker-field')).toHaveLength(fields);
  });

  it('asks for the vehicles where they are missing', async () => {
    // Takes away what beforeEach stored, so the 'Yes' expected below can only come from the reply
    // of activeVehicle.
    sessionStore.remove('tagVehicles');
    const tags = { status: true, data: { MH12AB4471: 'Yes' } } as StatusReply<Record<string, string>>;
    vi.spyOn(TestBed.inject(VehicleService), 'activeVehicle').mockReturnValue(of(tags));
    press(await open({ _txntype: 'DEBIT', _searchTerm: 'MH12AB4471' }));
    expect(dismiss).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ isCommercial: 'Yes' }));
  });

  // Hides the global window within this describe. The ends lie exactly one day apart, which makes
  // a valid window.
  const window = { forPdf: true, fromDate: '2024-03-05T09:30', toDate: '2024-03-06T09:30', vrnForPdf: 'KA01AC7710' };

  it('saves the statement as a file and closes', async () => {
    const body = new Blob(['%PDF']);
    sharePDFService.mockReturnValue(of({ errorCode: '000', respData: 'statement.pdf', humanMessage: 'Success' }));
    // A request with events reports Sent before the response, so the file has to be taken from the
    // later HttpResponse.
    shareIosPdfService.mockReturnValue(of({ type: HttpEventType.Sent }, new HttpResponse({ body })));
    press(await open(window));
    await vi.waitFor(() => expect(saveFile).toHaveBeenCalled());
    expect(sharePDFService.mock.lastCall?.[0]).toMatchObject({
      fromDate: '2024-03-05 09:30:00',
      toDate: '2024-03-06 09:30:00',
      vrnNo: 'KA01AC7710',
    });
    expect(saveFile.mock.lastCall?.[0]).toMatchObject({ name: 'VIVA_FASTag_REPORT.pdf', content: body });
    // The dialog closes before saveFile is called, so dismiss has been called by now. After a
    // download it carries no result.
    expect(dismiss).toHaveBeenCalledExactlyOnceWith(undefined);
  });

  it('stays open when the statement is refused', async () => {
    // A code other than '000' is a refusal, and the empty humanMessage brings out the fallback
    // text.
    sharePDFService.mockReturnValue(of({ errorCode: '0003', humanMessage: '', respData: '' }));
    press(await open(window));
    await vi.waitFor(() => expect(errorToast).toHaveBeenCalledWith('Please select date range within 45 days'));
    expect(dismiss).not.toHaveBeenCalled();
  });
});

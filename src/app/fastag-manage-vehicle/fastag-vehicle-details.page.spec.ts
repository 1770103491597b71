/*
 * Drives the details page through a real router and a fake HTTP backend, so that the page, its
 * document slots and the vehicle service run together. Both tests call open first, then answer
 * pending requests by a part of their address and press buttons by their text. Each helper that
 * changes something waits for the page to settle, so the next step sees the requests that the last
 * one caused.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { CommonService } from '../../services/common.service';
import { sessionStore } from '../../services/core/session/session-store';
import { FastagVehicleServiceService } from '../../services/fastag-vehicle-service.service';
import { FastagVehicleDetailsPage } from './fastag-vehicle-details.page';
import { VehicleDocumentComponent } from './vehicle-document.component';

const documentOf = (docId: string) => ({ docId, docUrl: `https://files.example/${docId}` });
const documentsOf = (rc: string, front: string, back: string) => ({
  docsExist: true,
  vehicleRcDoc: documentOf(rc),
  vehicleFrontDoc: documentOf(front),
  vehicleBackDoc: documentOf(back),
});

/**
 * Opens the page as vehicle 7 and gives back the helpers bound to that one page. Nothing is
 * answered here: the requests of the first load stay pending until a test calls answer.
 */
async function open() {
  const tile = { menuName: 'Manage Vehicles', feature: ['remove'] };
  // The menu has to be in the session before the page is created, because the page asks for its
  // features once, in a field initializer.
  sessionStore.setJson('menuList', [{ childMenus: [{ childMenus: [tile] }] }] as never);
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      provideRouter([
        { path: 'vehicle/:id', component: FastagVehicleDetailsPage },
        { path: 'fastag-vehicle-list', children: [] },
      ]),
    ],
  });
  const common = TestBed.inject(CommonService);
  // The question before a deletion is answered with yes at once, so press('Delete') runs on to the
  // request.
  const ask = vi.spyOn(common, 'ask').mockResolvedValue(true);
  vi.spyOn(common, 'simpleToast').mockResolvedValue();
  const { fixture, routeNativeElement: page } = await RouterTestingHarness.create('/vehicle/7');
  const settle = async () => {
    // One turn of the timer queue lets the promise chains behind a reply finish before the fixture
    // is asked whether it is stable.
    await new Promise((done) => setTimeout(done));
    await fixture.whenStable();
  };
  const named = (name: string) => (button: Element) => button.textContent!.trim() === name;
  return {
    ask,
    button: (name: string) => [...page!.querySelectorAll('ion-button')].find(named(name))!,
    press: async (name: string) => {
      [...page!.querySelectorAll('ion-button')].find(named(name))!.click();
      await settle();
    },
    choose: async (at: number, docId: string) => {
      const slot = fixture.debugElement.queryAll(By.directive(VehicleDocumentComponent))[at];
      // Writes the document as a finished upload would, without sending a file.
      (slot.componentInstance as VehicleDocumentComponent).document.set(documentOf(docId));
      await settle();
    },
    /** Answers the request whose address contains `part`, and gives that. */
    answer: async (part: string, data: unknown = null) => {
      // expectOne throws unless exactly one pending request matches, so this also proves that
      // nothing was sent twice.
      const asked = TestBed.inject(HttpTestingController).expectOne(({ url }) => url.includes(part));
      asked.flush({ success: true, data });
      await settle();
      return asked.request;
    },
  };
}

describe('FastagVehicleDetailsPage', () => {
  it('offers the recharge while its vehicle is unknown, and deletes that under the id that it has since', async () => {
    const { button, press, answer, ask } = await open();
    await answer('prepaid-card-allocated', true);
    expect(button('Recharge').classList).not.toContain('away');
    await answer('/vehicle/7', { id: 7, vrn: 'MH12AB4471' });
    TestBed.inject(FastagVehicleServiceService).getFasTagRechargeDetailsService(7).subscribe();
    // The reply for 7 names vehicle 8. The page was opened with 7, yet its deletion must go to 8.
    await answer('/recharge/7', { vehicleId: 8 }); // its bank has changed
    await press('Delete');
    expect(ask).toHaveBeenCalledWith(expect.objectContaining({ message: 'MH12AB4471' }));
    await answer('/delete-vehicle/8');
  });

  it('saves a document once: whoever replaces it elsewhere has the last word', async () => {
    const { press, choose, answer } = await open();
    await answer('get-documents', documentsOf('rc', 'front', 'back'));
    await choose(0, 'own rc');
    await press('Upload Document');
    await answer('save-documents');
    // This answers the reading that follows a save. The user's own choice was dropped by then, so
    // the newer document takes its slot.
    await answer('get-documents', documentsOf('newer rc', 'front', 'back'));
    await choose(1, 'own front');
    await press('Upload Document');
    const { body } = await answer('save-documents');
    // All three ids go out together: one newly chosen, the other two as they were last read.
    expect(body).toMatchObject({ rcDocId: 'newer rc', vehicleFrontDocId: 'own front', vehicleBackDocId: 'back' });
  });
});

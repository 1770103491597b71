/*
 * Asks for consent, fetches the address of the identity check and opens it in a window of its own.
 * Three signals decide what is seen: the consent box enables the button, an error text replaces
 * the form, and an opened window replaces it with a reminder. The button runs getVKYCLink, which
 * either sets the error or passes the link to openKYC. That keeps the function which closes the
 * window, and back calls it on leaving.
 */
import { Component, type ElementRef, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { openOutside, platformName } from '../../../platform/device';
import { CardsDataService } from '../../../services/cards-data.service';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { received } from '../../../services/core/page/hand-off';
import { ISSUER } from '../../../services/core/request/issuer';
import { onHardwareBack } from '../../../services/core/page/page-life';
import { KycBenefitsComponent } from '../../../ui/cards/kyc-benefits.component';
import { ActionDirective } from '../../../ui/page/action.directive';
import { EmptyComponent } from '../../../ui/page/empty.component';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { TrayComponent } from '../../../ui/page/tray.component';

/** Takes a cardholder's consent and opens the issuer's identity check. */
@Component({
  selector: 'app-pine-kyc',
  imports: [
    ActionDirective,
    EmptyComponent,
    IonButton,
    IonCheckbox,
    IonContent,
    IonFooter,
    IonToolbar,
    KycBenefitsComponent,
    PageHeaderComponent,
    TrayComponent,
  ],
  styleUrl: './pine-kyc.component.scss',
  template: `
    <iframe
      #opener
      hidden
      sandbox="allow-same-origin allow-scripts allow-popups allow-popups-to-escape-sandbox"
    ></iframe>
    <app-page-header heading="Full KYC" [back]="back" />
    <ion-content>
      <div class="page">
        <section class="panel">
          @if (isKYCWindowsClosed()) {
            <p class="told" role="status">Please finish the KYC process.</p>
          } @else if (errMessage(); as text) {
            <app-empty alone [text]="text" />
          } @else {
            <app-kyc-benefits />
            <div class="consent">
              <ion-checkbox
                aria-label="I provide my consent"
                [checked]="isChecked()"
                (ionChange)="isChecked.set($event.detail.checked)"
              />
              <p>
                I provide my <button type="button" (click)="tray.set('consent')">consent</button> to PineLabs to
                complete my KYC for the purpose of opening my PPI account. I confirm to have read the program
                <button type="button" (click)="read(issuer.terms)">T&amp;Cs</button> and PineLabs'
                <span><button type="button" (click)="read(issuer.privacy)">Privacy Policy</button>.</span> I declare
                that I am not a politically exposed person (PEP).
              </p>
            </div>
            <p class="issued">Issued by PineLabs</p>
          }
        </section>
        <app-tray name="consent" heading="Consent Details" [(open)]="tray">
          <p>
            I consent to Pine Labs using my PAN and date of birth to fetch my records from the CKYC registry. I give
            Pine Labs Private Limited my explicit consent to collect, download and verify these records and to share
            them for issuing the Pine Labs PPI. I accept that Pine Labs stores the records for 10 years, as RBI
            guidelines prescribe. I declare that I have read and understood, and agree to abide by, the terms and
            conditions and the privacy policy of the contactless card issued by Pine Labs, as updated from time to time.
            I consent to Pine Labs accessing the camera to complete the KYC.
          </p>
        </app-tray>
      </div>
    </ion-content>
    @if (!isKYCWindowsClosed() && !errMessage()) {
      <ion-footer>
        <ion-toolbar>
          <ion-button expand="block" [disabled]="!isChecked()" [appAction]="getVKYCLink">Proceed For KYC</ion-button>
        </ion-toolbar>
      </ion-footer>
    }
  `,
})
@Guarded('pine-kyc.component')
export class PineKycComponent {
  private readonly cardsData = inject(CardsDataService);
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  /** Of the issuer's page, which is closed again with this one. */
  private readonly opener = viewChild.required<ElementRef<HTMLIFrameElement>>('opener');
  /**
   * Read once, while the page is built. With { fromPage: 'home-owner-cards' } it is true; with
   * nothing handed over the optional chain gives undefined and the comparison false.
   */
  private readonly fromOwner = received<{ fromPage: string }>()()?.fromPage === 'home-owner-cards';

  protected readonly issuer = ISSUER;
  /**
   * The footer button stays disabled until this is true, so no link is asked for without consent.
   */
  protected readonly isChecked = signal(false);
  /**
   * Holds the name of the open tray; the empty string means that none is open.
   */
  protected readonly tray = signal<'' | 'consent'>('');
  /** The issuer's page was opened; the rest happens there. */
  protected readonly isKYCWindowsClosed = signal(false);
  /**
   * Empty means no error. Any text takes the place of the consent form and removes the footer with
   * its button.
   */
  protected readonly errMessage = signal('');
  /**
   * Stays unset until a window has been opened, hence the optional call in back.
   */
  private closeWindow?: () => void;

  constructor() {
    onHardwareBack(() => this.back());
  }

  /**
   * Goes back to where the user came from. Only the way to /card-data is announced with dataSent
   * first; the owner's card page gets no such mark. The window is closed last, if there is one.
   */
  protected readonly back = (): void => {
    if (!this.fromOwner) this.commonService.dataSent('fromKyc');
    void this.nav.navigateBack(this.fromOwner ? '/pine-cards-owner/owner-card' : '/card-data');
    this.closeWindow?.();
  };

  protected read(address: string): void {
    void openOutside(address);
  }

  /**
   * An arrow function in a field, because the template hands it to appAction as a value and it
   * must keep its this.
   */
  protected readonly getVKYCLink = async (): Promise<void> => {
    const reply = await this.commonService.attempt(this.cardsData.vKYCList());
    // Without a reply nothing on the page changes, so the consent stays ticked and the button can
    // be pressed again.
    if (!reply) return;
    // The reply carries one address for browsers and one for devices; the platform decides which
    // is used, and the other is not tried in its place.
    const link = platformName() === 'web' ? reply.data?.vcWebLink : reply.data?.vcMobileLink;
    if (!link || !/^https?:/i.test(link)) this.errMessage.set(reply.message || 'The KYC page could not be opened.');
    else await this.openKYC(link);
  };

  private async openKYC(link: string): Promise<void> {
    // The window of the hidden frame is handed to openAddress as the opener.
    const opener = this.opener().nativeElement.contentWindow;
    this.closeWindow = await this.commonService.openAddress(link, 'Your KYC page is ready', opener);
    // True once there is a window to close, whatever the name suggests. If openAddress gives
    // nothing back, it stays false and the form remains for another attempt.
    this.isKYCWindowsClosed.set(!!this.closeWindow);
  }
}

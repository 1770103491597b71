import { Component, inject, input, model, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../services/common.service';
import { onHardwareBack, Visits } from '../../services/core/page/page-life';
import { justChanged } from '../forms/just-changed';
import { mayLeave } from '../forms/may-leave';
import { problemFinder } from '../forms/problem-finder';
import { ActionDirective } from '../page/action.directive';
import { PageHeaderComponent } from '../page/page-header.component';
import { type Pair, PairsComponent } from '../page/pairs.component';
import type { VehicleForm } from './vehicle-form';

/** Where a vehicle that was sent leads to; nothing while something is left to do on its page. */
export type WayOn = (() => unknown) | undefined;

/**
 * A page that adds or changes a vehicle. Its form stands between the tags, and gives way to the details that are to be
 * confirmed; so does the tray for its documents.
 */
@Component({
  selector: 'app-vehicle-frame',
  imports: [ActionDirective, IonButton, IonContent, IonFooter, IonToolbar, PageHeaderComponent, PairsComponent],
  styles: `
    :host {
      display: contents;
    }
    section > div {
      display: contents;
    }
    p {
      margin: 0;
    }
  `,
  template: `
    <app-page-header [heading]="modal() ? 'Vehicle Details' : 'Add Vehicle'" [back]="back" />
    <ion-content>
      <div class="page">
        @if (modal()) {
          <section class="panel"><app-pairs none="--" [pairs]="details()" /></section>
        } @else {
          <section class="panel fields">
            @if (sending()) {
              <p role="status">This vehicle is being saved.</p>
            } @else if (wayOn()) {
              <p role="status">This vehicle has been sent. The list shows how it went.</p>
            }
            <div [attr.inert]="sending() || wayOn() ? '' : null"><ng-content /></div>
          </section>
        }
      </div>
      <ng-content select="app-document-tray" />
    </ion-content>
    <ion-footer [attr.inert]="justChanged() ? '' : null">
      <ion-toolbar>
        @if (modal()) {
          <ion-button expand="block" [appAction]="send">Confirm Details</ion-button>
        } @else {
          <ion-button expand="block" [disabled]="!complete()" [appAction]="next">
            {{ form().check.fixed() ? 'Update' : 'Next' }}
          </ion-button>
        }
      </ion-toolbar>
    </ion-footer>
  `,
})
export class VehicleFrameComponent {
  private readonly nav = inject(NavController);
  private readonly common = inject(CommonService);
  private readonly visits = inject(Visits);
  readonly form = input.required<VehicleForm>();
  /** Whether the page's own fields are filled in too. */
  readonly complete = input.required<boolean>();
  /** Whether something would be lost if the page were left. */
  readonly unsaved = input.required<boolean>();
  readonly details = input.required<Pair[]>();
  /** Adds the vehicle, once the user has seen its details. */
  readonly confirm = input.required<() => Promise<WayOn>>();
  /** Address of the list of vehicles, or the way to it. */
  readonly list = input.required<string | (() => unknown)>();
  /** The details are being confirmed. */
  readonly modal = model(false);
  /** A number that is missing counts too: the fields for those that the registry did not tell are new. */
  private readonly showProblem = problemFinder('app-vehicle-numbers ion-input:not(.has-value)');
  protected readonly justChanged = justChanged(() => this.modal());
  /** The vehicle is on its way to the backend: leaving loses nothing, and a change would not go along. */
  protected readonly sending = signal<Promise<WayOn> | undefined>(undefined);
  /** Of a vehicle that was sent while the user had gone back to its form: nothing else is left to do there. */
  protected readonly wayOn = signal<WayOn>(undefined);

  constructor() {
    onHardwareBack(() => this.back());
  }

  protected readonly back = async (): Promise<void> => {
    if (this.modal()) return this.modal.set(false);
    this.visits.moveOn();
    if (this.unsaved() && !this.sending() && !this.wayOn() && !(await mayLeave(this.common))) return;
    const list = this.list();
    if (typeof list === 'string') void this.nav.navigateBack(list);
    else list();
  };

  /** Whoever looks at the form again meanwhile waits for the same answer: a second vehicle must not follow. */
  protected readonly send = async (): Promise<void> => {
    const wayOn = this.wayOn();
    if (wayOn) return void (await wayOn());
    const waits = this.common.patience();
    const sent = this.sending() ?? this.confirm()().finally(() => this.sending.set(undefined));
    this.sending.set(sent);
    const goOn = await sent;
    if (waits()) await goOn?.();
    else this.wayOn.set(goOn);
  };

  /** Who goes back meanwhile, and stays on the form, can ask again at once: the registry may take minutes. */
  protected readonly next = async (): Promise<void> => {
    if (this.wayOn()) return this.send();
    await this.visits.whileAwaited(() => this.verify());
  };

  private async verify(): Promise<void> {
    const waits = this.common.patience();
    const fine = await this.form().check.verify();
    if (!waits()) return;
    if (fine) this.modal.set(true);
    else this.showProblem();
  }
}

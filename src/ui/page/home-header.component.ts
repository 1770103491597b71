/*
 * Greets the user by the time of day and shows name and avatar as a link to the profile, with a
 * bell beside it if the host asks for one. The name comes from the host, but the picture comes
 * from the session store, which is read again whenever the event service emits. So whoever changes
 * the stored avatar must also emit there, or the header keeps the old picture.
 */
import { Component, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { handLeftOutline, notificationsOutline } from 'ionicons/icons';
import { map } from 'rxjs';
import { sessionStore } from '../../services/core/session/session-store';
import { EventEmitterService } from '../../services/event-emitter.service';
import { AvatarComponent } from './avatar.component';

/** Who is signed in, with the way to the account and, where there are any, to the notifications. */
@Component({
  selector: 'app-home-header',
  imports: [AvatarComponent, IonHeader, IonIcon, IonToolbar, RouterLink],
  styles: `
    :host {
      display: contents;
    }
    h1 {
      position: absolute;
      width: 1px;
      overflow: hidden;
      clip-path: inset(50%);
    }
    .who {
      display: flex;
      align-items: center;
      min-height: 64px;
    }
    a {
      display: flex;
      align-items: center;
      min-width: 48px;
      min-height: 48px;
      color: var(--ink);
      text-decoration: none;
    }
    .account {
      flex: 1;
      gap: 12px;
      padding-inline-start: 12px;
    }
    .bell {
      justify-content: center;
      margin-inline-end: 4px;
    }
    ion-icon {
      font-size: 24px;
    }
    small {
      display: block;
      font: var(--t-note);
      color: var(--ink-soft);

      ion-icon {
        font-size: 16px;
        vertical-align: -2px;
      }
    }
    strong {
      font: var(--t-strong);
      overflow-wrap: anywhere;
    }
  `,
  template: `
    <ion-header>
      <ion-toolbar>
        <h1>Home</h1>
        <div class="who">
          <a class="account" routerLink="/profile">
            <app-avatar [name]="name()" [picture]="picture()" />
            <span>
              <small>Good {{ greeting() }} <ion-icon name="hand-left-outline" aria-hidden="true" /></small>
              <strong>{{ name() }}</strong>
            </span>
          </a>
          @if (bell()) {
            <a class="bell" routerLink="/tabs/tab4" aria-label="Notifications">
              <ion-icon name="notifications-outline" aria-hidden="true" />
            </a>
          }
        </div>
      </ion-toolbar>
    </ion-header>
  `,
})
export class HomeHeaderComponent {
  /**
   * Stands above `picture` because field initialisers run in order and that one uses it.
   */
  private readonly avatarChanges = inject(EventEmitterService).selectedData$;
  readonly name = input<string>();
  /**
   * Off unless the host sets it; then the link to the notifications is not rendered at all.
   */
  readonly bell = input(false);

  /**
   * The emitted value is ignored and serves as a signal to look into the store. Until the first
   * emission `picture` is undefined, and the avatar shows initials. `toSignal` ends the
   * subscription with the component.
   */
  protected readonly picture = toSignal(this.avatarChanges.pipe(map(() => sessionStore.get('avatar'))));

  constructor() {
    addIcons({ handLeftOutline, notificationsOutline });
  }

  /**
   * Called from the template, so it is worked out anew whenever the header is checked, not by a
   * timer.
   */
  protected greeting(): string {
    const hour = new Date().getHours();
    // Goes by the device's local hour: 0 to 11 is morning, 12 to 17 afternoon and 18 to 23
    // evening. So 11:59 still gives "Morning", and 12:00 "Afternoon".
    return hour < 12 ? 'Morning' : hour < 18 ? 'Afternoon' : 'Evening';
  }
}

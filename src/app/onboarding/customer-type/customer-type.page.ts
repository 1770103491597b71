/*
 * Lets a user with a list of roles choose which one to go on with. On entry the page reads the
 * user details into a signal, from which the cards are computed, and marks the choice as begun
 * unless the user is back from the profile. Choosing a role ends that state, stores the role for
 * the session and makes the home tab the new root.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { personOutline } from 'ionicons/icons';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { onEnter, Visits } from '../../../services/core/page/page-life';
import { roleChoice } from '../../../services/core/session/role-choice';
import { sessionStore } from '../../../services/core/session/session-store';
import type { Role, UserDetails } from '../../../services/records/records';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';

const LABELS: Partial<Record<Role, string>> = {
  CHANNEL_PARTNER: 'Continue as Channel Partner',
  SALES_AGENT: 'Continue as Sales Representative',
  CORPORATE_CUSTOMER: 'Continue as Customer',
  FLEET_MANAGER: 'Continue as Fleet Manager',
};

@Component({
  selector: 'app-customer-type',
  imports: [IonContent, IonIcon, PageHeaderComponent],
  templateUrl: './customer-type.page.html',
  styleUrl: './customer-type.page.scss',
})
@Guarded('customer-type.page')
export class CustomerTypePage {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly visits = inject(Visits);
  private readonly user = signal<UserDetails | undefined>(undefined);
  protected readonly cards = computed(() =>
    (this.user()?.roleList ?? []).flatMap(({ roleName }) => {
      const label = LABELS[roleName];
      // A role that has no label yields an empty array, which `flatMap` drops, so a user with
      // FLEET_MANAGER and an unlabelled role gets one card.
      return label ? [{ roleName, label }] : [];
    }),
  );

  constructor() {
    addIcons({ personOutline });
    onEnter(() => this.show());
  }

  private show(): void {
    this.user.set(this.commonService.getUserDetails());
    // Home signs out whoever leaves without a choice. Who comes from his profile has a role, and keeps it until then.
    if (!this.visits.isBackFrom('/profile')) roleChoice.begin();
  }

  protected async goto(role: Role): Promise<void> {
    // Ended before the navigation, so that leaving for home with a role does not count as leaving
    // without one.
    roleChoice.end();
    sessionStore.remove('menuList'); // it is another role's
    sessionStore.set('customerType', role);
    await this.nav.navigateRoot('/tabs/home');
  }
}

import { Component, inject, signal } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { PageHeaderComponent } from '../../ui/page/page-header.component';

const HERE = '/tabs/fleet-management/';

/** The head of the three lists. */
@Component({
  selector: 'app-user-management',
  imports: [IonLabel, IonRouterOutlet, IonSegment, IonSegmentButton, PageHeaderComponent],
  styles: `
    ion-segment {
      padding-inline: max(0px, calc((100% - var(--frame)) / 2));
    }
    div {
      position: relative;
      flex: 1;
      contain: layout size style;
    }
  `,
  template: `
    <app-page-header heading="Manage groups & users" back="/tabs/home">
      <ion-segment [value]="shown()">
        @for (tab of tabs; track tab.path) {
          <ion-segment-button [value]="tab.path" (click)="open(tab.path)">
            <ion-label>{{ tab.label }}</ion-label>
          </ion-segment-button>
        }
      </ion-segment>
    </app-page-header>
    <div><ion-router-outlet [animated]="false" /></div>
  `,
})
export class UserManagementPage {
  private readonly router = inject(Router);
  protected readonly tabs = [
    { path: 'groups', label: 'Groups' },
    { path: 'user', label: 'Users' },
    { path: 'vehicle', label: 'Vehicles' },
  ];
  protected readonly shown = signal('groups');

  constructor() {
    this.router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      if (!(event instanceof NavigationEnd)) return;
      const path = event.urlAfterRedirects.replace(HERE, '').split(/[/?]/)[0];
      if (this.tabs.some((tab) => tab.path === path)) this.shown.set(path);
    });
  }

  protected open(path: string): void {
    void this.router.navigateByUrl(HERE + path);
  }
}

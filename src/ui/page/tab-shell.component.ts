import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, NavigationEnd, Router } from '@angular/router';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { filter, map } from 'rxjs';
import { PageHeaderComponent } from './page-header.component';

export interface Tab {
  /** The child route below the shell's own. */
  path: string;
  label: string;
}

/** The head of several pages that are tabs of one, over the outlet that shows them. The same shell may have several addresses. */
@Component({
  selector: 'app-tab-shell',
  imports: [IonLabel, IonRouterOutlet, IonSegment, IonSegmentButton, PageHeaderComponent],
  styles: `
    :host {
      display: contents;
    }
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
    <app-page-header [heading]="heading()" [back]="back()">
      @if (tabs().length) {
        <ion-segment [swipeGesture]="false" [value]="shown()" (ionChange)="open($any($event.detail.value))">
          @for (tab of tabs(); track tab.path) {
            <ion-segment-button [value]="tab.path">
              <ion-label>{{ tab.label }}</ion-label>
            </ion-segment-button>
          }
        </ion-segment>
      }
    </app-page-header>
    <div><ion-router-outlet [animated]="false" /></div>
  `,
})
export class TabShellComponent {
  private readonly router = inject(Router);
  private readonly base = inject(ActivatedRoute)
    .snapshot.pathFromRoot.flatMap(({ url }) => url)
    .map(({ path }) => `/${path}`)
    .join('');
  readonly heading = input.required<string>();
  readonly back = input.required<string>();
  readonly tabs = input.required<readonly Tab[]>();

  /** The child last shown: pages opened over the shell leave its tab chosen. */
  private readonly child = toSignal(
    this.router.events.pipe(
      filter((event) => event instanceof NavigationEnd),
      map(({ urlAfterRedirects }) => urlAfterRedirects),
      filter((url) => url.startsWith(`${this.base}/`)),
      map((url) => url.slice(this.base.length + 1).split(/[/?]/)[0]),
    ),
  );
  protected readonly shown = computed(() => {
    const paths = this.tabs().map(({ path }) => path);
    return paths.find((path) => path === this.child());
  });

  protected open(path: string): void {
    void this.router.navigateByUrl(`${this.base}/${path}`);
  }
}

import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, NavigationEnd, Router } from '@angular/router';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { filter, map } from 'rxjs';
import { PageHeaderComponent } from './page-header.component';
import { SegmentsComponent, type Tab } from './segments.component';

/**
 * The head of several pages that are tabs of one, over the outlet that shows them: each tab is named after its route below
 * the shell's own. The same shell may have several addresses.
 */
@Component({
  selector: 'app-tab-shell',
  imports: [IonRouterOutlet, PageHeaderComponent, SegmentsComponent],
  styles: `
    :host {
      display: contents;
    }
    div {
      position: relative;
      flex: 1;
      contain: layout size style;
    }
  `,
  template: `
    <app-page-header [heading]="heading()" [screenName]="tab()?.label" [back]="back()">
      @if (tabs().length) {
        <app-segments [tabs]="tabs()" [places]="places()" [value]="tab()?.name" (valueChange)="open($event)" />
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
  /** Where a tab may come late: how many there can be. */
  readonly places = input(0);

  /** The child last shown: pages opened over the shell leave its tab chosen. */
  private readonly child = toSignal(
    this.router.events.pipe(
      filter((event) => event instanceof NavigationEnd),
      map(({ urlAfterRedirects }) => urlAfterRedirects),
      filter((url) => url.startsWith(`${this.base}/`)),
      map((url) => url.slice(this.base.length + 1).split(/[/?]/)[0]),
    ),
  );
  protected readonly tab = computed(() => this.tabs().find(({ name }) => name === this.child()));

  protected open(name: string): void {
    void this.router.navigateByUrl(`${this.base}/${name}`);
  }
}

import { booleanAttribute, Component, computed, input, linkedSignal, output } from '@angular/core';
import { onEnter } from '../../services/core/page/page-life';
import { ChipsComponent } from './chips.component';
import type { Chip } from './filter-state';
import { ListFrameComponent } from './list-frame.component';
import type { PagedList } from './paged-list';
import { SearchBoxComponent } from './search-box.component';

/**
 * Rows that the backend searches, in one panel with their search. Between the tags go the rows, buttons beside the search,
 * paragraphs below it, and for the side column a header and the page's trays.
 */
@Component({
  selector: 'app-search-list',
  imports: [ChipsComponent, ListFrameComponent, SearchBoxComponent],
  host: { class: 'page two' },
  styles: `
    :host {
      display: block;
    }
  `,
  template: `
    <div class="side">
      <ng-content select="header" />
      <ng-content select="app-tray" />
    </div>
    <section class="panel main">
      @if (searchable()) {
        <app-search-box
          [label]="label()"
          [tooShort]="tooShort()"
          [least]="4"
          [hintFor]="hintFor()"
          [capitals]="capitals()"
          [text]="term()"
          (textChange)="type($event)"
          (searched)="search($event)"
        >
          <ng-content select="ion-buttons" />
        </app-search-box>
        <ng-content select="p" />
        <app-chips [chips]="shownChips()" />
      }
      <app-list-frame [empty]="chips().length ? 'No record found' : empty()" [failed]="failed()" [list]="list()">
        <ng-content />
      </app-list-frame>
    </section>
  `,
})
export class SearchListComponent<T> {
  readonly list = input.required<PagedList<T>>();
  readonly label = input.required<string>();
  readonly chips = input.required<Chip[]>();
  /** The text that is searched for. */
  readonly text = input.required<string>();
  readonly tooShort = input.required<string>();
  readonly empty = input.required<string>();
  readonly failed = input.required<string>();
  readonly hintFor = input<number>();
  readonly capitals = input(false, { transform: booleanAttribute });
  /** The search goes when there is nothing to search. */
  readonly hides = input(false, { transform: booleanAttribute });
  /** Another text, or none. */
  readonly searched = output<string>();
  readonly typed = output();
  /** The way out of a search that found nothing. */
  readonly reload = output();

  protected readonly term = linkedSignal(() => this.text());
  private readonly none = computed(() => this.list().rows()?.length === 0);
  protected readonly searchable = computed(() => !this.hides() || !this.none() || this.chips().length > 0);
  protected readonly shownChips = computed(() =>
    this.chips().length && this.none()
      ? [...this.chips(), { text: 'No record found', clear: () => this.reload.emit() }]
      : this.chips(),
  );

  constructor() {
    onEnter((from) => from && this.term.set(this.text())); // what was typed before and not searched for is no longer meant
  }

  protected type(text: string): void {
    this.term.set(text);
    this.typed.emit();
  }

  protected search(text: string): void {
    if (text || this.text()) this.searched.emit(text);
  }
}

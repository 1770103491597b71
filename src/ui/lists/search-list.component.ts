import { booleanAttribute, Component, computed, input, linkedSignal, output } from '@angular/core';
import { onEnter } from '../../services/core/page/page-life';
import { ChipsComponent } from './chips.component';
import type { Chip } from './filter-state';
import { ListFrameComponent } from './list-frame.component';
import type { PagedList } from './paged-list';
import { SearchBoxComponent } from './search-box.component';

/**
 * Cards that the backend searches: what narrows them stands above, beside them in a wide window. Between the tags go the
 * cards, buttons beside the search, the page's trays, and paragraphs for what else stands with the search.
 */
@Component({
  selector: 'app-search-list',
  imports: [ChipsComponent, ListFrameComponent, SearchBoxComponent],
  host: { class: 'page two' },
  styleUrl: './search-list.component.scss',
  template: `
    <div class="side">
      @if (searchable()) {
        <section class="panel">
          <ng-content select="a" />
          <div class="find">
            <app-search-box
              [label]="label()"
              [tooShort]="tooShort()"
              [least]="4"
              [hintFor]="hintFor()"
              [asTyped]="asTyped()"
              [capitals]="capitals()"
              [text]="term()"
              (textChange)="type($event)"
              (searched)="search($event)"
            >
              <ng-content select="ion-buttons" />
            </app-search-box>
          </div>
          <ng-content select="p" />
          <app-chips [chips]="shownChips()" />
        </section>
      }
      <ng-content select="app-tray" />
    </div>
    <div class="main">
      <app-list-frame [empty]="chips().length ? 'No record found' : empty()" [failed]="failed()" [list]="list()">
        <ng-content />
      </app-list-frame>
    </div>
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
  readonly asTyped = input(false, { transform: booleanAttribute });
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

import { booleanAttribute, Component, input, model, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { downloadOutline, optionsOutline } from 'ionicons/icons';
import { ChipsComponent } from './chips.component';
import type { Chip } from './filter-state';
import { SearchBoxComponent } from './search-box.component';

/** What stands above the rows of a list: its name, its filter and its export, and a search where the list has one. */
@Component({
  selector: 'app-list-tools',
  imports: [ChipsComponent, IonIcon, SearchBoxComponent],
  host: { '[class.scrolled]': 'scrolled()' },
  styles: `
    /* The search stays in reach as far as its parent goes: that is the list's panel. */
    :host {
      display: contents;
    }
    header {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: end;
      gap: 4px;
      margin: -8px -12px 8px 0;
    }
    h2 {
      flex: 1 1 min-content;
    }
    :host(.scrolled) .filter {
      visibility: hidden;
    }
  `,
  template: `
    <header>
      <h2>{{ heading() }}</h2>
      @if (exportable()) {
        <button type="button" class="icon-button" aria-label="Download" (click)="download.emit()">
          <ion-icon name="download-outline" aria-hidden="true" />
        </button>
      }
      <button type="button" class="icon-button filter" aria-label="Filter" (click)="filter.emit()">
        <ion-icon name="options-outline" aria-hidden="true" />
      </button>
    </header>
    @if (searched()) {
      <app-search-box live [(text)]="text" />
    }
    <app-chips [chips]="chips()" />
  `,
})
export class ListToolsComponent {
  readonly heading = input.required<string>();
  readonly chips = input.required<Chip[]>();
  readonly exportable = input(false, { transform: booleanAttribute });
  readonly searched = input(false, { transform: booleanAttribute });
  /** The page's header holds the filter meanwhile. */
  readonly scrolled = input(false);
  /** What is searched for. */
  readonly text = model('');
  readonly download = output();
  readonly filter = output();

  constructor() {
    addIcons({ downloadOutline, optionsOutline });
  }
}

import { booleanAttribute, Component, input, model, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { downloadOutline, optionsOutline } from 'ionicons/icons';
import { ChipsComponent } from './chips.component';
import type { Chip } from './filter-state';
import { SearchBoxComponent } from './search-box.component';

/** What stands beside a list of cards: its name, its filter and its export, and a search where the list has one. */
@Component({
  selector: 'app-list-tools',
  imports: [ChipsComponent, IonIcon, SearchBoxComponent],
  host: { class: 'panel', '[class.scrolled]': 'scrolled()' },
  styles: `
    :host {
      display: block;
    }
    header {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: end;
      gap: 4px;
      margin: -6px -12px -6px 0;
    }
    h2 {
      flex: 1 1 min-content;
    }
    button {
      display: grid;
      place-items: center;
      width: 48px;
      height: 48px;
      border: 0;
      background: none;
      color: var(--ink);
      font-size: 24px;
    }
    /* In a wide window the tools never leave the sight. */
    @media (width < 70.5em) {
      :host(.scrolled) .filter {
        visibility: hidden;
      }
    }
    app-search-box {
      margin-top: 10px;
    }
    app-chips {
      padding: 12px 0 0;
    }
  `,
  template: `
    <header>
      <h2>{{ heading() }}</h2>
      @if (exportable()) {
        <button type="button" aria-label="Download" (click)="download.emit()">
          <ion-icon name="download-outline" aria-hidden="true" />
        </button>
      }
      <button type="button" class="filter" aria-label="Filter" (click)="filter.emit()">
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

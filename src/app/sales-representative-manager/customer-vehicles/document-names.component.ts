/*
 * Lists the five kinds of vehicle document, each with the name it is given or the text for a
 * missing one. Names carry no kind of their own: their position alone ties them to a label, so
 * every caller must supply them in the order of LABELS.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { attachOutline } from 'ionicons/icons';

/** As they are called here, in the order in which they are offered. */
const LABELS = ['Registration book', 'Additional Document', 'Front Picture', 'Back Picture', 'FasTag Document'];

/** Which documents of a vehicle are kept. */
@Component({
  selector: 'app-document-names',
  imports: [IonIcon],
  styles: `
    ul {
      margin: 0;
      padding: 0;
      list-style: none;
    }
    li {
      display: flex;
      align-items: center;
      gap: 12px;
      min-height: var(--tap);
      padding: 8px 0;
    }
    li + li {
      border-top: 1px solid var(--line);
    }
    ion-icon {
      flex: none;
      font-size: 24px;
    }
    span {
      min-width: 0;
      font: var(--t-note);
      color: var(--ink-soft);
      overflow-wrap: anywhere;
    }
    strong {
      display: block;
      font: var(--t-strong);
      color: var(--ink);
    }
  `,
  template: `
    <ul>
      @for (document of documents(); track document.label) {
        <li>
          <ion-icon name="attach-outline" aria-hidden="true" />
          <span>
            {{ document.label }} <strong>{{ document.name || none() }}</strong>
          </span>
        </li>
      }
    </ul>
  `,
})
export class DocumentNamesComponent {
  /** In the order of the documents. */
  readonly names = input.required<readonly (string | null | undefined)[]>();
  /** Stands where there is no document. */
  readonly none = input('');
  /**
   * LABELS sets the number of rows. With names of ['a.pdf', null], the first row shows a.pdf, and
   * the other four, one null and three undefined, show none(). An empty name counts as missing
   * too.
   */
  protected readonly documents = computed(() => LABELS.map((label, at) => ({ label, name: this.names()[at] })));

  constructor() {
    addIcons({ attachOutline });
  }
}

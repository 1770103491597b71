import { booleanAttribute, Component, DestroyRef, inject, input, model, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { finalize, type Observable, type Subscription } from 'rxjs';
import { failureText } from '../../services/core/request/answer';
import { KeepDirective } from '../../ui/forms/keep.directive';
import { ProblemDirective } from '../../ui/forms/problem.directive';

export interface Suggestion<T> {
  value: T;
  text: string;
  faded?: boolean;
  /** Cannot be taken: the list stays, for another choice. */
  refused?: boolean;
}

/** A field that is filled by picking one of the answers to what is typed. */
@Component({
  selector: 'app-suggest-field',
  imports: [IonIcon, IonInput, IonSpinner, KeepDirective, ProblemDirective],
  styleUrl: './suggest-field.component.scss',
  template: `
    <ion-input
      labelPlacement="stacked"
      autocomplete="off"
      [autocapitalize]="capitals() ? 'characters' : 'off'"
      [label]="label()"
      [placeholder]="placeholder()"
      [disabled]="disabled()"
      [value]="text()"
      [appKeep]="keep()"
      [appProblem]="short() ? tooShort() : problem() || failure()"
      (ionInput)="search($event.detail.value ?? '')"
    >
      @if (searching()) {
        <ion-spinner slot="end" aria-label="Searching" />
      }
    </ion-input>
    @if (found(); as rows) {
      <ul [attr.aria-label]="label()">
        @for (row of rows; track $index) {
          <li>
            <button type="button" [class.faded]="row.faded" (click)="pick(row)">
              <ion-icon [name]="icon()" aria-hidden="true" />
              {{ row.text }}
            </button>
          </li>
        } @empty {
          @if (none() && !searching()) {
            <li class="none" role="status">{{ none() }}</li>
          }
        }
      </ul>
    }
  `,
})
export class SuggestFieldComponent<T> {
  readonly label = input.required<string>();
  readonly placeholder = input('');
  readonly icon = input('location-outline');
  readonly disabled = input(false, { transform: booleanAttribute });
  /** Vehicle numbers: a phone's keyboard begins with capitals, as on the plate. */
  readonly capitals = input(false, { transform: booleanAttribute });
  readonly keep = input((text: string) => text);
  readonly find = input.required<(text: string) => Observable<Suggestion<T>[]>>();
  /** So many characters are needed for a search. */
  readonly least = input(1);
  readonly tooShort = input('');
  /** What is said when nothing was found. */
  readonly none = input('');
  readonly problem = input<string>();
  readonly text = model('');
  /** Nothing while the text is typed: only a pick counts. */
  readonly picked = output<T | undefined>();

  protected readonly short = signal(false);
  protected readonly failure = signal('');
  protected readonly found = signal<Suggestion<T>[] | undefined>(undefined);
  protected readonly searching = signal(false);
  private asked?: Subscription;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.asked?.unsubscribe());
  }

  protected search(text: string): void {
    if (text === this.text()) return; // a sign was typed that does not belong there
    this.text.set(text);
    this.picked.emit(undefined);
    this.asked?.unsubscribe(); // a late answer to an older text must not replace a newer one
    this.failure.set('');
    const enough = text.trim().length >= this.least();
    this.short.set(!enough && !!this.tooShort());
    this.searching.set(enough);
    if (!enough) return this.found.set(undefined);
    this.asked = this.find()(text)
      .pipe(finalize(() => this.searching.set(false)))
      .subscribe({
        next: (rows) => this.found.set(rows),
        error: (error) => {
          this.found.set(undefined);
          this.failure.set(failureText(error));
        },
      });
  }

  protected pick({ text, value, refused }: Suggestion<T>): void {
    if (!refused) {
      this.asked?.unsubscribe(); // or the list would open again
      this.found.set(undefined);
      this.text.set(text);
    }
    this.picked.emit(value);
  }
}

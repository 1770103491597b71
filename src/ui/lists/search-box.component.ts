import { booleanAttribute, Component, ElementRef, inject, input, linkedSignal, model, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { close, search } from 'ionicons/icons';
import { onlySpecialCharacters } from '../../services/core/text/validators';

/**
 * Searches on its button or Enter, or at each letter where the list is on the device. An emptied box asks for everything
 * again. Other icons stand between the tags.
 */
@Component({
  selector: 'app-search-box',
  imports: [IonIcon],
  styleUrl: './search-box.component.scss',
  template: `
    <form role="search" (submit)="search($event)">
      <div class="box">
        @if (live()) {
          <ion-icon name="search" aria-hidden="true" />
        }
        <label [attr.data-hint]="label()">
          <input
            #box
            type="search"
            enterkeyhint="search"
            autocomplete="off"
            [attr.aria-label]="label()"
            [attr.aria-describedby]="short() ? id : null"
            [attr.autocapitalize]="capitals() ? 'characters' : null"
            [placeholder]="label()"
            [value]="text()"
            (input)="type(box.value)"
          />
        </label>
        @if (!live()) {
          <button aria-label="Search"><ion-icon name="search" aria-hidden="true" /></button>
        } @else if (text()) {
          <button class="clear" type="button" aria-label="Clear search" (click)="type('')">
            <ion-icon name="close" aria-hidden="true" />
          </button>
        }
      </div>
      <ng-content />
    </form>
    @if (short()) {
      <p class="error-text" role="alert" [id]="id">{{ tooShort() }}</p>
    } @else if (hinted() && onlySpecialCharacters(text())) {
      <p class="error-text" role="alert">Special characters like &#64; $ % &lt;&gt; “ ‘ = + & \\ ? / are not allowed</p>
    }
  `,
})
export class SearchBoxComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly label = input('Search');
  readonly text = model('');
  /** Narrows as the user types. */
  readonly live = input(false, { transform: booleanAttribute });
  /** Says so when there are only signs that no name has. */
  readonly hinted = input(false, { transform: booleanAttribute });
  /** So many characters are needed. */
  readonly least = input(1);
  readonly tooShort = input('Enter minimum 4 characters');
  /** A text that is too short is dropped, and the hint goes after so many milliseconds. Without it both stay. */
  readonly hintFor = input<number>();
  /** Vehicle numbers: a phone's keyboard begins with capitals, as on the plate. */
  readonly capitals = input(false, { transform: booleanAttribute });
  readonly searched = output<string>();
  /** Until the text is another one. */
  protected readonly short = linkedSignal({ source: this.text, computation: () => false });
  protected readonly onlySpecialCharacters = onlySpecialCharacters;
  protected readonly id = `search-${++count}`;

  constructor() {
    addIcons({ close, search });
  }

  protected type(text: string): void {
    const emptied = this.text() && !text;
    this.text.set(text);
    if (this.live()) this.toFirstMatch();
    if (emptied) this.searched.emit('');
  }

  protected search(event: Event): void {
    event.preventDefault();
    if (this.live()) return;
    const text = this.text(); // to the letter: the backend decides what matches
    if (text.length >= this.least()) return this.searched.emit(text);
    if (this.hintFor() !== undefined) {
      this.text.set('');
      this.searched.emit('');
      setTimeout(() => this.short.set(false), this.hintFor());
    }
    this.short.set(true);
  }

  /** The box is in reach from deep inside a list, but what it finds begins at the top. */
  private toFirstMatch(): void {
    this.host.style.position = 'static'; // where it stands by itself
    this.host.scrollIntoView({ block: 'nearest' });
    this.host.style.position = '';
  }
}

let count = 0;

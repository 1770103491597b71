import { booleanAttribute, Component, input, model, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { search } from 'ionicons/icons';

/** Searches on its button or Enter. An emptied box asks for everything again. Other icons stand between the tags. */
@Component({
  selector: 'app-search-box',
  imports: [IonIcon],
  styleUrl: './search-box.component.scss',
  template: `
    <form role="search" (submit)="search($event)">
      <div class="box">
        <input
          #box
          type="text"
          enterkeyhint="search"
          autocomplete="off"
          [attr.aria-label]="label()"
          [attr.aria-describedby]="short() ? id : null"
          [placeholder]="label()"
          [value]="text()"
          (input)="type(box.value)"
        />
        <button aria-label="Search"><ion-icon name="search" aria-hidden="true" /></button>
      </div>
      <ng-content />
    </form>
    @if (short()) {
      <p class="error-text" role="alert" [id]="id">{{ tooShort() }}</p>
    }
  `,
})
export class SearchBoxComponent {
  readonly label = input.required<string>();
  readonly text = model('');
  /** So many characters are needed. */
  readonly least = input(1);
  readonly tooShort = input('Enter minimum 4 characters');
  /** A text that is too short is dropped, and the hint goes after so many milliseconds. Without it both stay. */
  readonly hintFor = input<number>();
  /** Blanks at either end count and are searched for. */
  readonly asTyped = input(false, { transform: booleanAttribute });
  readonly searched = output<string>();
  protected readonly short = signal(false);
  protected readonly id = `search-${++count}`;

  constructor() {
    addIcons({ search });
  }

  protected type(text: string): void {
    this.short.set(false);
    const emptied = this.text() && !text;
    this.text.set(text);
    if (emptied) this.searched.emit('');
  }

  protected search(event: Event): void {
    event.preventDefault();
    const text = this.asTyped() ? this.text() : this.text().trim();
    this.short.set(text.length < this.least());
    if (!this.short()) return this.searched.emit(text);
    if (this.hintFor() === undefined) return;
    this.text.set('');
    this.searched.emit('');
    setTimeout(() => this.short.set(false), this.hintFor());
  }
}

let count = 0;

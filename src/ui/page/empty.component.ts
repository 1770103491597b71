import { booleanAttribute, Component, input } from '@angular/core';
import { PictureComponent } from '../documents/picture.component';

/** Nothing there. Whatever could fill the place (a button, a link) goes between the tags. */
@Component({
  selector: 'app-empty',
  imports: [PictureComponent],
  host: { '[class.alone]': 'alone()' },
  styleUrl: './states.scss',
  template: `
    <app-picture [kind]="picture()" />
    <h2>{{ text() }}</h2>
    <ng-content />
  `,
})
export class EmptyComponent {
  readonly text = input.required<string>();
  /** Nothing else stands on the screen. */
  readonly alone = input(false, { transform: booleanAttribute });
  /** Where nothing is good news: "success". */
  readonly picture = input<'empty' | 'success'>('empty');
}

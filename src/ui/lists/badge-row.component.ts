import { booleanAttribute, Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { GetInitialsPipe } from '../../pipes/get-initials.pipe';

/**
 * Somebody or something in a list: an icon or the initials, the name, and a line below it. A button where it is tapped,
 * a label round a tick box; what stands at its end goes between the tags.
 */
@Component({
  selector: '[appBadgeRow]',
  imports: [GetInitialsPipe, IonIcon],
  host: { '[class.strong]': 'strong()' },
  styleUrl: './badge-row.component.scss',
  template: `
    <span class="badge" aria-hidden="true">
      @if (icon(); as name) {
        <ion-icon [name]="name" />
      } @else {
        {{ name() | getInitials }}
      }
    </span>
    <span class="text">
      <strong [class.plate]="plate()">{{ name() }}</strong>
      <span>{{ note() }}</span>
    </span>
    <ng-content />
  `,
})
export class BadgeRowComponent {
  readonly name = input<string | null>();
  readonly note = input<string | null>();
  /** In place of the initials. */
  readonly icon = input<string>();
  /** The name is a vehicle's number. */
  readonly plate = input(false, { transform: booleanAttribute });
  /** Sets apart those with more to say. */
  readonly strong = input(false, { transform: booleanAttribute });
}

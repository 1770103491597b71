import { booleanAttribute, Component, computed, input } from '@angular/core';
import { GetInitialsPipe } from '../../pipes/get-initials.pipe';

/** The picture that a user chose, or the initials of the first and the last name. */
@Component({
  selector: 'app-avatar',
  host: { 'aria-hidden': 'true' },
  styles: `
    :host {
      display: grid;
      flex: none;
      place-items: center;
      width: 48px;
      height: 48px;
      border-radius: 50%;
      overflow: hidden;
      background: var(--ink);
      color: #fff;
      font: var(--t-strong);
      font-size: min(1.0625rem, 20px); /* two letters have room */
    }
    img {
      width: 100%;
    }
  `,
  template: `
    @if (picture(); as source) {
      <img [src]="source" alt="" />
    } @else {
      {{ initials() }}
    }
  `,
})
export class AvatarComponent {
  readonly name = input<string>();
  readonly picture = input<string>();
  /** The initials that lists show of it: those of its first two words. */
  readonly listed = input(false, { transform: booleanAttribute });
  protected readonly initials = computed(() => {
    if (this.listed()) return new GetInitialsPipe().transform(this.name());
    const words = this.name()?.trim().split(/\s+/) ?? [];
    return [words[0], words.at(-1)].map((word) => word?.charAt(0).toUpperCase()).join('');
  });
}

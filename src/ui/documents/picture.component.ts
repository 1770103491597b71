/*
 * Draws one of four states as a decorative SVG that screen readers skip. The road is common to
 * all; `kind` picks an entry of `bars` that supplies the barrier's colour, arm, stripes and sign,
 * and a kind without an entry gets the blank board instead.
 */
import { Component, input } from '@angular/core';

/** A toll barrier tells how something went: open, closed, half raised; an empty road where there is nothing. */
@Component({
  selector: 'app-picture',
  host: { 'aria-hidden': 'true' },
  styles: `
    :host {
      display: block;
      width: 200px;
      margin-inline: auto;
    }
    svg {
      display: block;
    }
  `,
  template: `
    <svg
      viewBox="0 0 240 176"
      fill="none"
      stroke="var(--ink)"
      stroke-width="4"
      stroke-linecap="round"
      stroke-linejoin="round"
    >
      <path stroke="var(--line)" d="M12 64h216" />
      <path d="M36 164 92 64M176 164 128 64" />
      <path stroke="var(--edge)" d="M110 76v8M109 98v12M108 126v16M107 158v6" />
      @if (bars[kind()]; as bar) {
        <path stroke-width="14" [attr.d]="bar.arm" />
        <path stroke="var(--paper)" stroke-width="7" [attr.d]="bar.arm" />
        <path [attr.stroke]="bar.hue" stroke-width="7" stroke-linecap="butt" [attr.d]="bar.stripes" />
        <path fill="var(--paper)" d="M190 104h28v60h-28z" />
        <circle cx="204" cy="84" r="18" [attr.fill]="bar.hue" />
        <path [attr.d]="bar.sign" />
      } @else {
        <path d="M204 164v-62" />
        <path fill="var(--paper)" d="M179 66h50v36h-50z" />
        <path stroke="var(--edge)" d="M191 84h26" />
      }
    </svg>
  `,
})
export class PictureComponent {
  readonly kind = input.required<'empty' | 'failed' | 'pending' | 'success'>();
  /**
   * Each arm starts at the pivot 190,122 and is about 128 units long; only its angle differs. The
   * stripes are worked out along that line, the first starting some 28 units from the pivot (190 -
   * 161.8 when level), so a changed angle needs new stripes too. The arm is stroked twice, 14 wide
   * and then 7 in the paper colour, which leaves an outline. Signs are centred on the circle at
   * 204,84.
   */
  protected readonly bars = {
    empty: undefined,
    failed: {
      hue: 'var(--red-mark)',
      arm: 'M190 122H62',
      stripes: 'M161.8 122h-17.9M123.4 122h-17.9M85 122H69.7',
      sign: 'm197 77 14 14m0-14-14 14',
    },
    pending: {
      hue: 'var(--orange-mark)',
      arm: 'M190 122 73.1 69.9',
      stripes: 'M164.3 110.5 147.9 103.3M129.2 94.9 112.8 87.6M94.1 79.3 80.1 73.1',
      sign: 'M204 74v11l7 4',
    },
    success: {
      hue: 'var(--green-mark)',
      arm: 'M190 122 122.2 13.4',
      stripes: 'M175.1 98.1 165.6 82.9M154.7 65.6 145.2 50.4M134.4 33 126.2 20',
      sign: 'm196 85 6 5 10-12',
    },
  };
}

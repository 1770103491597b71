import { Component } from '@angular/core';

/** What the lists of tags begin with. What a page adds to it goes between the tags. */
@Component({
  selector: 'header[appRechargeIntro]',
  styles: `
    :host {
      display: grid;
      gap: 12px;
      margin-bottom: 12px;
    }
    p {
      margin: 4px 0 0;
      color: var(--ink-soft);
    }
    /* On a phone the list's first panel has no box of its own. */
    @media (width < 48em) {
      :host {
        margin: 0;
        padding: var(--gap) var(--gap) 12px;
      }
    }
  `,
  template: `
    <div>
      <h2>Auto Recharge FASTag</h2>
      <p>
        Free yourself from the hassle of manually transferring money to your FASTag wallet by enabling auto recharge.
      </p>
    </div>
    <ng-content />
  `,
})
export class RechargeIntroComponent {}

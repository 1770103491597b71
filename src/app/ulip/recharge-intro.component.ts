import { Component } from '@angular/core';

/** What the lists of tags begin with. What a page adds to it goes between the tags. */
@Component({
  selector: 'header[appRechargeIntro]',
  host: { class: 'panel', role: 'none' },
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
    p {
      margin: 4px 0 0;
      color: var(--ink-soft);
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

import { Component } from '@angular/core';

/** What auto-recharge is for. */
@Component({
  selector: 'app-auto-recharge-intro',
  styles: `
    :host {
      display: block;
    }
    p {
      margin: 4px 0 0;
    }
  `,
  template: `
    <h2>Auto-recharge Card</h2>
    <p>
      Free yourself from the hassle of manually transferring money to your employee's prepaid card by enabling
      auto-recharge.
    </p>
  `,
})
export class AutoRechargeIntroComponent {}

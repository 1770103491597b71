import { Component } from '@angular/core';

/** Mark and name, drawn from the symbol that the page itself brings for its first paint. */
@Component({
  selector: 'app-logo',
  styles: `
    :host {
      display: block;
    }
    svg {
      display: block;
      width: 209px;
      height: 40px;
    }
  `,
  template: `<svg viewBox="0 0 251 48" role="img" aria-label="Kordin-Taleso"><use href="#logo" /></svg>`,
})
export class LogoComponent {}

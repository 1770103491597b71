import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-pine-all-transaction',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt back="/tabs/home" />`,
})
export class PineAllTransactionComponent {}

import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-e-all-transaction',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt back="/home/cards" />`,
})
export class EAllTransactionPage {}

import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-transfer-money',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt back="/tabs/prepaid-cards-owner/wallet" />`,
})
export class TransferMoneyPage {}

import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-card-money-transfer',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt back="/pine-cards-owner/owner-account" />`,
})
export class CardMoneyTransferComponent {}

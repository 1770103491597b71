/*
 * Renders the shared unbuilt component, with the owner's wallet tab as its way back.
 */
import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-o-all-transaction',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt back="/tabs/prepaid-cards-owner/wallet" />`,
})
export class OAllTransactionPage {}

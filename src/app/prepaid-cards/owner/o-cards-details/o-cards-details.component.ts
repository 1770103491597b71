import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-o-cards-details',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt back="/tabs/prepaid-cards-owner/cards" />`,
})
export class OCardsDetailsComponent {}

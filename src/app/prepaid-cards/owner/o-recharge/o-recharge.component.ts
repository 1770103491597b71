import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-o-recharge',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt back="/tabs/prepaid-cards-owner/groups" />`,
})
export class ORechargeComponent {}

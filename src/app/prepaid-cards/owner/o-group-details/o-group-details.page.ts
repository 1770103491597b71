import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-o-group-details',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt back="/tabs/prepaid-cards-owner/groups" />`,
})
export class OGroupDetailsPage {}

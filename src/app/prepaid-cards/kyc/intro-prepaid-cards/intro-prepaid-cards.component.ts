import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-intro-prepaid-cards',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt back="/tabs/home" />`,
})
export class IntroPrepaidCardsComponent {}

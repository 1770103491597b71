import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-e-wallets',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt />`,
})
export class EWalletsComponent {}

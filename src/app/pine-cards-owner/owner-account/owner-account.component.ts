import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-owner-account',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt />`,
})
export class OwnerAccountComponent {}

import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-pine-advance-setting',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt back="/card-data/pine-cards-transaction" />`,
})
export class PineAdvanceSettingComponent {}

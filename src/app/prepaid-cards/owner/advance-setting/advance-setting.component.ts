import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-advance-setting',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt back="/owner-cards-details" />`,
})
export class AdvanceSettingComponent {}

import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-o-groups',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt />`,
})
export class OGroupsComponent {}

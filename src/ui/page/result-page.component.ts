import { Component, inject, input, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { PageHeaderComponent } from './page-header.component';
import { type Result, ResultComponent } from './result.component';

/** A whole page that tells how something ended. Its arrow and its button lead the same way on. */
@Component({
  selector: 'app-result-page',
  imports: [IonContent, PageHeaderComponent, ResultComponent],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    @if (heading(); as heading) {
      <app-page-header [heading]="heading" [back]="leave" />
    }
    <ion-content>
      <app-result
        [level]="heading() ? 2 : 1"
        [result]="result()"
        [open]="open()"
        (again)="again.emit()"
        [button]="button()"
        (leave)="leave()"
      />
    </ion-content>
  `,
})
export class ResultPageComponent {
  private readonly nav = inject(NavController);
  /** Without it there is no header, and only the button leads on. */
  readonly heading = input<string>();
  readonly result = input.required<Result>();
  /** The outcome is not known: asking again may tell. */
  readonly open = input(false);
  readonly again = output();
  readonly button = input<string>();
  readonly back = input.required<string | (() => unknown)>();

  protected readonly leave = (): unknown => {
    const back = this.back();
    return typeof back === 'string' ? this.nav.navigateBack(back) : back();
  };
}

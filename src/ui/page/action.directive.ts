import { Directive, input, signal } from '@angular/core';

/** A button whose work runs once, however often it is pressed: nobody pays twice. */
@Directive({
  selector: '[appAction]',
  host: { '(click)': 'run()', '[attr.aria-busy]': 'busy()' },
})
export class ActionDirective {
  readonly appAction = input.required<() => Promise<unknown>>();
  protected readonly busy = signal(false);

  protected async run(): Promise<void> {
    if (this.busy()) return;
    this.busy.set(true);
    try {
      await this.appAction()();
    } finally {
      this.busy.set(false);
    }
  }
}

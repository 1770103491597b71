import { Component, ElementRef, inject, input, linkedSignal, viewChild } from '@angular/core';
import { CommonService } from '../../services/common.service';
import type { UploadFileRules } from '../../services/core/files/upload-rules';
import { drawn } from '../../services/core/page/drawn';
import { sameSession } from '../../services/core/session/session-store';
import { DocumentSlotComponent } from './document-slot.component';

/**
 * A document that goes up as soon as it is chosen. One that does not arrive leaves the earlier one in place. What else can
 * be done with it stands between the tags, as small clear buttons.
 */
@Component({
  selector: 'app-upload-slot',
  imports: [DocumentSlotComponent],
  host: { role: 'group', '[attr.aria-label]': 'label()' },
  styles: `
    :host {
      display: block;
    }
    div {
      display: flex;
      justify-content: flex-end;
      gap: 16px;
    }
  `,
  template: `
    <app-document-slot
      [label]="label()"
      [rules]="rules()"
      [blocked]="blocked()"
      [kept]="name()"
      [empty]="empty()"
      [(problem)]="problem"
      (fileChange)="take($event)"
    />
    <div><ng-content /></div>
  `,
})
export class UploadSlotComponent {
  private readonly commonService = inject(CommonService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly slot = viewChild.required(DocumentSlotComponent);
  readonly label = input.required<string>();
  readonly rules = input<Partial<UploadFileRules>>({});
  /** Why no document can be chosen yet. */
  readonly blocked = input('');
  /** Of the document that the backend has; empty without one. */
  readonly name = input('');
  readonly empty = input('Select document');
  /** What it is, and whose, where that changes: what was wrong with one document is not said of another. */
  readonly kind = input('');
  /** Sends the file and tells what went wrong, if anything did. */
  readonly send = input.required<(file: File) => Promise<string | undefined>>();
  protected readonly problem = linkedSignal({ source: () => this.name() + this.kind(), computation: () => '' });

  protected async take(file?: File): Promise<void> {
    if (!file) return;
    this.slot().file.set(undefined);
    const current = sameSession();
    const kind = this.kind();
    const problem = (await this.send()(file)) ?? '';
    const same = kind === this.kind();
    if (same) this.problem.set(problem);
    await drawn();
    const seen = same && this.host.getClientRects().length > 0; // its tray may be closed by now, its step or page left
    if (problem && !seen && current()) await this.commonService.errorToast(problem);
  }
}

import { Component, computed, inject, input } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { originOf } from '../../services/core/request/backend-origin';

/** A page of the issuer inside ours. It may copy what it shows, but neither leave its frame nor open dialogs. */
@Component({
  selector: 'app-issuer-frame',
  styles: `
    :host {
      display: block;
      width: 100%;
      max-width: var(--frame);
      margin-inline: auto;
    }
    iframe {
      display: block;
      width: 100%;
      height: 225px;
      border: 0;
    }
  `,
  template: `
    <iframe
      title="Card details"
      allow="clipboard-write"
      sandbox="allow-scripts allow-same-origin allow-forms"
      referrerpolicy="no-referrer"
      [src]="source()"
      (load)="greet($event.target)"
    ></iframe>
  `,
})
export class IssuerFrameComponent {
  private readonly sanitizer = inject(DomSanitizer);
  /** One that was found safe. */
  readonly address = input.required<string>();
  protected readonly source = computed(() => this.sanitizer.bypassSecurityTrustResourceUrl(this.address()));

  /** The issuer's page waits for a word of the page around it. */
  protected greet(target: EventTarget | null): void {
    const frame = target as HTMLIFrameElement;
    const origin = originOf(frame.src); // a frame is there before its page
    if (origin) frame.contentWindow?.postMessage(undefined, origin);
  }
}

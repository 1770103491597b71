import { Directive, ElementRef, inject, type OnInit } from '@angular/core';

/** For pages that hold nothing but text: the keyboard can scroll them. */
@Directive({ selector: 'ion-content[appReadable]' })
export class ReadableDirective implements OnInit {
  private readonly content = inject<ElementRef<HTMLIonContentElement>>(ElementRef).nativeElement;

  async ngOnInit(): Promise<void> {
    await customElements.whenDefined('ion-content');
    const scroller = await this.content.getScrollElement();
    scroller.tabIndex = 0;
  }
}

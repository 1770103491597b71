/*
 * Lays slides into a scrolling pager and marks the dot of the one in view. The scroll position
 * leads: a dot only scrolls the pager, the scrolling calls `follow`, and that sets `shown`, from
 * which the dots take their mark.
 */
import { Component, type ElementRef, input, model, viewChild } from '@angular/core';

/**
 * Both loops track slides by `picture`, so each picture should come once in a list.
 */
export interface Slide {
  /** Name of a picture below `assets/img/intro`. */
  picture: string;
  heading: string;
  text?: string;
}

/** Pictures with their words, to be swiped through, and a dot for each. */
@Component({
  selector: 'app-slides',
  styleUrl: './slides.component.scss',
  template: `
    <div #pager class="pager" tabindex="0" role="group" aria-label="Introduction" (scroll)="follow(pager)">
      @for (slide of slides(); track slide.picture; let first = $first) {
        <section>
          <div class="picture">
            <img
              [src]="'assets/img/intro/' + slide.picture + '.svg'"
              [loading]="first ? 'eager' : 'lazy'"
              width="320"
              height="240"
              alt=""
            />
          </div>
          <h1 [attr.aria-level]="first ? level() : 2">{{ slide.heading }}</h1>
          @if (slide.text) {
            <p>{{ slide.text }}</p>
          }
        </section>
      }
    </div>
    <div class="dots">
      @for (slide of slides(); track slide.picture) {
        <button
          type="button"
          [attr.aria-label]="slide.heading"
          [attr.aria-current]="shown() === $index"
          (click)="show($index)"
        ></button>
      }
    </div>
  `,
})
export class SlidesComponent {
  private readonly pager = viewChild.required<ElementRef<HTMLElement>>('pager');
  readonly slides = input.required<readonly Slide[]>();
  /** Of the first heading: 2 below a page's own. */
  readonly level = input<1 | 2>(1);
  /** The place of the slide that is shown. */
  readonly shown = model(0);

  /**
   * Counts in widths of the pager, so a slide has to be as wide as that. At a width of 360, a
   * `scrollLeft` of 170 rounds to slide 0 and 190 to slide 1.
   */
  protected follow({ scrollLeft, clientWidth }: HTMLElement): void {
    this.shown.set(Math.round(scrollLeft / clientWidth));
  }

  /**
   * Does not set `shown` itself, as the scroll events do. Slide 2 at a width of 360 scrolls to
   * 720.
   */
  protected show(slide: number): void {
    const pager = this.pager().nativeElement;
    pager.scrollTo({ left: slide * pager.clientWidth, behavior: 'smooth' });
  }
}

import {
  afterRenderEffect,
  Component,
  effect,
  type ElementRef,
  input,
  untracked,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import type { Answer } from '../../services/core/request/answer';
import { fetched } from '../../services/core/request/fetched';
import { FailedComponent } from './failed.component';
import { PageHeaderComponent } from './page-header.component';
import { ReadableDirective } from './readable.directive';

/** A page of text with mark-up. Wherever the text comes from, scripts in it never run. */
@Component({
  selector: 'app-article-page',
  imports: [FailedComponent, IonContent, PageHeaderComponent, ReadableDirective],
  templateUrl: './article-page.component.html',
  styleUrl: './article-page.component.scss',
  encapsulation: ViewEncapsulation.None, // the styles are to reach the text's own tags
})
export class ArticlePageComponent {
  readonly heading = input.required<string>();
  readonly back = input.required<string | (() => unknown)>();
  /** Gives the mark-up as `message`. */
  readonly load = input.required<() => Promise<Answer<{ message?: string }>>>();

  protected readonly text = fetched(() => this.load()());
  private readonly article = viewChild<ElementRef<HTMLElement>>('article');

  constructor() {
    effect(() => {
      this.load();
      this.text.clear();
      void untracked(() => this.text.load());
    });
    afterRenderEffect(() => {
      this.text.value();
      // Writers choose headings by their size; here all look alike and come next to the page's own.
      for (const heading of this.article()?.nativeElement.querySelectorAll('h1, h2, h3, h4, h5, h6') ?? [])
        heading.ariaLevel = '2';
    });
  }
}

/*
 * Shows one backend text as an article page, chosen by the template name that the parent sets. The
 * back button of the page and that of the device share one handler, which leads to the profile.
 */
import { Component, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../services/common.service';
import { onHardwareBack } from '../../services/core/page/page-life';
import { type ContentPage, ProfileService } from '../../services/profile.service';
import { ArticlePageComponent } from '../../ui/page/article-page.component';

/** A text that the backend keeps. */
@Component({
  selector: 'app-content',
  imports: [ArticlePageComponent],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `<app-article-page [heading]="heading()" [back]="back" [load]="content" />`,
})
export class ContentComponent {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly profileService = inject(ProfileService);
  readonly heading = input.required<string>();
  readonly templateName = input.required<ContentPage>();

  constructor() {
    // `back` is declared further down but already set, as fields are initialised before the
    // constructor body runs.
    onHardwareBack(this.back);
  }

  /**
   * Stays a function because a required input cannot be read yet while the component is being
   * built.
   */
  protected readonly content = () =>
    this.commonService.request(this.profileService.contentService(this.templateName()));

  protected readonly back = (): Promise<boolean> => this.nav.navigateBack('/profile');
}

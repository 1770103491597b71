/*
 * Loads notifications page by page and shows them grouped under day headings. Each entry of the
 * page reloads the list; the rows then pass through a computed grouping that the template follows,
 * so a further page regroups by itself. Dates are handled as text, with the day before the blank
 * and the time at a fixed place after it.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircleOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { CONSTANTS } from '../../services/constants';
import { dateText } from '../../services/core/text/date-text';
import { Guarded } from '../../services/core/faults';
import { FcmService } from '../../services/fcm.service';
import { homeRoute } from '../../services/core/session/home-route';
import { onEnter } from '../../services/core/page/page-life';
import { BackToTopComponent } from '../../ui/lists/back-to-top.component';
import { ListFrameComponent } from '../../ui/lists/list-frame.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { pagedList, shortAfterFirst } from '../../ui/lists/paged-list';
import { ReadableDirective } from '../../ui/page/readable.directive';

/** The notifications, by day. */
@Component({
  selector: 'app-tab4',
  imports: [BackToTopComponent, IonContent, IonIcon, ListFrameComponent, PageHeaderComponent, ReadableDirective],
  styleUrl: './tab4.page.scss',
  template: `
    <app-page-header heading="Notifications" [back]="home" titleLeads />
    <ion-content appReadable>
      <div class="page">
        <section class="panel">
          <app-list-frame
            [list]="lists"
            empty="No notifications available."
            failed="Your notifications could not be loaded"
          >
            @for (day of tableData(); track day.date) {
              <section>
                <h2>{{ day.dateString }}</h2>
                @for (item of day.listItems; track $index) {
                  <article>
                    <ion-icon name="alert-circle-outline" aria-hidden="true" />
                    <div>
                      @for (line of getMsgBody(item.body); track $index) {
                        <p>{{ line }}</p>
                      }
                      <time>{{ item.dateTime.slice(11, 19) }}</time>
                    </div>
                  </article>
                }
              </section>
            }
          </app-list-frame>
        </section>
      </div>
      <app-back-to-top />
    </ion-content>
  `,
})
@Guarded('tab4.page')
export class Tab4Page {
  private readonly commonService = inject(CommonService);
  private readonly fcmService = inject(FcmService);
  protected readonly home = homeRoute();

  protected readonly lists = pagedList({
    ask: (page) => this.fcmService.getNotification(page),
    rows: ({ data }) => data,
    // A missing time becomes an empty string, because the template slices it and the grouping
    // splits it; null would make both throw.
    row: ({ body, dateTime }) => ({ body, dateTime: dateTime ?? '' }),
    last: shortAfterFirst(10),
    atEnd: () => this.commonService.simpleToast(CONSTANTS.NO_RECORD),
  });
  /**
   * Before the first answer the rows may be absent, and an empty array then gives no days.
   */
  protected readonly tableData = computed(() => this.classifyDatewiseList(this.lists.rows() ?? []));

  constructor() {
    addIcons({ alertCircleOutline });
    onEnter(() => this.lists.reload());
  }

  /** The lines are divided by a written "\\n". */
  protected getMsgBody(body: string | null): string[] {
    // The separator is a backslash followed by the letter n, two characters, not a line break.
    // "Paid\nThanks" written that way gives two paragraphs, and a null body gives none.
    return body?.split('\\n') ?? [];
  }

  private classifyDatewiseList(lists: { body: string | null; dateTime: string }[]) {
    // A Map keeps its keys in order of first appearance, so days and their items stay in the order
    // of the list. Items of one day are joined even if others stand between them, which keeps the
    // date unique for the template's tracking.
    const days = new Map<string, typeof lists>();
    for (const item of lists) {
      // The part before the first blank is the key. An empty time gives an empty key, so
      // notifications without one share a group.
      const [date] = item.dateTime.split(' ');
      days.set(date, [...(days.get(date) ?? []), item]);
    }
    return [...days].map(([date, listItems]) => ({ date, dateString: this.getDateString(date), listItems }));
  }

  private getDateString(date: string): string {
    // With "T00:00" and no zone the text is read as local midnight. A bare date would be read as
    // UTC and could fall on the previous day west of Greenwich.
    const day = new Date(`${date}T00:00`);
    const today = new Date();
    // On the first of a month the day argument is 0, which Date turns into the last day of the
    // month before.
    const yesterday = new Date(today.getFullYear(), today.getMonth(), today.getDate() - 1);
    if (day.toDateString() === today.toDateString()) return 'Today';
    if (day.toDateString() === yesterday.toDateString()) return 'Yesterday';
    // An unreadable date equals neither day above; where dateText gives nothing, the raw text is
    // the heading.
    return dateText(day, 'short') ?? date;
  }
}

/*
 * Offers the catalogue's topics in groups, either those for tickets or the reasons for a dispute,
 * and passes on the one chosen. The shared catalogue holds the data and its loading state. This
 * component asks for a load only from its retry buttons, so whoever shows it has to start the
 * first one.
 */
import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { environment } from '../../environments/environment';
import type { HelpdeskTopic } from '../../services/records/helpdesk.records';
import { SkeletonRowsComponent } from '../lists/skeleton-rows.component';
import { EmptyComponent } from '../page/empty.component';
import { FailedComponent } from '../page/failed.component';
import { DISPUTE_REASONS, TopicCatalogue } from './topic-catalogue';
import { TopicGroupComponent } from './topic-group.component';

/** What the helpdesk can be asked about, by category; or, with `reasons`, what a toll can be disputed for. */
@Component({
  selector: 'app-topic-list',
  imports: [EmptyComponent, FailedComponent, IonButton, SkeletonRowsComponent, TopicGroupComponent],
  styles: `
    :host {
      display: contents;
    }
    p {
      margin: 8px 0 var(--gap);
      color: var(--ink-soft);
    }
    a {
      color: var(--accent);
      overflow-wrap: anywhere;
    }
  `,
  template: `
    @for (group of groups(); track group.category_desc) {
      <app-topic-group
        [heading]="reasons() ? 'Select Dispute Reason' : group.category_desc"
        [topics]="group.subCate"
        (chosen)="chosen.emit($event)"
      />
    } @empty {
      <section class="panel">
        @if (groups()) {
          <app-empty [text]="'There are no ' + what() + ' to choose from'">
            <p>
              You can write to <a [href]="'mailto:' + mail">{{ mail }}</a> instead.
            </p>
            <ion-button fill="outline" (click)="catalogue.load()">Try again</ion-button>
          </app-empty>
        } @else if (!catalogue.failed()) {
          <app-skeleton-rows />
        } @else {
          <app-failed
            [what]="'The ' + what() + ' could not be loaded'"
            [text]="catalogue.failure()"
            (retry)="catalogue.load()"
          />
        }
      </section>
    }
  `,
})
export class TopicListComponent {
  protected readonly catalogue = inject(TopicCatalogue);
  /**
   * Switches the filter, the wording and the heading of the group together.
   */
  readonly reasons = input(false, { transform: booleanAttribute });
  readonly chosen = output<HelpdeskTopic>();
  protected readonly mail = environment.supportEmail;
  /**
   * Completes both the empty and the failed message, so it has to read well in the middle of a
   * sentence.
   */
  protected readonly what = computed(() => (this.reasons() ? 'dispute reasons' : 'topics'));
  /**
   * Undefined means not loaded, and the template then shows the skeleton or the failure; an empty
   * list means loaded with nothing to choose. With `reasons` only the 'Fastag Dispute' category
   * passes, without it every other one does.
   */
  protected readonly groups = computed(() =>
    this.catalogue.groups()?.filter(({ category_desc }) => (category_desc === DISPUTE_REASONS) === this.reasons()),
  );
}

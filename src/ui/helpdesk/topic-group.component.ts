/*
 * Shows a category as a button that unfolds its topics, and passes the topic that is pressed to
 * the parent. It loads and filters nothing itself. Only the heading button carries
 * `aria-expanded`, and the styles rely on that to tell it from the buttons of the topics.
 */
import { Component, input, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown, chevronForward, chevronUp } from 'ionicons/icons';
import type { HelpdeskTopic } from '../../services/records/helpdesk.records';

/** The topics of one category, behind its name. */
@Component({
  selector: 'app-topic-group',
  imports: [IonIcon],
  host: { class: 'panel' },
  styles: `
    :host {
      display: block;
    }
    button {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: 12px;
      width: 100%;
      min-height: 56px;
      padding: 8px 0;
      border: 0;
      border-top: 1px solid var(--line);
      background: none;
      color: var(--ink);
      font: var(--t-body);
      text-align: start;
    }
    [aria-expanded] {
      margin-block: -8px;
      border: 0;
      font: var(--t-strong);
    }
    [aria-expanded='true'] {
      margin-bottom: 0;
    }
    button:last-child:not([aria-expanded]) {
      margin-bottom: -8px;
    }
    ion-icon {
      flex: none;
      font-size: 20px;
    }
  `,
  template: `
    <button type="button" [attr.aria-expanded]="open()" (click)="open.set(!open())">
      {{ heading() }}
      <ion-icon aria-hidden="true" [name]="open() ? 'chevron-up' : 'chevron-down'" />
    </button>
    @if (open()) {
      @for (topic of topics(); track topic.id) {
        <button type="button" (click)="chosen.emit(topic)">
          {{ topic.category_desc }}
          <ion-icon name="chevron-forward" aria-hidden="true" />
        </button>
      }
    }
  `,
})
export class TopicGroupComponent {
  readonly heading = input.required<string>();
  /**
   * Each `id` must be unique within the group, as the rows are tracked by it.
   */
  readonly topics = input.required<readonly HelpdeskTopic[]>();
  /**
   * Gives the whole topic, not just its id. Choosing leaves the group open, since only the heading
   * changes `open`.
   */
  readonly chosen = output<HelpdeskTopic>();
  /**
   * Groups start closed, and opening one does not close another.
   */
  protected readonly open = signal(false);

  constructor() {
    // The template picks icons by name, so all three must be registered, including the one for the
    // state not shown at first.
    addIcons({ chevronDown, chevronForward, chevronUp });
  }
}

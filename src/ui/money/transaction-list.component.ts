import { booleanAttribute, Component, input, output } from '@angular/core';
import { ListFrameComponent } from '../lists/list-frame.component';
import type { PagedList } from '../lists/paged-list';
import { type TransactionLine, TransactionRowComponent } from './transaction-row.component';

/** A statement whose lines open their details. */
@Component({
  selector: 'app-transaction-list',
  imports: [ListFrameComponent, TransactionRowComponent],
  styles: `
    :host {
      display: block;
    }
  `,
  template: `
    <app-list-frame [list]="list()" [empty]="empty()" [failed]="failed()">
      @for (page of list().pages(); track $index) {
        <div class="rows">
          @for (line of page; track $index) {
            <button
              type="button"
              appTransactionRow
              [line]="line"
              [told]="told()"
              [chosen]="line === chosen()"
              (click)="opened.emit(line)"
            ></button>
          }
        </div>
      }
    </app-list-frame>
  `,
})
export class TransactionListComponent<Line extends TransactionLine> {
  readonly list = input.required<PagedList<Line>>();
  /** What is said when there are no lines. */
  readonly empty = input('No transactions found.');
  readonly failed = input('Your transactions could not be loaded');
  /** Arrows and notes tell each outcome too. */
  readonly told = input(false, { transform: booleanAttribute });
  /** The line whose details are open. */
  readonly chosen = input<Line>();
  readonly opened = output<Line>();
}

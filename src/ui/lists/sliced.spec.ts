/*
 * Drives `sliced` with a hand-made list of 70 rows, holding only the members that this path reads.
 */
import { signal } from '@angular/core';
import { type FramedList, sliced } from './sliced';

describe('sliced', () => {
  it('draws more rows as the user comes to them, then asks for the next page; another question begins anew', async () => {
    const all = Array.from({ length: 70 }, (_, at) => at);
    const rows = signal<number[] | undefined>(all);
    const question = signal('');
    const more = vi.fn();
    const list = { rows, done: signal(false), more } as Partial<FramedList<number>> as FramedList<number>;
    const drawn = sliced(list, question);
    expect(drawn.rows()).toHaveLength(50);
    // The count goes from 50 to 100, and the slice ends at the 70 rows there are, so the list
    // itself is not asked.
    await drawn.more();
    expect([drawn.rows()?.length, more.mock.calls.length]).toEqual([70, 0]);
    expect(drawn.pages()).toEqual([all.slice(0, 50), all.slice(50)]);
    await drawn.more(true);
    expect(more).toHaveBeenCalledExactlyOnceWith(true);
    question.set('MH12');
    expect(drawn.rows()).toHaveLength(50);
    await drawn.more();
    rows.set(undefined);
    // This read matters: signals are lazy, so without it the rows would go and return unnoticed,
    // and the count would stay at 100.
    expect(drawn.rows()).toBeUndefined();
    rows.set(all);
    expect(drawn.rows(), 'none of the old ones is there to be kept in its place').toHaveLength(50);
  });
});

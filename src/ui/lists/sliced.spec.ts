import { signal } from '@angular/core';
import { type FramedList, sliced } from './sliced';

describe('sliced', () => {
  it('draws more rows as the user comes to them, then asks for the next page; another question begins anew', async () => {
    const rows = signal(Array.from({ length: 70 }, (_, at) => at));
    const question = signal('');
    const more = vi.fn();
    const list = { rows, done: signal(false), more } as Partial<FramedList<number>> as FramedList<number>;
    const drawn = sliced(list, question);
    expect(drawn.rows()).toHaveLength(50);
    await drawn.more();
    expect([drawn.rows()?.length, more.mock.calls.length]).toEqual([70, 0]);
    await drawn.more(true);
    expect(more).toHaveBeenCalledExactlyOnceWith(true);
    question.set('MH12');
    expect(drawn.rows()).toHaveLength(50);
  });
});

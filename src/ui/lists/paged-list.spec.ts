import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { Visits } from '../../services/core/page/page-life';
import { pagedList } from './paged-list';

interface Asked {
  page: number;
  answer: (rows: number[] | null) => Promise<void>;
  refuse: (message: string) => Promise<void>;
}

/** A list of two rows a page, whose requests are answered by hand and in any order. */
function fixture(options: { atEnd?: () => unknown } = {}) {
  const asked: Asked[] = [];
  const settled = () => new Promise<void>((done) => setTimeout(done));
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  const list = TestBed.runInInjectionContext(() =>
    pagedList({
      ask: (page) =>
        new Promise<{ success: true; data: number[] | null }>((resolve, reject) =>
          asked.push({
            page,
            answer: (data) => (resolve({ success: true, data }), settled()),
            refuse: (message) => (reject({ message }), settled()),
          }),
        ),
      rows: (reply) => reply.data!,
      row: (number) => number.valueOf(), // would fail for a record that is missing
      size: 2,
      ...options,
    }),
  );
  return { list, asked };
}

describe('pagedList', () => {
  it('keeps its rows when a page fails, asks that page again and loses or doubles none', async () => {
    const { list, asked } = fixture();
    void list.refresh();
    await asked[0]!.answer([1, 2]);
    void list.more();
    await asked[1]!.refuse('Try later');
    expect(list.rows()).toEqual([1, 2]);
    expect(list.failure()).toBe('Try later');
    void list.retry();
    await asked[2]!.answer([3, 4]);
    void list.more();
    await asked[3]!.answer([5]);
    expect(asked.map(({ page }) => page)).toEqual([0, 1, 1, 2]);
    expect(list.rows()).toEqual([1, 2, 3, 4, 5]);
    expect(list.done()).toBe(true);
  });

  it('shows only what answers the newest question', async () => {
    const { list, asked } = fixture();
    void list.refresh();
    await asked[0]!.answer([1, 2]);
    void list.more();
    void list.restart();
    expect(list.rows()).toBeUndefined();
    await asked[2]!.answer([7, 8]);
    await asked[1]!.answer([3, 4]);
    expect(list.rows()).toEqual([7, 8]);
    expect(list.loading()).toBe(false);
  });

  it('does not let the late failure of an old question hide the new answer', async () => {
    const { list, asked } = fixture();
    void list.restart();
    void list.restart();
    await asked[1]!.answer([7, 8]);
    await asked[0]!.refuse('Too late');
    expect(list.failure()).toBeUndefined();
    expect(list.rows()).toEqual([7, 8]);
  });

  it('shows a row once that moved to the next page meanwhile', async () => {
    const { list, asked } = fixture();
    void list.refresh();
    await asked[0]!.answer([9, 8]);
    void list.more();
    await asked[1]!.answer([8, 7]);
    expect(list.rows()).toEqual([9, 8, 7]);
  });

  it('exchanges one row, also before a page that has failed is asked for again', async () => {
    const { list, asked } = fixture();
    void list.refresh();
    await asked[0]!.answer([1, 2]);
    void list.more();
    await asked[1]!.refuse('Try later');
    list.update((row) => (row === 1 ? 10 : row));
    void list.retry();
    await asked[2]!.answer([3, 4]);
    expect(list.rows()).toEqual([10, 2, 3, 4]);
  });

  it('drops a row that is gone, also from what is on its way', async () => {
    const { list, asked } = fixture();
    void list.refresh();
    await asked[0]!.answer([1, 2]);
    void list.reload();
    list.update((row) => (row === 1 ? undefined : row));
    expect(list.rows()).toEqual([2]);
    await asked[1]!.answer([1, 2]);
    expect(list.rows()).toEqual([2]);
  });

  it('exchanges a row that is on its way as well, but none that was asked for later', async () => {
    const { list, asked } = fixture();
    void list.refresh();
    await asked[0]!.answer([1, 2]);
    void list.reload();
    list.update((row) => (row === 1 ? 10 : row));
    await asked[1]!.answer([1, 2]);
    expect(list.rows()).toEqual([10, 2]);
    void list.reload();
    await asked[2]!.answer([1, 2]);
    expect(list.rows()).toEqual([1, 2]);
    void list.reload();
    list.update((row) => (row === 1 ? 10 : row));
    await asked[3]!.refuse('Try later');
    void list.retry();
    await asked[4]!.answer([1, 2]);
    expect(list.rows()).toEqual([1, 2]);
  });

  it('reads again down to the page in sight, goes on with the one that failed, and brings the rest back later', async () => {
    const { list, asked } = fixture();
    const answers = [
      [1, 2],
      [3, 4],
      [5, 6],
      [7, 8],
    ];
    for (const [page, rows] of answers.entries()) {
      void list.more();
      await asked[page]!.answer(rows);
    }
    list.place(() => 0.6); // in the third page
    void list.reload();
    await asked[4]!.answer([0, 1]);
    await asked[5]!.refuse('Try later');
    expect([list.rows(), list.failure(), list.again()]).toEqual([answers.flat(), 'Try later', true]);
    void list.retry();
    await asked[6]!.answer([2, 3]);
    expect(list.rows()).toEqual(answers.flat());
    await asked[7]!.answer([4, 5]);
    expect(list.rows()).toEqual([0, 1, 2, 3, 4, 5]);
    void list.more();
    await asked[8]!.answer([5, 6]);
    expect(list.rows()).toEqual([0, 1, 2, 3, 4, 5, 6]);
    expect(asked.slice(4).map(({ page }) => page)).toEqual([0, 1, 1, 2, 3]);
  });

  it.each([
    ['no rows at all', null, [], true],
    ['a row that is missing', [null as never, 1], [1], false],
  ])('bears %s', async (_what, sent, rows, done) => {
    const { list, asked } = fixture();
    void list.refresh();
    await asked[0]!.answer(sent);
    expect([list.rows(), list.failure(), list.done()]).toEqual([rows, undefined, done]);
  });

  it('reads itself again where its rows may be old, unless the page does so, and not before it was read at all', async () => {
    const { list, asked } = fixture();
    await TestBed.inject(Router).navigateByUrl('/');
    const { stale } = TestBed.inject(Visits);
    const turn = () => new Promise<void>((done) => setTimeout(done));
    stale.next();
    await turn();
    expect(asked).toHaveLength(0);
    void list.refresh();
    await asked[0]!.answer([1, 2]);
    stale.next();
    await turn();
    await asked[1]!.answer([7, 1]);
    expect(list.rows()).toEqual([7, 1]);
    stale.next();
    void list.restart();
    await turn();
    expect(asked).toHaveLength(3);
  });

  it('tells of the end only who scrolled for more', async () => {
    const atEnd = vi.fn();
    const { list, asked } = fixture({ atEnd });
    void list.refresh();
    await asked[0]!.answer([1]);
    void list.refresh();
    await asked[1]!.answer([1, 2]);
    void list.more(false);
    await asked[2]!.answer([]);
    expect(atEnd).not.toHaveBeenCalled();
    void list.refresh();
    await asked[3]!.answer([1, 2]);
    void list.more();
    await asked[4]!.answer([]);
    expect(atEnd).toHaveBeenCalledOnce();
  });

  it('treats a reply that cannot be read as a failure', async () => {
    const { list, asked } = fixture();
    void list.refresh();
    await asked[0]!.answer(undefined as never);
    expect(list.failure()).toContain('Something went wrong');
    expect(list.loading()).toBe(false);
  });
});

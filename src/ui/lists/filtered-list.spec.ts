import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { filteredList } from './filtered-list';

it.each([
  ['a filter', 'DEBIT', undefined],
  ['none', '', ['old']],
])(
  'keeps the rows for who pulls for new ones, and after a failure only those that it had with %s',
  async (_case, kind, left) => {
    TestBed.configureTestingModule({ providers: [provideRouter([])] });
    const ask = vi.fn((_page: number, _filter: { kind: string }) => Promise.resolve({ success: true, data: ['old'] }));
    const { list, filter, refresh } = TestBed.runInInjectionContext(() =>
      filteredList({ kind: '' }, { ask, rows: ({ data }) => data }),
    );
    filter.apply({ kind });
    await expect.poll(list.rows).toEqual(['old']);
    ask.mockResolvedValueOnce({ success: true, data: ['new'] });
    const reading = refresh();
    expect(list.rows()).toEqual(['old']);
    await reading;
    expect(list.rows()).toEqual(['new']);
    expect(ask.mock.lastCall).toEqual([0, { kind: '' }]);

    filter.apply({ kind });
    await expect.poll(list.rows).toEqual(['old']);
    ask.mockRejectedValueOnce(new Error('lost'));
    await refresh();
    expect(list.rows()).toEqual(left);
  },
);

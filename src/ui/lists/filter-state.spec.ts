import { filterState } from './filter-state';

const none = { from: '', to: '', type: '' };

describe('filterState', () => {
  it('keeps what is being chosen out of the list until it is applied', () => {
    const changed = vi.fn();
    const filter = filterState(none, changed);
    filter.draft.set({ ...none, type: 'DEBIT' });
    expect(filter.applied()).toEqual(none);
    expect(changed).not.toHaveBeenCalled();

    filter.apply();
    expect(filter.applied().type).toBe('DEBIT');
    expect(changed).toHaveBeenCalledOnce();

    filter.draft.set({ ...none, type: 'CREDIT' });
    filter.edit({ from: '2024-01-01', type: 'ALL' });
    expect(filter.draft()).toEqual({ from: '2024-01-01', to: '', type: 'DEBIT' });
  });

  it('gives a chip for what is applied, and each chip ends only its own part', () => {
    const filter = filterState(none, () => undefined);
    filter.draft.set({ from: '2024-01-01', to: '2024-02-01', type: 'DEBIT' });
    const chips = () => {
      const { from, to, type } = filter.applied();
      return filter.chips([from && `from ${from} to ${to}`, 'from', 'to'], [type, 'type']);
    };
    expect(chips()).toEqual([]);
    filter.apply();
    expect(chips().map(({ text }) => text)).toEqual(['from 2024-01-01 to 2024-02-01', 'DEBIT']);
    chips()[0]!.clear();
    expect(filter.applied()).toEqual({ ...none, type: 'DEBIT' });
    filter.clear();
    expect(filter.applied()).toEqual(none);
  });
});

/*
 * Drives the filter form through its rendered button and pickers, with a real filter behind it and
 * a plain object in the place of the list. The tests write the filter's draft directly or through
 * a picker's event, then look at what was told, what the draft holds or whether the button is
 * disabled. Each waits for the fixture to be stable first, since the form draws nothing before its
 * tray is at rest.
 */
import { TestBed } from '@angular/core/testing';
import { CommonService } from '../../services/common.service';
import { type FilterRules, type WalletFilter, walletFilter } from './filter';
import { FilterFormComponent } from './filter-form.component';

describe('FilterFormComponent', () => {
  // Without `ready` the button stays enabled, so a tap has to do the checking. The short texts
  // show which rule gave the answer.
  const rules: FilterRules = { days: 90, tooLong: 'Too long', reversed: 'Reversed', kinds: [], placeholder: '' };

  // Both ends empty is a valid filter. 3 October to 1 January is exactly 90 days and passes; one
  // day earlier makes 91 and is too long.
  it.each([
    ['', '', undefined],
    ['2026-10-03', '2027-01-01', undefined],
    ['', '2027-01-01', 'Please enter start date'],
    ['2027-01-01', '', 'Please enter end date'],
    ['2027-01-01', '2026-12-31', 'Reversed'],
    ['2026-10-02', '2027-01-01', 'Too long'],
  ])('from "%s" to "%s": %s', async (from, to, problem) => {
    let told: string | undefined;
    const errorToast = (text: string) => (told = text);
    const endError = () => (told = undefined);
    const apply = vi.fn();
    // Overwrites the methods on the instance that the form will inject, so this must come before
    // the component is created.
    Object.assign(TestBed.inject(CommonService), { errorToast, endError });
    const filter = walletFilter(() => undefined);
    filter.draft.update((draft) => ({ ...draft, from, to }));
    const fixture = TestBed.createComponent(FilterFormComponent);
    fixture.componentRef.setInput('list', { rules, filter, apply });
    await fixture.whenStable();
    const press = () => fixture.nativeElement.querySelector('ion-button').click();
    press();
    // Counted before the second tap, which passes the checks and applies as well.
    expect(apply).toHaveBeenCalledTimes(problem ? 0 : 1);
    expect(told).toBe(problem);
    filter.draft.update((draft) => ({ ...draft, from: '', to: '' }));
    press();
    expect(told, 'above what is right now').toBeUndefined();
  });

  it('leaves no vehicle behind that can be seen no longer', async () => {
    const filter = walletFilter(() => undefined);
    filter.draft.update((draft) => ({ ...draft, kind: 'DEBIT', vrn: 'MH12AB4471' }));
    const fixture = TestBed.createComponent(FilterFormComponent);
    fixture.componentRef.setInput('list', { rules, filter });
    await fixture.whenStable();
    // The first picker is the one for the type; the one for vehicles is not drawn without
    // `vehicles`.
    const kind = fixture.debugElement.query(({ name }) => name === 'app-picker-field');
    kind.triggerEventHandler('valueChange', 'DEBIT');
    expect(filter.draft().vrn).toBe('MH12AB4471');
    kind.triggerEventHandler('valueChange', 'CREDIT');
    expect(filter.draft()).toMatchObject({ kind: 'CREDIT', vrn: '' });
  });

  it('waits with its button where the list says for what', async () => {
    const filter = walletFilter(() => undefined);
    const ready = ({ from, to, kind }: WalletFilter) => !!kind || (!!from && !!to);
    const fixture = TestBed.createComponent(FilterFormComponent);
    fixture.componentRef.setInput('list', { rules: { ...rules, ready }, filter });
    const disabled = async (change: Partial<WalletFilter>) => {
      filter.draft.update((draft) => ({ ...draft, ...change }));
      await fixture.whenStable();
      return fixture.nativeElement.querySelector('ion-button').disabled;
    };
    expect(await disabled({})).toBe(true);
    expect(await disabled({ kind: 'DEBIT' })).toBe(false);
    // The type from the step before is still in the draft, so `ready` agrees and the reversed
    // window alone disables the button.
    expect(await disabled({ from: '2027-01-01', to: '2026-12-31' })).toBe(true);
    // A window of a single day counts: both ends are now 2027-01-01.
    expect(await disabled({ kind: '', to: '2027-01-01' })).toBe(false);
  });
});

/*
 * Tests how `registryCheck` takes over, drops and compares a vehicle's numbers, with the registry
 * replaced by a mock. `open` queues the registry's replies, sets the rules and enters a first
 * vehicle number; a test then edits numbers, calls `verify` and looks at the signals. The number
 * of calls to the mock matters as much as the results, since many rules are about not asking
 * twice. The last group adds a `taken` rule that compares numbers with those of other vehicles.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, type Observable, of, Subject, throwError } from 'rxjs';
import { Visits } from '../../services/core/page/page-life';
import type { SuccessReply } from '../../services/records/replies';
import type { VehicleRegistryRecord } from '../../services/records/vehicle.records';
import { VehicleService } from '../../services/vehicle.service';
import { type NumberKind, type NumberRules, registryCheck } from './registry-check';

const known: VehicleRegistryRecord = { vehicleNumber: 'MH12AB4471', chassisNumber: 'MAT448', vehicleBrand: 'Sahyadri' };
const hit = { success: true, data: known };
const miss = { success: false, data: {}, message: 'Not known' };

/**
 * Each request takes the next reply from the queue, and an empty queue gives undefined. The check
 * comes back with 'vehicle' chosen and a valid number entered, so a test can call `verify` at
 * once.
 */
function open(replies: SuccessReply<VehicleRegistryRecord | null>[] = [], more: Partial<NumberRules> = {}) {
  const vehicleVerification = vi.fn((): Observable<unknown> => of(replies.shift()));
  TestBed.configureTestingModule({ providers: [{ provide: VehicleService, useValue: { vehicleVerification } }] });
  const signs = /^[a-z\d\s~*/.-]+$/i;
  const rules: NumberRules = {
    examples: { vehicle: '', engine: '', chassis: '' },
    problems: { vehicle: 'Enter valid vehicle number' },
    allowed: { engine: signs, chassis: signs },
    ...more,
  };
  const check = TestBed.runInInjectionContext(() => registryCheck(rules));
  check.selectedType.set('vehicle');
  check.edit('vehicle', 'MH12AB4471');
  return { check, vehicleVerification };
}

describe('registryCheck', () => {
  it("takes over the registry's numbers, and drops its record once a number is changed", async () => {
    const { check } = open([hit]);
    expect(await check.verify()).toBe(true);
    // The record has no engine number, so `engine` is there with the value undefined, which
    // `toEqual` passes over.
    expect(check.numbers()).toEqual({ vehicle: 'MH12AB4471', chassis: 'MAT448' });
    expect(check.vehicleVerificationData()).toEqual(known);
    check.edit('vehicle', 'MH12AB4471'); // a blank was typed, which the field does not take
    expect(check.vehicleVerificationData()).toEqual(known);
    check.edit('vehicle', 'MH12AB4472');
    expect(check.vehicleVerificationData()).toBeUndefined();
  });

  it('hears no answer about a vehicle whose number was changed meanwhile', async () => {
    const { check, vehicleVerification } = open([hit]);
    const late = new Subject();
    // This one-time value goes before the queue, so the hit is still there for the second `verify`
    // below.
    vehicleVerification.mockReturnValueOnce(late);
    const asked = check.verify();
    // `verify` compares numbers before it asks the registry. Without this wait the edit below
    // would come first, and the question would already be about the new number.
    await vi.waitFor(() => expect(vehicleVerification).toHaveBeenCalled());
    check.edit('vehicle', 'MH12AB4475');
    late.next({ success: true, data: { vehicleNumber: 'MH12AB4470' } });
    expect(await asked).toBe(false);
    expect(check.numbers()).toEqual({ vehicle: 'MH12AB4475' });
    // The late answer is dropped before it can change anything, so the check is not pushed into
    // manual entry by it.
    expect(check.verification()).toBe(true);
    expect(await check.verify()).toBe(true);
  });

  it.each<[NumberKind, VehicleRegistryRecord]>([
    ['vehicle', { engineNumber: 'E12345', chassisNumber: 'MAT448' }],
    ['engine', { vehicleNumber: 'MH12AB4499', chassisNumber: 'MAT448' }],
  ])('takes nothing of a vehicle over to the one whose %s number is entered next', async (kind, data) => {
    // In the engine case the vehicle number entered by `open` is no longer shown, so `verify`
    // clears it first. The same text then serves as an engine number, since `signs` allows its
    // letters and digits.
    const { check } = open([{ success: true, data }, miss]);
    check.selectedType.set(kind);
    check.edit(kind, 'MH12AB4475');
    expect(await check.verify()).toBe(true);
    expect(check.numbers()).toMatchObject({ chassis: 'MAT448' });
    // The chassis came from the registry, not from the user. Changing the number that was asked by
    // drops all that was told with it, and the miss that follows brings nothing new.
    check.edit(kind, 'MH12AB4476');
    expect(await check.verify()).toBe(false);
    expect(check.numbers()).toEqual({ [kind]: 'MH12AB4476' });
  });

  it('gives back what the user had entered himself before the registry told otherwise', async () => {
    const { check } = open([miss, { success: true, data: { engineNumber: 'E99999' } }]);
    await check.verify();
    check.edit('engine', 'E12345');
    check.edit('chassis', 'C12345');
    check.edit('vehicle', 'MH12AB4472');
    expect(await check.verify()).toBe(true);
    // What the registry told wins over what was typed, but the typed number is kept beneath it.
    // That is why 'E12345' comes back below once the vehicle number changes.
    expect(check.numbers()).toMatchObject({ engine: 'E99999' });
    check.edit('vehicle', 'MH12AB4473');
    expect(check.numbers()).toEqual({ vehicle: 'MH12AB4473', engine: 'E12345', chassis: 'C12345' });
  });

  it('lets who gave up waiting for the registry enter the numbers, or ask it again', async () => {
    const { check, vehicleVerification } = open([hit]);
    vehicleVerification.mockReturnValueOnce(NEVER).mockReturnValueOnce(NEVER);
    // The first round gives up with only the vehicle number entered, the second with an engine
    // number too. As the chassis is still missing, the second `verify` asks the registry again.
    for (const engine of [undefined, 'E12345']) {
      if (engine) check.edit('engine', engine);
      const asked = check.verify();
      await vi.waitFor(() => expect(vehicleVerification).toHaveBeenCalledTimes(engine ? 2 : 1));
      // False in the first round, while nobody has given up yet. In the second it is true from the
      // start, because giving up once keeps all fields open.
      expect(check.shown('chassis')).toBe(!!engine);
      TestBed.inject(Visits).moveOn();
      expect(await asked).toBe(false);
      expect(check.shown('chassis')).toBe(true);
    }
    check.edit('chassis', 'C12345');
    expect(await check.verify()).toBe(true);
    // All three numbers are there after a wait that was given up, so `verify` goes over to manual
    // entry. The vehicle number is the one last asked by, hence no third request.
    expect(vehicleVerification).toHaveBeenCalledTimes(2);
    expect(check.verification()).toBe(false);
  });

  it('goes over to manual entry for good, and asks again only for another vehicle number', async () => {
    const { check, vehicleVerification } = open([miss, hit]);
    expect(await check.verify()).toBe(false);
    expect(check.verification()).toBe(false);
    // In manual entry all three numbers are needed, and only the vehicle number is there so far.
    expect(check.complete()).toBe(false);

    check.edit('engine', 'E12345');
    check.edit('chassis', 'C12345');
    expect(check.complete()).toBe(true);
    expect(await check.verify()).toBe(true);
    expect(vehicleVerification).toHaveBeenCalledTimes(1);

    check.edit('vehicle', 'MH12AB4470');
    expect(await check.verify()).toBe(true);
    expect(vehicleVerification).toHaveBeenLastCalledWith({
      verifyBy: 'VEHICAL_USING_VEHICAL_NUMBER',
      vehicleData: 'MH12AB4470',
    });
    expect(check.vehicleVerificationData()).toEqual(known);
    // A hit fills in the numbers and the record but does not lead back from manual entry.
    expect(check.verification()).toBe(false);
  });

  it('lets nobody who enters the numbers wait twice for a registry that keeps silent', async () => {
    const { check, vehicleVerification } = open();
    vehicleVerification.mockReturnValue(throwError(() => new Error('timeout')));
    expect(await check.verify()).toBe(false);
    check.edit('engine', 'E12345');
    check.edit('chassis', 'C12345');
    expect(await check.verify()).toBe(true);
    // The number counts as asked from the moment the request is made, so even a failed request is
    // not repeated for it.
    expect(vehicleVerification).toHaveBeenCalledTimes(1);
    check.edit('vehicle', 'MH12AB4472');
    expect(await check.verify()).toBe(true);
    expect(await check.verify()).toBe(true);
    // The new number is worth one more question. Its failure does not hold up the user, whose
    // three numbers are already entered, and the last `verify` asks nothing.
    expect(vehicleVerification).toHaveBeenCalledTimes(2);
  });

  // A vehicle number needs 8 characters by default, the others 5: 'MH12AB4' has 7 and fails,
  // 'C1234' just passes. The underscore in 'AB12_345' is not among the allowed signs. An empty
  // chassis number is no error, but there is nothing to ask by.
  it.each([
    ['vehicle', 'MH12AB4', false],
    ['vehicle', 'MH12AB44', true],
    ['engine', 'E123', false],
    ['engine', 'AB12/34-5.6', true],
    ['engine', 'AB12_345', false],
    ['chassis', 'C1234', true],
    ['chassis', '', false],
  ] as const)('asks by the %s number "%s": %s', (kind, number, asks) => {
    const { check } = open();
    check.selectedType.set(kind);
    check.edit(kind, number);
    expect(check.complete()).toBe(asks);
  });

  it('finds no fault with an engine number that is not there, but with an emptied vehicle number', () => {
    const { check } = open();
    check.edit('engine', '');
    check.edit('vehicle', '');
    // An empty text differs from undefined here: a vehicle number that was never entered would
    // show no problem, one that was emptied does.
    expect(check.problems()).toEqual({ vehicle: 'Enter valid vehicle number', engine: undefined, chassis: undefined });
  });

  it('keeps a number that the registry record lacks', async () => {
    const { check } = open([{ success: true, data: { engineNumber: 'E12345' } }]);
    expect(await check.verify()).toBe(true);
    expect(check.numbers()).toEqual({ vehicle: 'MH12AB4471', engine: 'E12345' });
  });

  it.each([
    ['nothing', null, false],
    ['no registration number', { chassisNumber: 'MAT448' }, false],
    ['no registration number', { chassisNumber: 'MAT448' }, true],
  ])(
    'asked by the chassis, with %s in the reply: %o, unregistered vehicles taken: %s',
    async (_, data, unregistered) => {
      const { check } = open([{ success: true, data }], { unregistered });
      check.edit('vehicle', '');
      check.selectedType.set('chassis');
      check.edit('chassis', 'MAT448');
      // One column serves both expectations: without a registration number, `verify` succeeds and
      // the registry entry stays open only where unregistered vehicles are taken. Otherwise manual
      // entry begins.
      expect(await check.verify()).toBe(unregistered);
      expect(check.verification()).toBe(unregistered);
    },
  );

  describe('where numbers are compared with those of other vehicles', () => {
    const compared = (taken: Record<string, string>, more: Partial<NumberRules> = {}) => {
      // A number not listed gives '', which means free. Undefined would mean that no answer was
      // found, and the number would be asked about again.
      const ask = vi.fn<NonNullable<NumberRules['taken']>>(async (kind, numbers) => taken[numbers[kind]!] ?? '');
      return { ask, ...open([hit, hit], { taken: ask, ...more }) };
    };

    it('stops at one that is taken, until there is another', async () => {
      const { check, ask, vehicleVerification } = compared({ MH12AB4471: 'Taken' });
      expect(await check.verify()).toBe(false);
      expect(check.problems().vehicle).toBe('Taken');
      expect(check.complete()).toBe(false);
      // Too short to be a vehicle number, so the finding about the one before is kept. Only a
      // valid or an empty text clears it, as 'MH12AB4472' does below.
      check.edit('vehicle', 'MH1');
      check.selectedType.set('engine');
      check.edit('engine', 'E12345');
      expect(check.complete(), 'a text that is no number does not make up for it').toBe(false);
      expect(vehicleVerification).not.toHaveBeenCalled();
      check.edit('vehicle', 'MH12AB4472');
      expect(check.complete()).toBe(true);
      check.edit('vehicle', 'MH12AB4471');
      // With 'engine' chosen the vehicle number is hidden, so `verify` clears it. The registry's
      // hit brings 'MH12AB4471' back, and the comparison after the request finds it taken.
      expect(await check.verify()).toBe(false);
      // The engine number stayed the same through both comparisons, so its first answer is used
      // again.
      expect(ask.mock.calls.filter(([kind]) => kind === 'engine')).toHaveLength(1);
    });

    it('also stops at one that only the registry knew, unless that is no more than a hint', async () => {
      const taken = { MAT448: 'Taken' };
      // 'MAT448' is known only after the registry's hit, so it is the second comparison in
      // `verify` that stops here.
      expect(await compared(taken).check.verify()).toBe(false);
      // A test module that is already in use cannot be configured again, which the second `open`
      // needs to do.
      TestBed.resetTestingModule();
      const { check } = compared(taken, { hint: 'Taken' });
      expect(await check.verify()).toBe(true);
      expect(check.problems().chassis).toBe('Taken');
    });

    it('forgets that a number is taken which only the registry knew, once another vehicle is meant', async () => {
      const taken = async (kind: NumberKind) => (kind === 'engine' ? 'Taken' : '');
      const { check } = open([{ success: true, data: { engineNumber: 'E12345' } }], { taken });
      expect(await check.verify()).toBe(false);
      expect(check.problems().engine).toBe('Taken');
      // The engine number came with the vehicle before. It goes when the vehicle number changes,
      // and the finding about it goes too.
      check.edit('vehicle', 'MH12AB4472');
      expect(check.problems().engine).toBeUndefined();
      expect(check.complete()).toBe(true);
    });

    it('does not wait long for an answer that is lost, and hears one that is late', async () => {
      vi.useFakeTimers();
      // Each question replaces this function, so in the end it answers the latest one: the chassis
      // number that the registry told.
      let answer = (_: string): void => undefined;
      const { check } = open([hit], { taken: () => new Promise((resolve) => (answer = resolve)) });
      const ended = vi.fn();
      void check.verify().then(ended);
      // Time for two waits in a row: for the vehicle number before the request, and for the
      // chassis number after it.
      await vi.advanceTimersByTimeAsync(10_000);
      expect(ended).toHaveBeenCalledWith(true);
      void check.verify().then(ended);
      await vi.advanceTimersByTimeAsync(0);
      // Both questions have already been waited for, and the record is there, so the second run
      // ends without any time passing.
      expect(ended).toHaveBeenCalledTimes(2);
      answer('Taken');
      await vi.advanceTimersByTimeAsync(0);
      expect(check.complete()).toBe(false);
      vi.useRealTimers();
    });

    it('hears no answer about a number that was changed meanwhile, and asks again where none came', async () => {
      const answers: ((reason?: string) => void)[] = [];
      const taken = vi.fn(() => new Promise<string | undefined>((resolve) => answers.push(resolve)));
      const { check } = open([], { taken });
      const first = check.compare();
      check.edit('vehicle', 'MH12AB4472');
      const second = check.compare();
      // Belongs to the number before the edit, so it must leave no trace on the new one.
      answers[0]('Taken');
      answers[1](undefined);
      await Promise.all([first, second]);
      expect(check.problems().vehicle).toBeUndefined();
      void check.compare();
      // An undefined answer makes the check forget that it asked, so the same number is asked
      // about anew. The question goes out within the call itself, hence no wait before this line.
      expect(taken).toHaveBeenCalledTimes(3);
    });
  });
});

import { computed, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { atMost } from '../../services/core/page/in-time';
import { Visits } from '../../services/core/page/page-life';
import type { VehicleRegistryRecord, VehicleVerification } from '../../services/records/vehicle.records';
import { VehicleService } from '../../services/vehicle.service';

/** The numbers that tell vehicles apart. */
export type NumberKind = 'vehicle' | 'engine' | 'chassis';

/** A text for each number that has one. */
export type PerNumber = Partial<Record<NumberKind, string>>;

const KINDS: readonly NumberKind[] = ['vehicle', 'engine', 'chassis'];

const VERIFY_BY: Record<NumberKind, VehicleVerification['verifyBy']> = {
  vehicle: 'VEHICAL_USING_VEHICAL_NUMBER',
  engine: 'VEHICAL_USING_ENGIN_NUMBER',
  chassis: 'VEHICAL_USING_CHASSIS_NUMBER',
};

export interface NumberRules {
  /** By default as in the choice of the kind. */
  labels?: Record<NumberKind, string>;
  /** An example for each number. */
  examples: Record<NumberKind, string>;
  /** What is said of a text that cannot be such a number. */
  problems: PerNumber;
  /** What a number consists of; by default anything. */
  allowed?: Partial<Record<NumberKind, RegExp>>;
  /** Blanks within a vehicle number stay. */
  blanks?: boolean;
  /** The fewest characters of a vehicle number: by default 8. */
  leastVrn?: number;
  /** Beside the number that is asked by, the others show as soon as they are known. */
  showsKnown?: boolean;
  /** Where vehicles without a registration are taken too. */
  unregistered?: boolean;
  /** Why a number that looks right cannot be used, or an empty text; nothing when that could not be found out. */
  taken?: (kind: NumberKind, numbers: PerNumber) => Promise<string | undefined>;
  /** The reason that is pointed out and holds nobody up. */
  hint?: string;
}

/**
 * A vehicle's numbers, and what the vehicle registry knows by one of them. Where it knows nothing, all three are entered by
 * hand from then on. For an injection context.
 */
export function registryCheck(rules: NumberRules) {
  const commonService = inject(CommonService);
  const { gaveUp } = inject(Visits);
  const vehicleService = inject(VehicleService);
  const texts = { engine: 'Enter valid engine number.', chassis: 'Enter valid chassis number.', ...rules.problems };

  const selectedType = signal<NumberKind | ''>('');
  /** What the user entered: a number is missing until then. */
  const typed = signal<PerNumber>({});
  /** What the registry told beside the number that it was asked by: it goes when that one is changed. */
  const told = signal<PerNumber>({});
  const numbers = computed((): PerNumber =>
    Object.fromEntries(KINDS.map((kind) => [kind, told()[kind] || typed()[kind]])),
  );
  const vehicleVerificationData = signal<VehicleRegistryRecord | undefined>(undefined);
  const verification = signal(true);
  /** The user gave up waiting for the registry: he may enter the other numbers himself, or ask again. */
  const tired = signal(false);
  const isActiveSelect = signal(true);
  const fixed = signal(false);
  /** Why numbers cannot be used, as far as that is known. */
  const taken = signal<PerNumber>({});
  /** The numbers that were compared with those of other vehicles, or are being compared. */
  const compared: Partial<
    Record<NumberKind, { number: string; answer: Promise<string | undefined>; heard: Promise<unknown> }>
  > = {};
  /** The number that the registry was last asked by, whether it answered or not. */
  let asked: string | undefined;

  /** Whether the user sees a number. */
  const shown = (kind: NumberKind): boolean =>
    !verification() || tired() || kind === selectedType() || !!(rules.showsKnown ? numbers() : taken())[kind];

  function valid(kind: NumberKind, number?: string): boolean {
    if (!number) return kind !== 'vehicle' || number === undefined;
    const least = kind === 'vehicle' ? (rules.leastVrn ?? 8) : 5;
    return number.length >= least && (rules.allowed?.[kind]?.test(number) ?? true);
  }
  const problems = computed((): PerNumber => {
    if (fixed()) return {}; // nobody can mend them here
    const problem = (kind: NumberKind) => (valid(kind, numbers()[kind]) ? taken()[kind] : texts[kind]);
    return Object.fromEntries(KINDS.map((kind) => [kind, problem(kind) || undefined]));
  });
  const free = computed(() => KINDS.every((kind) => !taken()[kind] || taken()[kind] === rules.hint));
  /** The number to ask the registry by. */
  const chosen = computed(() => {
    const kind = selectedType();
    return kind && valid(kind, numbers()[kind]) ? (numbers()[kind] ?? '') : '';
  });

  /** Asks about each number once, and hears the answer whenever it comes. It may be lost: nobody waits for it for long. */
  async function compareOne(kind: NumberKind): Promise<void> {
    const number = numbers()[kind];
    if (!rules.taken || fixed() || !number || !valid(kind, number)) return;
    if (compared[kind]?.number !== number) {
      const answer = rules.taken(kind, numbers());
      const heard = answer.then((reason) => {
        if (compared[kind]?.answer !== answer) return; // the number was changed meanwhile
        if (reason === undefined) delete compared[kind];
        taken.update((all) => ({ ...all, [kind]: reason }));
      });
      compared[kind] = { number, answer, heard: atMost(heard) };
    }
    await compared[kind].heard;
  }
  const compare = (): Promise<unknown> => Promise.all(KINDS.map(compareOne));

  /** Another number stands there now, or none: what was found out about the one before says nothing of it. */
  function renew(kind: NumberKind): void {
    // Without a registration number, the one of the chassis stands for it.
    for (const other of kind === 'vehicle' ? ([kind, 'chassis'] as const) : [kind]) {
      delete compared[other];
      taken.update((all) => ({ ...all, [other]: undefined }));
    }
  }

  function edit(kind: NumberKind, number?: string): void {
    if (number === numbers()[kind]) return; // a sign was typed that no number has
    const gone = kind === selectedType() ? KINDS.filter((other) => told()[other]) : [];
    if (gone.length) asked = undefined;
    told.update((all) => (gone.length ? {} : { ...all, [kind]: undefined }));
    typed.update((all) => ({ ...all, [kind]: number }));
    vehicleVerificationData.set(undefined); // it would travel with another vehicle's numbers
    gone.forEach(renew);
    if (!number || valid(kind, number)) renew(kind);
  }

  /**
   * Asks the registry by the chosen number; what it does not know is entered by hand from then on. Its answer counts for a
   * user who still waits, and while the number is the same. Gives whether it did.
   */
  async function ask(kind: NumberKind): Promise<boolean> {
    const waits = commonService.patience();
    const number = (asked = chosen());
    const question = vehicleService.vehicleVerification({ verifyBy: VERIFY_BY[kind], vehicleData: number });
    const answer = await Promise.race([
      commonService.request(question, { loader: true }),
      firstValueFrom(gaveUp).then(() => undefined),
    ]);
    tired.set(!answer);
    if (!answer || !waits() || number !== chosen()) return false;
    isActiveSelect.set(false);
    const found = answer.ok ? (answer.reply.data as VehicleRegistryRecord | null) : undefined;
    if (found) {
      // What the registry does not know stays as it was typed.
      const known = { vehicle: found.vehicleNumber, engine: found.engineNumber, chassis: found.chassisNumber };
      typed.update((all) => ({ ...all, [kind]: known[kind] || number }));
      told.set({ ...known, [kind]: undefined });
      vehicleVerificationData.set(found);
      asked = numbers()[kind];
    }
    const { vehicle, chassis } = numbers();
    if (!found || !(vehicle || (rules.unregistered && chassis))) verification.set(false);
    return true;
  }

  return {
    rules,
    selectedType,
    numbers,
    problems,
    shown,
    /** The registry's word on exactly these numbers. */
    vehicleVerificationData: vehicleVerificationData.asReadonly(),
    /** False once the numbers are entered by hand. */
    verification: verification.asReadonly(),
    /** Whether the kind of number can still be chosen. */
    isActiveSelect: isActiveSelect.asReadonly(),
    /** The vehicle is there already: its numbers stay as they are. */
    fixed: fixed.asReadonly(),
    complete: computed(() => {
      const { vehicle, engine, chassis } = numbers();
      return fixed() || (free() && (verification() ? !!chosen() : !!(vehicle && engine && chassis)));
    }),
    edit,
    /** Finds out whether other vehicles have the numbers. */
    compare,
    /** Takes over a vehicle that was saved before, with what the registry said of it then. */
    fix(known: PerNumber, registered?: VehicleRegistryRecord): void {
      typed.set(known);
      vehicleVerificationData.set(registered);
      verification.set(!!registered);
      isActiveSelect.set(false);
      fixed.set(true);
    },
    /** Whether the numbers can be confirmed now. */
    async verify(): Promise<boolean> {
      if (fixed()) return true;
      // What was entered of another kind and can be seen no longer may be another vehicle's.
      for (const kind of KINDS) if (typed()[kind] && !shown(kind)) edit(kind);
      const { vehicle, engine, chassis } = numbers();
      if (tired() && vehicle && engine && chassis) {
        verification.set(false);
        isActiveSelect.set(false);
      }
      const waits = commonService.patience();
      await compare();
      if (!waits() || !free()) return false;
      const kind = selectedType();
      const byHand = !verification();
      // A registry that keeps silent must not hold up who enters the numbers: it is asked again for another number only.
      const unasked = byHand ? !!chosen() && chosen() !== asked : !vehicleVerificationData();
      if (kind && unasked && !(await ask(kind))) return false;
      if (!byHand && !verification()) return false; // the other numbers are missing
      await compare();
      return free();
    },
  };
}

export type RegistryCheck = ReturnType<typeof registryCheck>;

import { computed, inject, signal } from '@angular/core';
import { CommonService } from '../../services/common.service';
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
  const vehicleService = inject(VehicleService);
  const texts = { engine: 'Enter valid engine number.', chassis: 'Enter valid chassis number.', ...rules.problems };

  const selectedType = signal<NumberKind | ''>('');
  /** A number is missing until it was typed. */
  const numbers = signal<PerNumber>({});
  const vehicleVerificationData = signal<VehicleRegistryRecord | undefined>(undefined);
  const verification = signal(true);
  const isActiveSelect = signal(true);
  const fixed = signal(false);
  /** Why numbers cannot be used, as far as that is known. */
  const taken = signal<PerNumber>({});
  /** The numbers that were compared with those of other vehicles, or are being compared. */
  const compared: Partial<Record<NumberKind, { number: string; done: Promise<string | undefined> }>> = {};
  /** The number that the registry was last asked by, whether it answered or not. */
  let asked: string | undefined;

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

  /** Asks about each number once; whoever asks again waits for the same answer. */
  async function compareOne(kind: NumberKind): Promise<void> {
    const number = numbers()[kind];
    if (!rules.taken || fixed() || !number || !valid(kind, number)) return;
    if (compared[kind]?.number !== number) compared[kind] = { number, done: rules.taken(kind, numbers()) };
    const reason = await compared[kind].done;
    if (compared[kind]?.number !== number) return; // it was changed meanwhile
    if (reason === undefined) delete compared[kind];
    taken.update((all) => ({ ...all, [kind]: reason }));
  }
  const compare = (): Promise<unknown> => Promise.all(KINDS.map(compareOne));

  /**
   * Asks the registry by the chosen number; what it does not know is entered by hand from then on. Its answer counts for a
   * user who still waits, and while the number is the same. Gives whether it did.
   */
  async function ask(kind: NumberKind): Promise<boolean> {
    const waits = commonService.patience();
    const number = (asked = chosen());
    const question = vehicleService.vehicleVerification({ verifyBy: VERIFY_BY[kind], vehicleData: number });
    const answer = await commonService.request(question, { loader: true });
    if (!waits() || number !== chosen()) return false;
    isActiveSelect.set(false);
    const found = answer.ok ? (answer.reply.data as VehicleRegistryRecord | null) : undefined;
    if (found) {
      // What the registry does not know stays as it was typed.
      numbers.update(({ vehicle, engine, chassis }) => ({
        vehicle: found.vehicleNumber || vehicle,
        engine: found.engineNumber || engine,
        chassis: found.chassisNumber || chassis,
      }));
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
    numbers: numbers.asReadonly(),
    problems,
    taken: taken.asReadonly(),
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
    edit(kind: NumberKind, number: string): void {
      if (number === numbers()[kind]) return; // a sign was typed that no number has
      numbers.update((all) => ({ ...all, [kind]: number }));
      vehicleVerificationData.set(undefined); // it would travel with another vehicle's numbers
      if (number && !valid(kind, number)) return;
      // Without a registration number, the one of the chassis stands for it.
      for (const other of kind === 'vehicle' ? ([kind, 'chassis'] as const) : [kind]) {
        delete compared[other];
        taken.update((all) => ({ ...all, [other]: undefined }));
      }
    },
    /** Finds out whether other vehicles have the numbers. */
    compare,
    /** Takes over a vehicle that was saved before, with what the registry said of it then. */
    fix(known: PerNumber, registered?: VehicleRegistryRecord): void {
      numbers.set(known);
      vehicleVerificationData.set(registered);
      verification.set(!!registered);
      isActiveSelect.set(false);
      fixed.set(true);
    },
    /** Whether the numbers can be confirmed now. */
    async verify(): Promise<boolean> {
      if (fixed()) return true;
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

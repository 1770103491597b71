import { computed, inject, signal } from '@angular/core';
import { CommonService } from '../../services/common.service';
import type { VehicleRegistryRecord, VehicleVerification } from '../../services/vehicle.records';
import { VehicleService } from '../../services/vehicle.service';

/** The numbers that tell vehicles apart. */
export type NumberKind = 'vehicle' | 'engine' | 'chassis';

const VERIFY_BY: Record<NumberKind, VehicleVerification['verifyBy']> = {
  vehicle: 'VEHICAL_USING_VEHICAL_NUMBER',
  engine: 'VEHICAL_USING_ENGIN_NUMBER',
  chassis: 'VEHICAL_USING_CHASSIS_NUMBER',
};

export interface NumberRules {
  /** An example for each number. */
  examples: Record<NumberKind, string>;
  vrnProblem: string;
  /** What an engine or chassis number consists of; by default anything. */
  allowed?: RegExp;
}

/**
 * A vehicle's numbers, and what the vehicle registry knows by one of them. Where it knows nothing, all three are entered by
 * hand from then on. For an injection context.
 */
export function registryCheck(rules: NumberRules) {
  const commonService = inject(CommonService);
  const vehicleService = inject(VehicleService);

  const selectedType = signal<NumberKind | ''>('');
  /** A number is missing until it was typed. */
  const numbers = signal<Partial<Record<NumberKind, string>>>({});
  const record = signal<VehicleRegistryRecord | undefined>(undefined);
  const verification = signal(true);
  const isActiveSelect = signal(true);
  /** The vehicle number that the registry was last asked about. */
  let asked: string | undefined;

  const vrnValid = (number?: string) => number === undefined || number.length >= 8;
  const valid = (number = '') => !number || (number.length >= 5 && (rules.allowed?.test(number) ?? true));
  const problems = computed((): Partial<Record<NumberKind, string>> => {
    const { vehicle, engine, chassis } = numbers();
    return {
      vehicle: vrnValid(vehicle) ? undefined : rules.vrnProblem,
      engine: valid(engine) ? undefined : 'Enter valid engine number.',
      chassis: valid(chassis) ? undefined : 'Enter valid chassis number.',
    };
  });
  /** The number to ask the registry by. */
  const chosen = computed(() => {
    const kind = selectedType();
    return kind && !problems()[kind] ? (numbers()[kind] ?? '') : '';
  });

  async function check(): Promise<boolean> {
    const kind = selectedType();
    if (!kind) return false;
    asked = numbers().vehicle;
    const question = { verifyBy: VERIFY_BY[kind], vehicleData: chosen() };
    const answer = await commonService.request(vehicleService.vehicleVerification(question), { loader: true });
    isActiveSelect.set(false);
    if (!answer.ok) return false;
    const { data } = answer.reply;
    const { vehicleNumber: vehicle = '', engineNumber: engine = '', chassisNumber: chassis = '' } = data;
    numbers.set({ vehicle, engine, chassis });
    asked = vehicle;
    record.set(data);
    return true;
  }

  return {
    rules,
    selectedType,
    numbers: numbers.asReadonly(),
    problems,
    /** The registry's word on exactly these numbers. */
    record: record.asReadonly(),
    /** False once the numbers are entered by hand. */
    verification: verification.asReadonly(),
    /** Whether the kind of number can still be chosen. */
    isActiveSelect: isActiveSelect.asReadonly(),
    complete: computed(() => {
      const { vehicle, engine, chassis } = numbers();
      return verification() ? !!chosen() : !!(vehicle && engine && chassis);
    }),
    edit(kind: NumberKind, number: string): void {
      numbers.update((all) => ({ ...all, [kind]: number }));
      record.set(undefined); // it would travel with another vehicle's numbers
    },
    /** Whether the numbers can be confirmed now. */
    async verify(): Promise<boolean> {
      if (verification()) {
        const known = await check();
        verification.set(known);
        return known;
      }
      if (selectedType() === 'vehicle' && numbers().vehicle !== asked && chosen()) await check();
      return true;
    },
  };
}

export type RegistryCheck = ReturnType<typeof registryCheck>;

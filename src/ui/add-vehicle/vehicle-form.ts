/*
 * Builds the state behind a form for a new vehicle. The registry check keeps the numbers, while
 * signals here keep the class and the commercial switch. Components write into these, computed
 * values derive from them whether the form is begun or complete, and details and request read them
 * at the moment they are called.
 */
import { computed, inject, signal } from '@angular/core';
import type { VehicleAddRequest, VehicleRegistryRecord } from '../../services/records/vehicle.records';
import { VehicleService } from '../../services/vehicle.service';
import type { Pair } from '../page/pairs.component';
import type { Option } from '../forms/picker-field.component';
import { sessionTable } from '../forms/session-table';
import { type NumberRules, registryCheck } from './registry-check';

/**
 * Label and record member of each registry row, in the order shown; keyof makes a misspelt member
 * a compile error.
 */
const REGISTRY: readonly [label: string, member: keyof VehicleRegistryRecord][] = [
  ['Vehicle Brand', 'vehicleBrand'],
  ['Vehicle Model', 'vehicleModel'],
  ['Vehicle Variant', 'vehicleVariant'],
  ['Vehicle Fuel Type', 'vehicleFuelType'],
  ['Vehicle Color', 'vehicleColor'],
  ['Gross Weight', 'grossWeight'],
  ['Cubic Capacity', 'cubicCapacity'],
  ['Wheel Base', 'wheelBase'],
  ['Manufacture Month Date', 'manufactureMonthAndDate'],
  ['Registration Date', 'registrationDate'],
  ['Registration Upto', 'registrationUpto'],
  ['Purchase Date', 'purchaseDate'],
  ['Financer', 'financer'],
  ['Insurance Company', 'insuranceCompany'],
  ['Policy Number', 'policyNumber'],
  ['Insurance Expiry', 'insuranceExpiry'],
];

export type VehicleForm = ReturnType<typeof vehicleForm>;

/** What every new vehicle needs: its numbers, its class, and whether it is commercial. For a page's constructor. */
export function vehicleForm(rules: NumberRules) {
  const vehicleService = inject(VehicleService);
  const check = registryCheck(rules);
  /** Nothing where the user has not said yet. */
  const isCommercial = signal<boolean | undefined>(true);
  // The empty string means that no class is chosen; complete and begun both test for it.
  const vehicle_class = signal('');
  const classes = sessionTable(
    'vehicleClass',
    () => vehicleService.vehicleClass(),
    (value, name) => `${value} - ${name}`,
  );
  const optionField = computed((): Option<string>[] => {
    const chosen = vehicle_class();
    // A class that the list lacks, for instance because it is still loading, goes in front with
    // its value as its text: 'X' gives an option 'X' until the list has 'X' itself. An empty
    // choice counts as listed, so no blank option appears.
    const listed = !chosen || classes.options().some(({ value }) => value === chosen);
    return [...(listed ? [] : [{ value: chosen, text: chosen }]), ...classes.options()];
  });
  // Not awaited: the form can be used at once, and optionField recomputes when the classes arrive.
  void classes.load();

  return {
    check,
    isCommercial,
    vehicle_class,
    optionField,
    classes,
    complete: computed(() => check.complete() && !!vehicle_class()),
    /** Something was entered of a new vehicle. */
    begun: computed(() => !!vehicle_class() || Object.values(check.numbers()).some(Boolean)),
    /** All there is to confirm, with the page's own documents. */
    details(documents: Pair[]): Pair[] {
      const { vehicle, engine, chassis } = check.numbers();
      const record = check.vehicleVerificationData();
      const registry = check.verification();
      const typed: Pair[] = [
        { label: 'Vehicle Number', value: vehicle },
        { label: 'Engine Number', value: engine },
        { label: 'Chassis Number', value: chassis },
        { label: 'Commercial Vehicle', value: { true: 'Yes', false: 'No' }[String(isCommercial())] },
        registry
          ? { label: 'Vehicle Class', value: record?.vehicleClass || 'NA' }
          : { label: 'Vehicle class', value: vehicle_class() },
        ...documents,
      ];
      // With a verification, two documents give 5 + 2 rows and then those of REGISTRY; without
      // one, just the 7. A member that is missing or empty reads 'NA'.
      return registry
        ? [...typed, ...REGISTRY.map(([label, key]) => ({ label, value: record?.[key] || 'NA' }))]
        : typed;
    },
    request(): VehicleAddRequest {
      // The defaults replace numbers that are undefined, so these three fields are sent as empty
      // strings then.
      const { vehicle = '', engine = '', chassis = '' } = check.numbers();
      return {
        vehicleNumber: vehicle,
        engineNumber: engine,
        chassisNumber: chassis,
        vehicleClass: vehicle_class(),
        vehicleCommercial: isCommercial() ? 'T' : 'F',
        ulipVehicleVerificationResponse: check.vehicleVerificationData(),
      };
    },
  };
}

import { computed, inject, signal } from '@angular/core';
import { switchMap } from 'rxjs';
import { CommonService } from '../../../services/common.service';
import { isYes, reasonOf } from '../../../services/core/request/answer';
import { fetched } from '../../../services/core/request/fetched';
import { shortFileName } from '../../../services/core/files/upload-rules';
import { customerVehicleRequest, placeholderNumber, VEHICLE_DOCUMENTS } from '../../../services/customer-vehicle';
import { onboardingService } from '../../../services/onboarding.service';
import type { CustomerVehicleRecord, CustomerVehicleRow } from '../../../services/records/onboarding.records';
import type { Id } from '../../../services/records/records';
import type { LocalReply, SuccessReply } from '../../../services/records/replies';
import { VehicleService } from '../../../services/vehicle.service';
import type { NumberRules } from '../../../ui/add-vehicle/registry-check';
import { vehicleForm } from '../../../ui/add-vehicle/vehicle-form';
import { isTaken } from '../../../ui/onboarding/rules';
import { documentSender } from '../customer-vehicles/document-sender';

const NUMBERS: NumberRules = {
  labels: { vehicle: 'Vehicle Number', engine: 'Engine Number', chassis: 'Chassis Number' },
  examples: { vehicle: 'MH12AB4471', engine: '4471220318', chassis: 'MAT4482207C10318' },
  problems: {
    vehicle: 'Please enter valid Vehicle Number',
    engine: 'Please enter valid Engine Number',
    chassis: 'Please enter valid chassis Number',
  },
  allowed: { vehicle: /^[a-z\d][a-z\d ]*$/i, engine: /^[a-z\d\s~*/.-]+$/i, chassis: /^[a-z\d\s~*/]+$/i },
  blanks: true,
  unregistered: true,
};

type Reply = SuccessReply | LocalReply;

interface KeptDocument {
  docId: Id;
  name: string;
}
type Documents = Partial<Record<string, KeptDocument>>;

export const CHASSIS_TAKEN = 'Vehicle Chasis number already present';

/** Whether other vehicles have a number: why it cannot be used, an empty text, or nothing when no answer came. */
function numberCheck(): NonNullable<NumberRules['taken']> {
  const commonService = inject(CommonService);
  const service = inject(onboardingService);

  async function validateVehicleNo(number: string): Promise<string | undefined> {
    const answer = await commonService.request(service.checkVehicleNo(number), { change: true });
    return answer.ok ? '' : reasonOf(answer);
  }
  async function present(type: 'engine' | 'chassis', number: string): Promise<string | undefined> {
    const [code, text] =
      type === 'engine'
        ? (['AM473', 'Vehicle Engine number already present'] as const)
        : (['AM474', CHASSIS_TAKEN] as const);
    const taken = isTaken(await commonService.request(service.checkNo(type, number)), code);
    return taken === undefined ? undefined : taken ? text : '';
  }

  return async (kind, numbers) => {
    const number = numbers[kind]!;
    if (kind === 'vehicle') return validateVehicleNo(number);
    const unregistered = kind === 'chassis' && !numbers.vehicle;
    return (unregistered && (await validateVehicleNo(placeholderNumber(number)))) || present(kind, number);
  };
}

export type CustomerVehicleForm = ReturnType<typeof customerVehicleForm>;

/** Whose vehicle it is. */
interface Vehicle {
  customerId?: Id;
  /** Of a vehicle that is there already. */
  vehicleId?: Id;
  /** The customer's mobile number, where the issuing bank has approved him: his new vehicles are found by it. */
  mobNo?: string;
}

/**
 * A vehicle of a customer, to be added or, where it has an id, to be changed; one of its documents goes with it. For a
 * page's constructor.
 */
export function customerVehicleForm({ vehicleId, mobNo, ...handed }: Vehicle, rules: Partial<NumberRules>) {
  const commonService = inject(CommonService);
  const service = inject(onboardingService);
  const vehicleService = inject(VehicleService);
  const send = documentSender();
  const form = vehicleForm({ ...NUMBERS, taken: numberCheck(), ...rules });
  form.isCommercial.set(undefined);

  /** The digits after the bank's own prefix. */
  const tagNo = signal('');
  const documentType = signal('');
  const kind = computed(() => VEHICLE_DOCUMENTS.find(({ value }) => value === documentType()));
  /** By kind: a document is never filed as one of another kind. */
  const documents = signal<Documents>({});
  const document = computed(() => documents()[documentType()]);
  /** Those that the vehicle had before. */
  let stored: Documents = {};

  const saved = fetched(() => commonService.request(service.getVehicleDetails(vehicleId!)), { still: true });
  /** The vehicle's own record knows best whose it is. */
  const customerId = computed(() => saved.value()?.data?.customerId ?? handed.customerId);
  const request = computed(() => {
    const { vehicle, engine, chassis } = form.check.numbers();
    return customerVehicleRequest(
      {
        customerId: customerId(),
        vehicleId,
        vehicleNumber: vehicle,
        tagClassId: form.vehicle_class() || undefined,
        engineNumber: engine,
        chasisNumber: chassis,
        isCommercial: form.isCommercial(),
        tagSequenceNumber: tagNo() || null,
        ulipVehicleVerificationResponse: form.check.vehicleVerificationData(),
      },
      kind(),
      document()?.docId,
    );
  });
  /** What would be sent if nothing were entered. */
  const untouched = signal(request());
  async function getVehicleDetails(): Promise<void> {
    await saved.load();
    const record = saved.value()?.data;
    if (record) fill(record);
  }
  if (vehicleId !== undefined) void getVehicleDetails();

  function fill(record: CustomerVehicleRecord): void {
    const { vehicleNumber, engineNumber, chasisNumber, ulipVehicleVerificationResponse: registered } = record;
    const numbers = { vehicle: vehicleNumber, engine: engineNumber ?? undefined, chassis: chasisNumber ?? undefined };
    form.check.fix(numbers, registered ?? undefined);
    form.isCommercial.set(record.isCommercial ?? undefined);
    form.vehicle_class.set(String(record.tagClassId ?? ''));
    tagNo.set(record.tagSequenceNumber ?? '');
    const kept = VEHICLE_DOCUMENTS.filter(({ id }) => record[id]);
    stored = Object.fromEntries(
      kept.map(({ value, id, name, text }) => [value, { docId: record[id]!, name: record[name] ?? text }]),
    );
    documents.set(stored);
    documentType.set((kept.find(({ id }) => id !== 'additionalDocId') ?? kept.at(0))?.value ?? '');
    untouched.set(request());
  }

  /** Sends the file at once, and tells what went wrong, if anything did. */
  async function addDocument(file: File): Promise<string | undefined> {
    const sent = kind()!;
    const keep = (one?: KeptDocument): void => documents.update((all) => ({ ...all, [sent.value]: one }));
    keep(stored[sent.value]);
    const kept = await send(file, sent);
    if (typeof kept === 'string') return kept;
    keep({ docId: kept.docId, name: shortFileName(file.name) });
    return undefined;
  }

  /** A vehicle whose reply was lost is sent again, by the user or the browser, and refused then because it is there. */
  async function orListed(reply: Reply, vehicleNumber?: string): Promise<Reply> {
    if (isYes(reply, true) || vehicleId !== undefined || !vehicleNumber) return reply;
    const page = { pageNo: 0, vehicleNumber };
    const answer = await commonService.request(
      mobNo === undefined
        ? service.getVehicleList({ ...page, customerId: customerId()! })
        : service.getPendingVehicleList({ ...page, mobNo }),
    );
    const same = (one: CustomerVehicleRow) => one.vehicleNumber?.toUpperCase() === vehicleNumber.toUpperCase();
    const listed = answer.ok && answer.reply.data?.vehicles?.some(same);
    return listed ? { success: true, data: null, message: `${vehicleNumber} is in the customer's list.` } : reply;
  }

  return {
    form,
    customerId,
    tagNo,
    documentType,
    document,
    addDocument,
    /** Whether the fields can be filled in: those of a vehicle that is changed have to come first. */
    ready: computed(() => vehicleId === undefined || !!saved.value()?.data),
    missing: computed(() => vehicleId !== undefined && !saved.loading() && !saved.value()?.data),
    failure: saved.failure,
    getVehicleDetails,
    unsaved: computed(() => JSON.stringify(request()) !== JSON.stringify(untouched())),
    complete: computed(() => form.check.fixed() || (form.complete() && !!document())),
    details: computed(() =>
      form.details([
        { label: 'Tag Sequence Number', value: tagNo() },
        { label: 'Document Type', value: kind()?.text },
        { label: 'File Name', value: document()?.name },
      ]),
    ),
    /** Gives whether the vehicle is saved. */
    async confirmAddVehicle(): Promise<boolean> {
      const vehicle = request();
      const asked = vehicleService.confirmAddVehicleReseller(vehicle);
      const outcome = await commonService.change(
        asked.pipe(switchMap((reply) => orListed(reply, vehicle.vehicleNumber))),
        { toast: true, about: vehicle.vehicleNumber },
      );
      return outcome.state === 'done';
    },
  };
}

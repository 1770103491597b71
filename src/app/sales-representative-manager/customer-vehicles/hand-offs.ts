import type { CustomerStatus } from '../../../services/records/onboarding.records';
import type { Id } from '../../../services/records/records';

/** Whose vehicles the list of a customer in the pipeline shows. */
export interface CustomerVehiclesHandoff {
  id: Id;
  status?: CustomerStatus;
}

/** Whose vehicles the lists of an approved customer show. */
export interface IssuerCustomerHandoff {
  id: Id;
  mobNo: string;
}

/** Whom a vehicle is added for, or which one is changed. */
export interface AddVehicleHandoff {
  customerId: Id;
  vehicleId?: Id;
  status?: CustomerStatus;
}

export interface IssuerAddVehicleHandoff {
  customerId: Id;
  issuerCustomerId: Id;
}

import type { CustomerStatus } from '../../../services/records/onboarding.records';
import type { Id } from '../../../services/records/records';

/** Whose vehicles the list of a customer in the pipeline shows. */
export interface CustomerVehiclesHandoff {
  id: Id;
  status?: CustomerStatus;
  /** One of them is new: it is to be seen, whatever was searched for. */
  added?: boolean;
}

/** Whose vehicles the lists of an approved customer show. */
export interface IssuerCustomerHandoff {
  id: Id;
  mobNo: string;
}

/** Whom a vehicle is added for, or which one is changed. */
export interface AddVehicleHandoff {
  /** Missing where only the vehicle's own record has it: the issuing bank calls its customers by other ids. */
  customerId?: Id;
  vehicleId?: Id;
  status?: CustomerStatus;
}

export interface IssuerAddVehicleHandoff {
  customerId: Id;
  mobNo: string;
  issuerCustomerId: Id;
}

import type { Route } from '@angular/router';
import type { Option } from '../forms/picker-field.component';
import type { NumberRules } from './registry-check';

/** How adding a vehicle differs between the lists. */
export interface AddVehicleRules extends NumberRules {
  documentTypeList: readonly Option<string>[];
  /** The document goes up under the key that the backend gives the new vehicle, not under its kind. */
  keyFromReply?: boolean;
  commercialOnly?: boolean;
}

export const addVehicle = (rules: AddVehicleRules): Route => ({
  path: 'add-vehicle',
  data: { rules },
  loadComponent: () => import('./add-vehicle.component').then((file) => file.AddVehicleComponent),
});

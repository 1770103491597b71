/*
 * Supplies the shared add-vehicle page with sample texts, input patterns and the document kinds to
 * choose from.
 */
import type { AddVehicleRules } from '../../ui/add-vehicle/add-vehicle.route';

/**
 * The engine and chassis patterns need at least one character and take letters of either case:
 * "ab-12/3" fits, "AB_12" does not.
 */
export const addVehicleRules: AddVehicleRules = {
  examples: { vehicle: 'XY01AB1234', engine: '9Z8YXWV76U5432100', chassis: '0ABCD12EFGH34567' },
  problems: { vehicle: 'Enter valid vehicle number (eg.- XY02CD5678)' },
  allowed: { engine: /^[a-z\d\s~*/.-]+$/i, chassis: /^[a-z\d\s~*/.-]+$/i },
  documentTypeList: [
    { text: 'Registration book', value: 'RCBOOK' },
    { text: 'Other Document', value: 'OTHER' },
    { text: 'Vehicle front picture', value: 'FRONTPIC' },
    { text: 'Vehicle side picture', value: 'BACKPIC' },
    { text: 'FASTag', value: 'FASTag' },
    { text: 'Insurance', value: 'INSURANCE' },
  ],
};

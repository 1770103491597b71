import type { AddVehicleRules } from '../../ui/add-vehicle/add-vehicle.route';

export const addVehicleRules: AddVehicleRules = {
  examples: { vehicle: 'RJ14ZX5820', engine: '7T2KRDA41C5093816', chassis: '9W4LPNC27E518306' },
  vrnProblem: 'Enter valid vehicle number (eg.- UP32QW7415)',
  commercialOnly: true,
  keyFromReply: true,
  documentTypes: [
    { text: 'Registration book', value: 'Registration book' },
    { text: 'Additional document', value: 'Additional document' },
    { text: 'Vehicle front picture', value: 'Vehicle front picture' },
    { text: 'Vehicle side picture', value: 'Vehicle back picture' },
    { text: 'FASTag', value: 'FASTag' },
  ],
};

import { addIcons } from 'ionicons';
import { busOutline, carOutline } from 'ionicons/icons';

/** The icon set has none. */
const truckOutline =
  "data:image/svg+xml;utf8,<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 24 24' fill='none' stroke='currentColor' stroke-width='1.5' stroke-linecap='round' stroke-linejoin='round'><path d='M4.5 17H2V6h12v11H9.5M14 9.5h4l4 4V17h-2.5M14 17h.5'/><circle cx='7' cy='17' r='2.5'/><circle cx='17' cy='17' r='2.5'/></svg>";

const ICONS: Readonly<Record<string, string>> = {
  4: 'car-outline',
  7: 'bus-outline',
  8: 'bus-outline',
  9: 'bus-outline',
};

/** To be called by a page that shows the icons below. */
export const addVehicleIcons = (): void => addIcons({ busOutline, carOutline, truckOutline });

/** By the code of the vehicle's class; whatever is neither a car nor a bus counts as a truck. */
export const vehicleIcon = (vehicleClass?: string | number | null): string =>
  ICONS[Number(vehicleClass ?? 0)] ?? 'truck-outline';

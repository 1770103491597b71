/*
 * Visits the driver's profile both with and without a vehicle assigned.
 */
import type { Stop } from './stop.ts';

export const stops: Stop[] = [
  { screen: 'app-driver-profile', as: 'driver', at: '/driver-profile' },
  { screen: 'app-driver-profile', as: 'driverWithoutVehicle', at: '/driver-profile' },
];

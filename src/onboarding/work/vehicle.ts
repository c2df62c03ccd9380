/*
 * Carries what a courier tells about a vehicle and licence from the saved record to the form that
 * is sent. `courierFacts` fills each gap from `blank`, so later code meets no missing field. On
 * the way out, `vehicleFacts` has `isVehicle` check the text before it converts any of it.
 */
import { ensure } from '../../base/failure';
import type { RoleFacts, Vehicle as SavedVehicle } from '../../runtime/records/person';
import type { Of } from '../../base/schema';

export const capabilities = ['CLEAN_DRY', 'FOOD_SAFE', 'FRAGILE', 'THERMAL', 'CHILLED', 'FROZEN', 'BULKY', 'HEAVY', 'TROLLEY'] as const;
export const grounds = ['OWNED', 'RENTED', 'AUTHORIZED_USE'] as const;

/** What a courier has to show besides who they are, each of it for one application. */
export const courierEvidence = [
  'DRIVER_LICENSE',
  'VEHICLE_REGISTRATION',
  'VEHICLE_USE_RIGHT',
  'VEHICLE_FRONT',
  'VEHICLE_BACK',
  'VEHICLE_CABIN',
  'VEHICLE_PLATE',
] as const;

/**
 * Its names also decide which saved fields `filled` takes over: one that isn't here is dropped.
 */
const blank = {
  make: '',
  model: '',
  year: '',
  color: '',
  plate_original: '',
  plate_normalized: '',
  plate_country_code: '',
  registration_number: '',
  legal_owner_name: '',
  use_right_reference: '',
  load_capacity_kg: '',
  capability_valid_until: '',
  use_basis: 'OWNED',
  catalogue_match: 'MANUAL_REVIEW',
  clean_dry: false,
  food_safe: false,
  capabilities: [] as readonly string[],
};
export type Vehicle = typeof blank;

/** With what somebody wants to bring goods, and that they may drive it. */
export type CourierFacts = { readonly vehicle: Vehicle; readonly license_number: string; readonly license_country: string; readonly license_expiry: string };

/**
 * The year is saved as a number but held as text, so 2015 becomes '2015' and a missing one ''. For
 * the rest `??` replaces only null and undefined: a saved `false` or '' stays.
 */
const filled = (saved: SavedVehicle): Vehicle =>
  Object.fromEntries(Object.entries(blank).map(([name, empty]) => [name, name === 'year' ? String(saved.year ?? '') : (saved[name as keyof SavedVehicle] ?? empty)])) as Vehicle;

export const courierFacts = (data: Of<typeof RoleFacts>, country: string): CourierFacts => ({
  vehicle: filled(data.vehicle ?? {}),
  license_number: data.license_number ?? '',
  license_country: data.license_country ?? country,
  license_expiry: data.license_expiry ?? '',
});

/** Whether a vehicle can be as it is described. */
export function isVehicle({ year, load_capacity_kg }: Pick<Vehicle, 'year' | 'load_capacity_kg'>): boolean {
  const [built, load] = [Number(year), Number(load_capacity_kg)];
  // Empty text becomes 0 and fails both checks. Next year's models pass, and 2000.5 fails as no
  // whole year.
  return Number.isInteger(built) && built >= 1886 && built <= new Date().getFullYear() + 1 && Number.isFinite(load) && load > 0;
}

/** A vehicle as it is sent. */
export function vehicleFacts(vehicle: Vehicle) {
  ensure(isVehicle(vehicle), 'ONBOARDING_VEHICLE_FACT_INVALID');
  // Only the year turns into a number here; the load stays text.
  return { ...vehicle, year: Number(vehicle.year), plate_country_code: vehicle.plate_country_code.toUpperCase() };
}

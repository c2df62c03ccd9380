import type { SavedAddress } from '../runtime/records/person';

export type City = { readonly country_code: string; readonly city_id: string };

/** An address of which only the city is known, if that. */
export const newAddress = (id: string, near: City): SavedAddress => ({
  id,
  ...near,
  label: 'HOME',
  street_or_area: '',
  house_or_building: '',
  landmark: '',
  apartment: '',
  entrance: '',
  floor: 0,
  intercom: '',
  instructions: '',
  lat: '',
  lon: '',
  map_confirmed: false,
  point_source: 'USER_ENTERED_COORDINATES',
});

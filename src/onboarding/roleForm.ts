import type { RoleApplication } from '../runtime/records/person';
import { type CourierFacts, courierFacts, vehicleFacts } from './work/vehicle';

/** What somebody fills in to get a role in one city. */
export type RoleForm = {
  readonly country_code: string;
  readonly city_id: string;
  readonly market_ids: readonly string[];
  readonly category_ids: readonly string[];
  readonly legal_capacity_declared: boolean;
  readonly handling_notes: string;
  /** Only of a courier. */
  readonly courier?: CourierFacts;
};

const courierOf = (role: string | undefined, data: RoleApplication['data'], country: string) => role === 'COURIER' && { courier: courierFacts(data, country) };

export const blankRole = (country_code = '', role?: string): RoleForm => ({
  country_code,
  city_id: '',
  market_ids: [],
  category_ids: [],
  legal_capacity_declared: false,
  handling_notes: '',
  ...courierOf(role, {}, country_code),
});

export const formOf = ({ country_code, city_id, role_kind, data }: RoleApplication): RoleForm => ({
  country_code,
  city_id,
  market_ids: data.market_ids ?? [],
  category_ids: data.category_ids ?? [],
  legal_capacity_declared: data.legal_capacity_declared === true,
  handling_notes: data.handling_notes ?? '',
  ...courierOf(role_kind, data, country_code),
});

/** An application as it is sent. */
export const roleDraft = ({ courier, ...form }: RoleForm) => ({ ...form, ...(courier && { ...courier, vehicle: vehicleFacts(courier.vehicle) }) });

/** Another place has other markets and other goods. */
export const inCountry = (form: RoleForm, country_code: string): RoleForm => ({ ...inCity(form, ''), country_code });
export const inCity = (form: RoleForm, city_id: string): RoleForm => ({ ...form, city_id, market_ids: [], category_ids: [] });

/** The list with an id more or less; a full one takes no more. */
export function toggleId(ids: readonly string[], id: string, most: number): readonly string[] {
  if (ids.includes(id)) return ids.filter(each => each !== id);
  return ids.length < most ? [...ids, id] : ids;
}

/** Only these can still be changed and handed in. */
export const isOpen = (application: Pick<RoleApplication, 'state'> | undefined): boolean =>
  ['DRAFT', 'REJECTED'].includes(application?.state ?? 'DRAFT');

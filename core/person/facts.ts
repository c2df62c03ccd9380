import { isDeepStrictEqual } from 'node:util';
import type { Language } from '../../src/base/texts';
import type { AgreedDelivery } from '../../src/runtime/records/orders';
import type { PersonEvidence } from '../../src/runtime/records/person';
import { demoPeople } from '../demo';
import { type Code } from '../handoff/codes';
import { demoId } from '../market/goods';
import { cities, markets } from '../market/places';
import type { Operation } from '../operation';
import type { Body } from '../router';
import type { Reach } from '../world';
import { addressLine, homes } from './homes';

/** What somebody tells about themselves. */
export type Profile = { readonly current_revision: number; readonly data: Body };

/** A code on its way to a phone, for the profile as it was then. */
type PhoneCode = Code & { readonly profile_revision: number; readonly generation: number };

/** A photo that proves something: who somebody is, or what a place looks like. */
export type Evidence = Omit<PersonEvidence, 'decision'> & {
  readonly user: string;
  readonly photo: string;
  decision?: PersonEvidence['decision'];
};

/** What somebody wants to be in one city. */
export type Application = {
  readonly id: string;
  readonly user: string;
  readonly role_kind: string;
  readonly country_code: string;
  readonly city_id: string;
  readonly state: string;
  readonly current_revision: number;
  readonly data: Body;
  /** In which the person is answered. */
  readonly language?: Language;
};

/** Those who trade or buy already have told who they are. */
const unknown: readonly object[] = [demoPeople.firstTimer, demoPeople.applicant];
const known = Object.values(demoPeople).filter(person => 'password' in person && !unknown.includes(person));

export const profiles = () =>
  new Map<string, Profile>(
    known.map(({ id, full_name, phone }) => {
      const saved_addresses = id === demoPeople.buyer.id ? homes : [];
      const data = { full_name, phone, phone_country_code: 'TJ', person_country_code: 'TJ', birth_date: null, saved_addresses };
      return [id, { current_revision: 1, data }];
    }),
  );
export const provedPhones = () => new Map<string, unknown>(known.map(({ id, phone }) => [id, phone]));

/** Whether somebody has shown that the phone in their profile is theirs. */
export function isProved({ the, actor }: Pick<Operation, 'the' | 'actor'>): boolean {
  const phone = the(profiles).get(actor.id)?.data['phone'];
  return phone !== undefined && the(provedPhones).get(actor.id) === phone;
}

/** Whether an order is to go to one of somebody's addresses, as they have it now. */
export function hasSaved({ the, actor }: Pick<Operation, 'the' | 'actor'>, { saved_address_id, destination, address }: AgreedDelivery): boolean {
  const saved = (the(profiles).get(actor.id)?.data['saved_addresses'] ?? []) as readonly Body[];
  const own = saved.find(({ id }) => id === saved_address_id);
  return own !== undefined && isDeepStrictEqual(own, destination) && addressLine(own) === address;
}

export const phoneCodes = () => new Map<string, PhoneCode>();
export const evidence = (): Evidence[] => [];
export const portraits = () => new Map<string, { readonly evidence_id: string; readonly current_revision: number }>();

/** Who works for others in a town has been let by its office. */
export const applications = (): Application[] =>
  cities.flatMap(({ id: city_id, country_code }) => {
    const market_ids = markets.flatMap(market => (market.city_id === city_id ? [market.id] : []));
    const data = { market_ids, legal_capacity_declared: true };
    const approved = (role_kind: string, { id: user }: { id: string }): Application => ({
      id: demoId(`${role_kind} ${city_id}`), user, role_kind, country_code, city_id, state: 'APPROVED', current_revision: 3, data,
    });
    return market_ids.length ? [approved('KARVO', demoPeople.runner), approved('COURIER', demoPeople.courier)] : [];
  });

/** What those have said who may work as this now. */
export const approvedAs = ({ the }: Reach, role: string): readonly Application[] =>
  the(applications).filter(({ role_kind, state }) => role_kind === role && state === 'APPROVED');

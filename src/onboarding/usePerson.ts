import { useState } from 'react';
import { identity } from '../base/ids';
import type { RoleApplication } from '../runtime/records/person';
import { useKeyed } from '../ui/hooks/useKeyed';
import { useUnfinished } from '../ui/page/useUnfinished';
import type { Present } from '../ui/page/Presence';
import { serviceCountryAvailable } from '../ui/words/territories';
import { isComplete } from './profileForm';
import { blankRole, formOf, inCity, inCountry, isOpen, roleDraft, type RoleForm } from './roleForm';
import { nextStep, type Standing } from './steps';
import { type OwnProfile, useProfile } from './useProfile';

/** The roles that the app of a business offers. */
export const roles = ['BUSINESS_REPRESENTATIVE', 'STAFF_HELPER'] as const;
export type Role = (typeof roles)[number] | 'COURIER';

const nothing = {};
type Filling = {
  /** Whose application is on view. */
  readonly city?: string;
  /** What is typed for each city. */
  readonly typed?: Readonly<Record<string, RoleForm | undefined>>;
};

/** What the person wants to be, with one application for each city. */
function useRole(work: Present, { key, person, command, fields, reason }: OwnProfile, first: Role | undefined) {
  const [role, choose] = useKeyed(identity(key, first), first);
  const [{ city, typed: begun = {} }, go] = useUnfinished<Filling>(work, identity('role', role), nothing);
  const [saved, keepSaved] = useKeyed<RoleApplication | undefined>(identity(key, role), undefined);

  const own = person?.applications?.filter(({ role_kind }) => role_kind === role) ?? [];
  const at = (place: string | undefined) => own.find(({ city_id }) => city_id === place);
  const place = city ?? own[0]?.city_id ?? '';
  // Until the next read the form stands on what was just saved or handed in.
  const [last, see] = useState(person);
  if (last !== person) {
    see(person);
    keepSaved(undefined);
  }
  const waiting = saved !== undefined && saved.city_id === place;
  const application = waiting ? saved : at(place);
  // What was handed in stands as it was.
  const typed = isOpen(application) ? begun[place] : undefined;
  const home = fields.person_country_code;
  const form = typed ?? (application ? formOf(application) : blankRole(serviceCountryAvailable(home) ? home : '', role));

  const fill = (next: RoleForm) => go(latest => ({ city: next.city_id, typed: { ...latest.typed, [next.city_id]: next } }));

  return {
    role,
    choose,
    form,
    application,
    // What the server has by now, whichever way it got there, is no change.
    edited: typed !== undefined && !(application && identity(typed) === identity(formOf(application))),
    /** What the application still needs isn't known yet. */
    waiting,
    fill,
    chooseCountry: (next: string) => next !== form.country_code && fill(inCountry(form, next)),
    /** A city with an application opens it, and one for which something was begun goes on with that. */
    chooseCity: (next: string) => next !== form.city_id && (at(next) || begun[next] ? go(latest => ({ ...latest, city: next })) : fill(inCity(form, next))),
    save() {
      if (!role) return;
      const { country_code, city_id, courier, ...data } = form;
      const expected_revision = application?.current_revision ?? 0;
      void command.run(
        async api => api.saveRoleApplication({ ...roleDraft(form), role_kind: role, expected_revision, reason }),
        answer => {
          const { application_id: id = '', revision = expected_revision } = answer ?? {};
          keepSaved({ id, role_kind: role, state: 'DRAFT', country_code, city_id, current_revision: revision, data: { ...data, ...courier } });
          // What was typed meanwhile stays.
          go(latest => (latest.typed?.[city_id] === typed ? { city: city_id, typed: { ...latest.typed, [city_id]: undefined } } : latest));
        },
      );
    },
    submit() {
      if (!application) return;
      const { id, current_revision: expected_revision } = application;
      void command.run(
        api => api.submitRoleApplication(id, { expected_revision, reason }),
        () => keepSaved({ ...application, state: 'SUBMITTED', effective_state: null }),
      );
    },
  };
}

/** The person at work: who they are, how it is proved, and what they want to be. */
export function usePerson(work: Present, first: Role | undefined) {
  const profile = useProfile(work);
  const role = useRole(work, profile, first);
  const { command, fields, edited, overtaken, lost, save, retry } = profile;
  const standing: Standing = {
    busy: command.busy || role.waiting,
    pending: command.pending,
    overtaken,
    profile: { stored: Boolean(profile.profile), edited, complete: isComplete(fields) },
    lost,
    role: role.role && role,
  };
  const { step, enabled } = nextStep(standing);
  const acts = { checkingSave: () => undefined, retrySave: retry, save, saveRole: role.save, submit: role.submit };
  return { ...profile, role, standing, next: { step, enabled, act: acts[step] } };
}

export type Person = ReturnType<typeof usePerson>;

import { useState } from 'react';
import { identity } from '../base/ids';
import { merged } from '../base/merged';
import type { RoleApplication } from '../runtime/records/person';
import { useKeyed } from '../ui/hooks/useKeyed';
import { standing } from '../ui/page/useDraft';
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

/** An application as it is filled in, and over which state of it. */
type Filled = { readonly form: RoleForm; readonly revision: number };
type Edit = { readonly seen: Filled; readonly values: Filled };
type Filling = {
  /** Whose application is on view. */
  readonly city?: string;
  /** What is typed for each city. */
  readonly typed?: Readonly<Record<string, Edit | undefined>>;
};
const nothing: Filling = {};

/** What the person wants to be, with one application for each city. */
function useRole(work: Present, { key, person, command, fields, reason }: OwnProfile, first: Role | undefined) {
  const [role, choose] = useKeyed(identity(key, first), first);
  const [{ city, typed = {} }, go] = useUnfinished(work, identity('role', role), nothing);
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
  const home = fields.person_country_code;
  const blank: Filled = { form: blankRole(serviceCountryAvailable(home) ? home : '', role), revision: 0 };
  // What was handed in stands as it was.
  const edit = isOpen(application) ? typed[place] : undefined;
  const draft = standing(edit, application ? { form: formOf(application), revision: application.current_revision } : blank);
  const { form } = draft.values;

  const show = (there: string, next: Edit | undefined) => go(({ typed: latest }) => ({ city: there, typed: { ...latest, [there]: next } }));
  const fill = (next: RoleForm) => {
    const { seen, values } = next.city_id === place ? draft : { seen: blank, values: blank };
    show(next.city_id, { seen, values: { ...values, form: next } });
  };

  return {
    role,
    choose,
    form,
    application,
    draft: {
      ...draft,
      rebase: () => show(place, { seen: draft.record, values: merged(draft.values, draft.seen, draft.record) }),
      reset: () => show(place, undefined),
    },
    edited: draft.edited,
    /** What the application still needs isn't known yet. */
    waiting,
    fill,
    chooseCountry: (next: string) => next !== form.country_code && fill(inCountry(form, next)),
    /** A city with an application opens it, and one for which something was begun goes on with that. */
    chooseCity: (next: string) => next !== form.city_id && (at(next) || typed[next] ? go(latest => ({ ...latest, city: next })) : fill(inCity(form, next))),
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
          go(latest => {
            const now = latest.typed?.[city_id];
            const since = now && now !== edit ? { seen: { form, revision }, values: { ...now.values, revision } } : undefined;
            return { ...latest, typed: { ...latest.typed, [city_id]: since } };
          });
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
  const stands: Standing = {
    busy: command.busy || role.waiting,
    pending: command.pending,
    overtaken: overtaken || role.draft.overtaken,
    profile: { stored: Boolean(profile.profile), edited, complete: isComplete(fields) },
    lost,
    role: role.role && role,
  };
  const { step, enabled } = nextStep(stands);
  const acts = { checkingSave: () => undefined, retrySave: retry, save, saveRole: role.save, submit: role.submit };
  return { ...profile, role, standing: stands, next: { step, enabled, act: acts[step] } };
}

export type Person = ReturnType<typeof usePerson>;

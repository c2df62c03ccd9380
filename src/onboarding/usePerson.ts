import { useState } from 'react';
import { identity } from '../base/ids';
import { as, type Of } from '../base/schema';
import { type RoleApplication, SavedRole } from '../runtime/records/person';
import { useKeyed } from '../ui/hooks/useKeyed';
import { useRecorded } from '../ui/page/useCommand';
import { standing, useDraft } from '../ui/page/useDraft';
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

/** An application as it is filled in, over which state of it. */
type Filled = { readonly form: RoleForm; readonly revision: number };
const filled = (application: RoleApplication): Filled => ({ form: formOf(application), revision: application.current_revision });

/** An application on its way. */
type Sent = ReturnType<typeof roleDraft> & { readonly role_kind: string; readonly expected_revision: number };

/** What the person wants to be, with one application for each city. */
function useRole(work: Present, { key, person, command, fields, reason }: OwnProfile, first: Role | undefined) {
  const [role, choose] = useKeyed(identity(key, first), first);
  const [chosen, go] = useUnfinished<RoleForm | undefined>(work, identity('place', role), undefined);
  const [saved, keepSaved] = useKeyed<RoleApplication | undefined>(identity(key, role), undefined);

  const own = person?.applications?.filter(({ role_kind }) => role_kind === role) ?? [];
  const home = fields.person_country_code;
  // A city without an application begins with what was told for the one before.
  const begun = chosen ?? (own[0] ? formOf(own[0]) : blankRole(serviceCountryAvailable(home) ? home : '', role));
  const place = begun.city_id;
  // Until the next read the form stands on what was just saved or handed in.
  const [last, see] = useState(person);
  if (last !== person) {
    see(person);
    keepSaved(undefined);
  }
  const waiting = saved?.city_id === place;
  const application = waiting ? saved : own.find(({ city_id }) => city_id === place);
  const typed = useDraft<Filled>(work, identity('role', role, place), application ? filled(application) : { form: begun, revision: 0 });
  // What was handed in stands as it was.
  const draft = isOpen(application) ? typed : { ...typed, ...standing(undefined, typed.record) };
  const { form } = draft.values;

  const taken = ({ role_kind, expected_revision, country_code, city_id, ...data }: Sent, answer: Of<typeof SavedRole> | undefined) => {
    const { application_id: id = '', revision: current_revision = expected_revision } = answer ?? {};
    const next = { id, role_kind, state: 'DRAFT', country_code, city_id, current_revision, data };
    keepSaved(next);
    draft.saved(filled(next));
  };
  useRecorded((result, { path, body }) => {
    const sent = body as Sent;
    if (path === '/onboarding/applications' && sent.role_kind === role && sent.city_id === place) taken(sent, as(SavedRole, result));
  });

  return {
    role,
    choose,
    form,
    application,
    draft,
    edited: application ? draft.edited : chosen !== undefined,
    /** What the application still needs isn't known yet. */
    waiting,
    fill: (next: RoleForm) => (place ? draft.change({ form: next }) : go(next)),
    chooseCountry: (next: string) => next !== form.country_code && go(inCountry(form, next)),
    chooseCity: (next: string) => next !== place && go(inCity(form, next)),
    save() {
      if (!role) return;
      const sent = { ...roleDraft(form), role_kind: role, expected_revision: application?.current_revision ?? 0, reason };
      void command.run(
        api => draft.sending(() => api.saveRoleApplication(sent)),
        answer => taken(sent, answer),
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

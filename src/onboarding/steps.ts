import type { RoleApplication } from '../runtime/records/person';
import { serviceCountryAvailable } from '../ui/words/territories';
import { isOpen, type RoleForm } from './roleForm';
import { isVehicle } from './work/vehicle';

export type Standing = {
  /** Something is on its way. */
  readonly busy: boolean;
  /** The outcome of something isn't known: nothing else may be sent. */
  readonly pending: boolean;
  /** What is typed stands on an older profile than the server's, or on an older application. */
  readonly overtaken: boolean;
  readonly profile: { readonly stored: boolean; readonly edited: boolean; readonly complete: boolean };
  /** A save whose answer was lost: it is being looked for, or never arrived. */
  readonly lost?: 'waiting' | 'retry' | undefined;
  readonly role?: { readonly form: RoleForm; readonly edited: boolean; readonly application: RoleApplication | undefined } | undefined;
};

export type Step = 'checkingSave' | 'retrySave' | 'save' | 'saveRole' | 'submit';

const isFree = ({ busy, pending, overtaken }: Omit<Standing, 'profile'>): boolean => !busy && !pending && !overtaken;

/** The person's facts are saved, so that photos, a phone or a role can be added to them. */
export const isReady = ({ profile, ...standing }: Standing): boolean => isFree(standing) && profile.stored && !profile.edited;

/** Whether an application can be saved now, and handed in. */
export function roleGates({ role, ...standing }: Standing) {
  if (!role) return { maySave: false, maySubmit: false };
  const { form, edited, application } = role;
  const mayChange = isReady(standing) && serviceCountryAvailable(form.country_code) && isOpen(application);
  return {
    maySave: mayChange && form.city_id !== '' && (!form.courier || isVehicle(form.courier.vehicle)),
    maySubmit: mayChange && application !== undefined && !edited && !application.blockers?.length,
  };
}

/** What the main button does next, and whether it can now. */
export function nextStep(standing: Standing): { readonly step: Step; readonly enabled: boolean } {
  const { profile, lost, role } = standing;
  if (lost) return { step: lost === 'retry' ? 'retrySave' : 'checkingSave', enabled: lost === 'retry' && !standing.busy };
  if (!role || profile.edited || !profile.stored) {
    const isNew = profile.edited || !profile.stored;
    return { step: 'save', enabled: isFree(standing) && isNew && profile.complete };
  }
  const { maySave, maySubmit } = roleGates(standing);
  return role.application && !role.edited ? { step: 'submit', enabled: maySubmit } : { step: 'saveRole', enabled: maySave };
}

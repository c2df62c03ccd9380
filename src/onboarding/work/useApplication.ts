import { useEffect, useEffectEvent, useRef } from 'react';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { buyerDraftProfile, workApplicationDraft, type WorkApplicationDraft } from '../../runtime/profileDraft';
import type { OnboardingPerson } from '../../runtime/records/person';
import type { TolvarRuntime } from '../../runtime/runtime';
import type { TolvarSessionState } from '../../runtime/tolvarSession';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwner } from '../../ui/hooks/useOwner';
import type { Present } from '../../ui/page/Presence';
import { useCommand } from '../../ui/page/useCommand';
import { useRead } from '../../ui/page/useRead';
import { isOpen } from '../roleForm';
import { applicationIn, apply, dateInput, isSaved, type Photos, profileFor, proofOf, type Purpose, purposes, type Typed } from './apply';

type Application = WorkApplicationDraft;

/** Keeps as much of an application as the phone has room for: what was typed, and the photos that fit. Tells whether that is all of it. */
export async function keep(save: TolvarRuntime['saveWorkApplicationDraft'], { photos, ...typed }: Application, isNewest: () => boolean): Promise<boolean> {
  const parts: readonly Photos[] = [photos, ...Object.entries(photos).map(([purpose, photo]) => ({ [purpose]: photo })), {}];
  for (const part of parts) {
    const draft = workApplicationDraft({ ...typed, photos: part });
    if (!isNewest()) return true;
    if (draft && (await save(draft).then(() => true, () => false))) return Object.keys(part).length === Object.keys(photos).length;
  }
  return false;
}

/** The form as the server's own facts fill it, and at first those of the account. */
export function known({ profile, profile_seed, applications }: OnboardingPerson, account: TolvarSessionState['account']): Application {
  const facts = buyerDraftProfile(profile?.data ?? { ...account, ...profile_seed, birth_date: null });
  const [market_id = ''] = applications?.find(({ role_kind }) => role_kind === 'KARVO')?.data.market_ids ?? [];
  return { profile: { ...facts, birth_date: dateInput(facts.birth_date) }, market_id, photos: {} };
}

/** What somebody fills in to become a market runner. It stays on the phone, photos and all, until it is handed in. */
export function useApplication(present: Present) {
  const { runtime } = useOwner();
  const { key, actor, session } = present;
  const read = useRead(key, present, actor && (async api => {
    const [person, context, draft] = await Promise.all([api.personOnboarding(), api.applicationContexts(), runtime.loadWorkApplicationDraft().catch(() => null)]);
    ensure([person, context].every(({ actor_user_id }) => actor_user_id === actor), 'ONBOARDING_OWNER_CHANGED');
    return { person, country: context.country_code, draft };
  }));
  const command = useCommand(key, present, read.reload);
  const { person, country = '', draft = null } = read.value ?? {};

  // Nothing typed here yet: what was kept counts. What is handed in is forgotten.
  const [typed, type] = useKeyed<Application | null | undefined>(key, undefined);
  const begun = typed === undefined ? draft : typed;
  const own = person && known(person, session.account);
  const form = begun ?? own;
  const [isUnkept, warn] = useKeyed(key, false);
  const newest = useRef<Application | null>(null);
  const store = useEffectEvent(async (next: Application | null) => {
    newest.current = next;
    if (next) warn(!(await keep(runtime.saveWorkApplicationDraft, next, () => newest.current === next)));
    else await runtime.clearWorkApplicationDraft().catch(() => undefined);
  });
  useEffect(() => {
    if (typed !== undefined) void store(typed);
  }, [typed]);

  const at = useRead(identity(key, form?.market_id), present, form?.market_id && (api => api.market(form.market_id)));
  const market = at.value;
  const application = person && market && applicationIn(person, market);
  const isClosed = !isOpen(application);
  const isHere = application?.data.market_ids?.includes(form?.market_id ?? '') === true;
  // It was handed in, perhaps while nobody heard of it.
  const isOver = isClosed && isHere && begun !== null;
  const forget = useEffectEvent(() => type(null));
  useEffect(() => {
    if (isOver) forget();
  }, [isOver]);

  const facts = form && market && profileFor(form.profile, market);
  const has = (purpose: Purpose): boolean =>
    Boolean(form?.photos[purpose]) || Boolean(person && facts && isSaved(facts, person) && proofOf(person, purpose));
  const isComplete = Boolean(facts?.full_name.trim() && facts.phone.trim() && facts.birth_date && purposes.every(has));
  const change = (next: (latest: Application) => Partial<Application>) =>
    type(latest => {
      const now = latest ?? begun ?? own;
      return now && { ...now, ...next(now) };
    });
  return {
    read,
    /** Why nobody knows the market that was chosen. */
    unread: at.failure,
    command,
    country,
    form,
    market,
    /** The application of the market's city. */
    application,
    /** It was handed in for this very market. */
    isLocked: isClosed && isHere,
    /** It was handed in for another market there. */
    isElsewhere: isClosed && !isHere,
    isUnkept,
    has,
    isComplete,
    /** Photos prove what stood there when they were taken. */
    fill: (fields: Partial<Typed>) => change(({ profile }) => ({ profile: { ...profile, ...fields }, photos: {} })),
    choose: (market_id: string) => change(() => ({ market_id })),
    add: (purpose: Purpose, photo: Photos[Purpose]) => change(({ photos }) => ({ photos: { ...photos, [purpose]: photo } })),
    submit() {
      if (!facts || !market || !form) return;
      const { photos } = form;
      void command.run((api, ready) => apply(api, { facts, market, photos, ready }), () => type(null));
    },
  };
}

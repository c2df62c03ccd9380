import { useEffect, useEffectEvent } from 'react';
import { ensure } from '../base/failure';
import { pageSize, rows } from '../runtime/answers';
import { aboutAsked } from '../runtime/asked';
import { buyerDraftProfile } from '../runtime/profileDraft';
import type { PersonFacts, SavedAddress } from '../runtime/records/person';
import { useKeyed } from '../ui/hooks/useKeyed';
import { useNewest } from '../ui/hooks/useNewest';
import { useMoment } from '../ui/hooks/useMoment';
import { useOwner } from '../ui/hooks/useOwner';
import { useCommand } from '../ui/page/useCommand';
import { useRead } from '../ui/page/useRead';
import type { Present } from '../ui/page/Presence';
import { type Draft, type Fields, nextDraft, type ProfileEvent } from './profileForm';
import { useLostSave } from './useLostSave';

/** What every change of the person's own facts gives as its reason. */
const reasonOf = ({ part }: Pick<Present, 'part'>) =>
  part === 'BUYER' ? 'Buyer explicitly requested own profile/contact update' : 'User explicitly requested own profile or role update';

/** Under which name what somebody types is kept, by the part they take: each app of the family has its own. */
const drafts = { SELLER: 'Business', BUYER: 'Buyer', COURIER: 'Work', KARVO: 'Work' } as const;

const [mostApplications, mostPhotos, mostCountries] = [50, 100, 30];

/** A list as it was answered. One with more rows than were asked for is refused, and never shown in part. */
export function wholePage<Answer extends Parameters<typeof rows>[0]>(answer: Answer, most = pageSize): Answer {
  ensure(rows(answer).length <= most, 'ONBOARDING_PAGE_INVALID');
  return answer;
}

/** What a person tells about themselves. What they type is kept on the phone until it is saved. */
export function useProfile(work: Present) {
  const { runtime } = useOwner();
  const { key, actor } = work;
  const kind = drafts[work.part];
  const reason = reasonOf(work);
  const read = useRead(key, work, actor && (async ask => {
    const [person, countries, kept] = await Promise.all([
      ask.personOnboarding(),
      ask.onboardingCountries(),
      runtime[`load${kind}ProfileDraft`]().catch(() => null),
    ]);
    const { applications, evidence } = aboutAsked(person, { actor_user_id: actor });
    const fits = (applications ?? []).length <= mostApplications && (evidence ?? []).length <= mostPhotos;
    ensure(fits, 'ONBOARDING_ACTOR_BINDING_REQUIRED');
    return { person, countries: rows(wholePage(countries, mostCountries)), kept };
  }));
  const command = useCommand(key, work, read.reload);
  const { person, countries = [], kept = null } = read.value ?? {};

  const { phone: proof, phone_challenge: code, applications, evidence, portrait } = person ?? {};
  const ends = [
    person?.next_validity_boundary,
    proof?.valid_until,
    code?.deadline,
    ...(applications ?? []).flatMap(({ data }) => [data.valid_until, data.vehicle?.capability_valid_until]),
    evidence?.find(({ id }) => id === portrait?.evidence_id)?.valid_until,
  ];
  useMoment(ends, person?.server_time, read.reload);

  const [profile, keepSaved] = useNewest(key, person?.profile);
  const revision = profile?.current_revision ?? 0;

  const [typed, type] = useKeyed<Draft | undefined>(key, undefined);
  const held = typed === undefined ? kept : typed;
  const draft = nextDraft(held, { kind: 'loaded', profile });
  const isSettled = held !== null && draft === null;
  const [notice, tell] = useKeyed<'saved' | 'storage' | undefined>(key, undefined);
  const happen = (event: ProfileEvent) => type(latest => nextDraft(latest === undefined ? kept : latest, event));
  const store = useEffectEvent((next: Draft, done: boolean) => {
    // What was only read is there already.
    if (!person || (typed === undefined && next === kept)) return;
    if (done) {
      type(null);
      tell('saved');
      return;
    }
    const storing = next ? runtime[`save${kind}ProfileDraft`](next) : runtime[`clear${kind}ProfileDraft`]();
    storing.then(
      () => tell(latest => (latest === 'storage' ? undefined : latest)),
      () => tell('storage'),
    );
  });
  useEffect(() => store(draft, isSettled), [draft, isSettled]);

  const { full_name = '', phone = '', country_code = '' } = work.session.account ?? {};
  const account = { full_name, phone, phone_country_code: country_code, person_country_code: country_code };
  const fields = draft?.profile ?? buyerDraftProfile(profile?.data ?? account);

  const isSaved = (data: PersonFacts, now: number) => {
    keepSaved({ current_revision: now, data });
    tell('saved');
  };
  const send = (sent: PersonFacts, done?: () => void) => {
    const body = { ...sent, birth_date: sent.birth_date || null, expected_revision: revision, reason };
    void command.run(ask => ask.savePersonProfile(body), () => {
      happen({ kind: 'saved', facts: sent, revision: revision + 1 });
      isSaved(sent, revision + 1);
      done?.();
    });
  };
  const addresses = profile?.data?.saved_addresses ?? [];

  const { lost, retry } = useLostSave(work, command, kind, found => {
    happen({ kind: 'settled', ...found, actor });
    isSaved(found.body, found.receipt.revision);
  });
  const record = buyerDraftProfile(profile?.data ?? {});
  return {
    key,
    session: work,
    reason,
    read,
    command,
    person,
    profile,
    countries,
    fields,
    notice,
    edited: draft !== null,
    /** What is typed stands on an older profile than the server's. */
    overtaken: draft !== null && draft.base_revision !== revision,
    /** The profile as it is saved now. */
    record,
    /** The same as it was when somebody began to type. */
    seen: draft?.seen ?? {},
    rebase: () => happen({ kind: 'rebased', over: record, revision }),
    lost,
    edit(change: Partial<Fields>) {
      tell(undefined);
      happen({ kind: 'edited', over: fields, revision, change });
    },
    discard() {
      // An action of its own: why the last one failed has been read, and what the server has is read anew.
      void command.run(async () => happen({ kind: 'discarded' }));
    },
    addresses,
    /** What was told of the last save has been read. */
    goOn: () => tell(undefined),
    /** Saves what is typed. Addresses go back as they came. */
    save: (done?: () => void) => send({ ...fields, saved_addresses: addresses }, done),
    /** Saves these addresses, and nothing else that is typed. */
    saveAddresses: (saved_addresses: readonly SavedAddress[], done?: () => void) => send({ ...(profile?.data ?? fields), saved_addresses }, done),
    retry,
  };
}

export type OwnProfile = ReturnType<typeof useProfile>;

/*
 * Keeps what people tell about themselves and the proofs for it: profile, phone, photos and
 * portrait. Saving a profile raises its revision, and the steps that build on it ask for the
 * revision that the client has seen. A phone is proved by requesting a code and then confirming it
 * under the same revision. Photos are stored as evidence without a decision; approving a working
 * portrait also makes it the person's current one. State lives in maps and lists reached through
 * `the`, mostly keyed by the actor's id.
 */
import { randomUUID } from 'node:crypto';
import { PersonEvidence, PersonFacts } from '../../src/runtime/records/person';
import { isPhone } from '../accounts';
import { changes } from '../changes';
import { isOpen, isRight, shownCodes } from '../handoff/codes';
import { photos } from '../market/photos';
import { current, inBusiness, isDay, type Operation, post, postPhoto, put, read, readable } from '../operation';
import { pointIn } from '../own';
import { type Body, refuse } from '../router';
import { applications, evidence, isProved, phoneCodes, portraits, profiles, provedPhones } from './facts';
import { roleApplications, shownApplication } from './roles';
import { working } from './work';

/** The profile of whoever acts, in the revision that they have seen. */
function seenProfile({ the, actor, body }: Operation) {
  // Without a saved profile every handler that calls this stops here, so the profile has to be put
  // first.
  const profile = the(profiles).get(actor.id) ?? refuse(409, 'PERSON_PROFILE_REQUIRED');
  current(body['profile_revision'], profile.current_revision);
  return profile;
}

/** What a photo shows besides a person: something that belongs to their own application, or a point of a business for which they may speak. */
function subjectOf(request: Operation) {
  const { subject_id, subject_revision, business_id } = request.body;
  // An empty object adds nothing when spread into the evidence, so a photo may go without a
  // subject.
  if (!subject_id) return {};
  if (!business_id) {
    // Somebody else's application gets the same 404 as one that does not exist.
    const isOwn = request.the(applications).some(({ id, user }) => id === subject_id && user === request.actor.id);
    return isOwn ? { subject_id, subject_revision } : refuse(404, 'application_unknown');
  }
  // The right in the business is settled first; `pointIn` then searches the points within that
  // member's reach and refuses others with 403.
  const asked = inBusiness(request, String(business_id), 'business_manage');
  return { subject_id: pointIn(asked, subject_id), subject_revision, business_id: asked.at.business };
}

/** The code that is on its way, as anybody may see it. */
function phoneChallenge({ the, actor }: Pick<Operation, 'the' | 'actor'>): Body | null {
  const code = the(phoneCodes).get(actor.id);
  if (!isOpen(code)) return null;
  // Fields are picked by name, so whatever else the stored code holds stays out of the answer.
  const { id: challenge_id, profile_revision, generation, purpose, ends } = code;
  return { challenge_id, profile_revision, generation, purpose, state: 'AWAITING', deadline: new Date(ends).toISOString() };
}

/** Who somebody is, and what proves it. */
export const person = [
  read('/onboarding/me', request => {
    const { the, actor } = request;
    // The proved number is compared with the one in the profile now, so changing the phone ends
    // the proof without deleting anything.
    const verified = isProved(request);
    const profile = the(profiles).get(actor.id) ?? null;
    // Applications in any state count here. `every` is true of an empty list, hence the length
    // check for runners below.
    const own = the(applications).filter(({ user }) => user === actor.id);
    // Whoever only runs through markets is met there.
    const isRunner = own.length > 0 && own.every(({ role_kind }) => role_kind === 'KARVO');
    return {
      actor_user_id: actor.id,
      profile,
      applications: own.map(each => shownApplication(request, each)),
      evidence: the(evidence).filter(({ user }) => user === actor.id).map(({ photo: _photo, user: _user, ...shown }) => shown),
      phone: { required: true, verified, state: verified ? 'SMS_VERIFIED' : profile ? 'FORMAT_VALID_NOT_VERIFIED' : 'REQUIRED' },
      phone_challenge: verified ? null : phoneChallenge(request),
      portrait: the(portraits).get(actor.id) ?? null,
      real_phone_channel: 'SMS_PROVIDER',
      working_blockers: verified || isRunner ? [] : ['EXACT_VERIFIED_PHONE_REQUIRED'],
      server_time: new Date().toISOString(),
    };
  }),

  read('/application-contexts', ({ actor }) => ({ actor_user_id: actor.id, country_code: actor.country_code })),

  put('/onboarding/profile', ({ the, actor, body }) => {
    // The expected revision and the reason are taken out so that they are not read as facts of the
    // person.
    const { expected_revision, reason: _reason, ...facts } = body;
    const data = readable(PersonFacts, facts);
    // Null and missing values both pass, so a draft can be saved without a phone or birth date.
    if (data.phone != null && !isPhone(data.phone)) return refuse(422, 'PROFILE_PHONE_INVALID');
    if (data.birth_date != null && !isDay(data.birth_date)) return refuse(422, 'PROFILE_BIRTH_DATE_INVALID');
    // Zero stands for no profile yet: the first save expects 0 and creates revision 1.
    const present = the(profiles).get(actor.id)?.current_revision ?? 0;
    current(expected_revision, present);
    const revision = present + 1;
    // The new data replaces the old as a whole; nothing is merged from the earlier revision.
    the(profiles).set(actor.id, { data, current_revision: revision });
    return {
      user_id: actor.id,
      revision,
      result_kind: 'IMMUTABLE_PROFILE_DRAFT_RECEIPT',
      account_credentials_changed: false,
      historical_order_changed: false,
    };
  }),

  post('/onboarding/phone/challenges', request => {
    const { the, actor } = request;
    const { current_revision: profile_revision, data } = seenProfile(request);
    // Counts on from the code being replaced: a second request before confirming gets 2.
    // Confirming deletes the code, so the next one starts at 1 again.
    const generation = (the(phoneCodes).get(actor.id)?.generation ?? 0) + 1;
    const code = { ...the(shownCodes).make('PHONE_POSSESSION'), profile_revision, generation };
    // One code is kept per person, so this overwrites an earlier one. It must be stored before
    // `phoneChallenge` reads it back for the answer.
    the(phoneCodes).set(actor.id, code);
    the(shownCodes).send(actor.full_name, String(data['phone']), code);
    return phoneChallenge(request)!;
  }),

  post('/onboarding/phone/confirm', request => {
    const { the, actor } = request;
    const { data, current_revision } = seenProfile(request);
    const code = the(phoneCodes).get(actor.id);
    // A code made for revision 3 fails once the profile is saved as 4, even if the phone stayed
    // the same.
    const accepted = code?.profile_revision === current_revision && isRight(request, code);
    // A wrong code is an ordinary answer, not a refusal, and the entry is not deleted here.
    if (!accepted) return { accepted, code: 'PHONE_CODE_INVALID' };
    // The number itself is kept, since `isProved` compares it with the profile later.
    the(provedPhones).set(actor.id, data['phone']);
    the(phoneCodes).delete(actor.id);
    return { accepted };
  }),

  postPhoto('/onboarding/evidence', request => {
    const { the, actor, body } = request;
    const { purpose, sha256 } = body;
    const { current_revision: profile_revision } = seenProfile(request);
    // The subject is checked before the photo is added, so a refused subject leaves no photo
    // behind.
    const shown = readable(PersonEvidence, { id: randomUUID(), purpose, profile_revision, sha256, ...subjectOf(request) });
    const photo = the(photos).add(request, ['image/jpeg']);
    // The owner and the photo's key are added to the stored entry alone; the answer goes out
    // without them.
    the(evidence).push({ ...shown, user: actor.id, photo });
    return shown;
  }),

  read('/onboarding/evidence/{evidence}/thumbnail', async ({ the, actor, at }) => {
    // A photo of another person is answered like an unknown one.
    const { photo } = the(evidence).find(({ id, user }) => id === at.evidence && user === actor.id) ?? refuse(404, 'photo_unknown');
    const { bytes } = await the(photos).thumbnail(photo, 384);
    return { content_type: 'image/jpeg', content_base64: bytes.toString('base64') };
  }),

  post('/onboarding/portrait/reuse-own-approved', request => {
    const { the, actor, body } = request;
    // Called for its checks alone; the profile is not needed further.
    seenProfile(request);
    const portrait = the(portraits).get(actor.id) ?? refuse(409, 'APPROVED_PORTRAIT_REQUIRED');
    current(body['expected_portrait_revision'], portrait.current_revision);
    // The evidence stays the same and just the counter moves, say from 2 to 3, so a repeat with
    // the old number no longer matches.
    const next = { ...portrait, current_revision: portrait.current_revision + 1 };
    the(portraits).set(actor.id, next);
    return next;
  }),

  ...roleApplications,
  ...working,

  post('/office/evidence/{evidence}/approve', ({ the, actor, at }) => {
    const proof = the(evidence).find(({ id }) => id === at.evidence) ?? refuse(404, 'photo_unknown');
    // This changes the stored entry in place, so the owner's next `/onboarding/me` shows the
    // decision.
    proof.decision = 'APPROVED';
    if (proof.purpose === 'WORKING_PORTRAIT') {
      // A first portrait gets revision 1; a later approval replaces the evidence and counts on.
      const revision = the(portraits).get(proof.user)?.current_revision ?? 0;
      the(portraits).set(proof.user, { evidence_id: proof.id, current_revision: revision + 1 });
    }
    the(changes).add({ object_id: proof.id, actor: actor.id, others: [proof.user] });
    return { id: proof.id, decision: proof.decision };
  }),
];

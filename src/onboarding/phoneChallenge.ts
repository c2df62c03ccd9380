/*
 * Decides whether a phone code can still be typed, and turns a code the server turned down into an
 * error. currentPhoneChallenge judges a loaded person and gives back the challenge or undefined,
 * validPhoneCode checks what was typed, and accepted waits for the confirming request and then
 * resolves to nothing or throws. No state is kept between calls.
 */
import { isUuid } from '../base/ids';
import { isObject } from '../base/json';
import { refusalFacts } from '../runtime/failure';
import type { OnboardingPerson, PhoneChallenge } from '../runtime/records/person';

const secrets = ['code', 'qr_payload', 'token', 'password'];

/** The code that is on its way to the phone of this very profile, as long as it counts. */
export function currentPhoneChallenge({ phone, phone_challenge: challenge, profile, server_time }: OnboardingPerson): PhoneChallenge | undefined {
  // The key alone counts here, not its value: a challenge with code: undefined is dropped too.
  if (!challenge || phone?.verified || secrets.some(name => name in challenge)) return undefined;
  const { challenge_id, profile_revision, generation, purpose, state, deadline } = challenge;
  const isMeant = purpose === 'PHONE_POSSESSION' && state === 'AWAITING' && profile_revision === profile?.current_revision;
  // Numbers start at 1 and must be whole, so 0, 1.5 and the text '2' all fail.
  const isWhole = isUuid(challenge_id) && [generation, profile_revision].every(each => Number.isInteger(each) && each >= 1);
  // Both times come from the server, so the clock of the device doesn't matter. A missing or
  // unreadable time parses to NaN, which compares as false and gives undefined. A deadline equal
  // to server_time is already over.
  return isMeant && isWhole && Date.parse(deadline) > Date.parse(server_time ?? '') ? challenge : undefined;
}

export const validPhoneCode = (code: string): boolean => /^\d{6}$/.test(code);

const saysNo = (answer: unknown): string | undefined =>
  isObject(answer) && answer['accepted'] === false ? String(answer['code']) : undefined;
const refused = (detail: string) => Object.assign(new Error(detail), { response: { status: 422, data: { detail } } });

/** A code that the server doesn't accept is a refusal, however the server says so. */
export async function accepted(confirming: Promise<unknown>): Promise<void> {
  const answer = await confirming.catch((failure: unknown) => {
    // Object() turns a null or undefined failure into an empty object, so taking response out of
    // it can't throw.
    const { response } = Object(failure) as { response?: { data?: unknown } };
    // A failure that refusalFacts can already read goes on unchanged; the body is searched for
    // accepted: false only when it finds nothing.
    const code = refusalFacts(failure) === undefined ? saysNo(response?.data) : undefined;
    throw code ? refused(code) : failure;
  });
  // An answer that came without a failure can still say no. Only accepted: false counts, so an
  // answer without that field passes.
  const code = saysNo(answer);
  if (code) throw refused(code);
}

import type { JsonObject } from '../base/json';
import { merged } from '../base/merged';
import { buyerDraftProfile, buyerProfileFactsMatch, type PersonProfileDraft, type ProfileSaveReceipt, settleBuyerProfileDraft } from '../runtime/profileDraft';
import type { PersonFacts } from '../runtime/records/person';

/** A profile as the server has it; none before the first save. */
export type Profile = { readonly current_revision: number; readonly data?: PersonFacts | null | undefined } | null | undefined;
export type Fields = ReturnType<typeof buyerDraftProfile>;
export type Draft = PersonProfileDraft | null;

export type ProfileEvent =
  /** The person has typed something over what the form showed. */
  | { readonly kind: 'edited'; readonly over: Fields; readonly revision: number; readonly change: Partial<Fields> }
  /** The profile was read. */
  | { readonly kind: 'loaded'; readonly profile: Profile }
  /** These facts are saved, in this revision. */
  | { readonly kind: 'saved'; readonly facts: PersonFacts; readonly revision: number }
  /** A save whose answer was lost has turned out to be done. */
  | { readonly kind: 'settled'; readonly body: JsonObject; readonly receipt: ProfileSaveReceipt; readonly actor: string }
  /** Somebody else has saved this, and the person keeps what they typed over it. */
  | { readonly kind: 'rebased'; readonly over: Fields; readonly revision: number }
  | { readonly kind: 'discarded' };

/** What is typed and not saved, after something has happened. Addresses aren't typed here: those that were sent count. */
export function nextDraft(draft: Draft, event: ProfileEvent): Draft {
  switch (event.kind) {
    case 'edited': {
      const { over, revision, change } = event;
      const typed = draft ?? { base_revision: revision, profile: over, seen: over, section: null, edit_address: null, address_page: 'form' };
      return { ...typed, profile: { ...typed.profile, ...change } };
    }
    case 'loaded': {
      const { current_revision = 0, data } = event.profile ?? {};
      const isSaved = draft && current_revision > draft.base_revision && buyerProfileFactsMatch(draft.profile, data ?? {});
      return isSaved ? null : draft;
    }
    case 'saved': {
      // What stands on another revision has still to be held against this one.
      if (!draft || draft.base_revision !== event.revision - 1) return draft;
      const seen = buyerDraftProfile(event.facts);
      const profile = { ...draft.profile, saved_addresses: seen.saved_addresses };
      return buyerProfileFactsMatch(profile, seen) ? null : { ...draft, base_revision: event.revision, profile, seen };
    }
    case 'settled': {
      const { saved_addresses } = buyerDraftProfile(event.body);
      const typed = draft && { ...draft, profile: { ...draft.profile, saved_addresses } };
      return settleBuyerProfileDraft(typed, event.body, event.receipt, event.actor);
    }
    case 'rebased': {
      const { over, revision } = event;
      return draft && { ...draft, base_revision: revision, profile: merged(draft.profile, draft.seen ?? over, over), seen: over };
    }
    case 'discarded':
      return null;
  }
}

/** Without these nothing can be saved. */
export const isComplete = ({ full_name, phone, person_country_code, phone_country_code }: Fields): boolean =>
  [full_name, phone, person_country_code, phone_country_code].every(field => field.trim());

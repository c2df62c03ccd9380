// @vitest-environment node
import { expect, test } from 'vitest';
import { buyerDraftProfile, buyerProfileDraft } from '../runtime/profileDraft';
import { type Draft, nextDraft, type ProfileEvent } from './profileForm';

const actor = 'd0000000-0000-4000-8000-000000000001';
/**
 * buyerDraftProfile fills in the fields not given here, so these facts have the same shape as
 * those of a draft.
 */
const own = (full_name: string, saved_addresses: object[] = []) => buyerDraftProfile({ full_name, phone: '+992900000001', saved_addresses });
/**
 * Starting from null makes Firuza both the facts typed over and the ones remembered as seen, on
 * revision 3 unless a row says otherwise.
 */
const typed = (full_name: string, base_revision = 3): Draft =>
  nextDraft(null, { kind: 'edited', over: own('Firuza'), revision: base_revision, change: { full_name } });
/**
 * The typed drafts have no address. A save that carries this one shows that the addresses sent are
 * taken over and don't count as something unsaved.
 */
const home = [{ label: 'HOME' }];
const receipt = (revision: number) => ({
  user_id: actor,
  revision,
  result_kind: 'IMMUTABLE_PROFILE_DRAFT_RECEIPT',
  account_credentials_changed: false,
  historical_order_changed: false,
});
/**
 * The body was sent over revision 3 and the receipt names 4, the next one. A draft on revision 3
 * therefore belongs to this save, and one on revision 2 doesn't.
 */
const settled = (name: string): ProfileEvent => ({
  kind: 'settled',
  body: { ...own(name, home), expected_revision: 3 } as never,
  receipt: receipt(4),
  actor,
});

/** What is left unsaved, and on which revision it stands. */
test.each<[string, Draft, ProfileEvent, [string, number] | null]>([
  ['typing goes on from what was typed', typed('Fi'), { kind: 'edited', over: own('Other'), revision: 9, change: { phone: '1' } }, ['Fi', 3]],
  ['what is saved as it was typed is gone', typed('Zarina'), { kind: 'saved', facts: own('Zarina', home), revision: 4 }, null],
  ['what was typed during the save stays, on the new revision', typed('Zarina A'), { kind: 'saved', facts: own('Zarina'), revision: 4 }, ['Zarina A', 4]],
  ['the same once a lost save turns out to be done', typed('Zarina'), settled('Zarina'), null],
  ['and with more typed meanwhile', typed('Zarina A'), settled('Zarina'), ['Zarina A', 4]],
  ['what was typed over another revision stays as it is', typed('Zarina', 2), settled('Zarina'), ['Zarina', 2]],
  ['what the server has by now is gone', typed('Zarina'), { kind: 'loaded', profile: { current_revision: 4, data: own('Zarina') } }, null],
  ['somebody else’s change leaves it', typed('Zarina'), { kind: 'loaded', profile: { current_revision: 4, data: own('Madina') } }, ['Zarina', 3]],
  ['the person gives it up', typed('Zarina'), { kind: 'discarded' }, null],
])('%s', (_, draft, event, left) => {
  const next = nextDraft(draft, event);
  // A null draft passes through the && as null, so rows that expect nothing left compare with null
  // directly.
  expect(next && [next.profile.full_name, next.base_revision]).toEqual(left);
});

test('whoever keeps their edits takes over what has been changed elsewhere meanwhile, also after a restart', () => {
  const over = { ...own('Firuza'), phone: '+992900000002', birth_date: '1990-01-01' };
  // buyerProfileDraft reads the draft again, as after a restart, and the facts seen at first have
  // to survive that. Against them only the name was changed by the person, from Firuza to Zarina,
  // so Zarina stays while the new phone and birth date come from over.
  const kept = nextDraft(buyerProfileDraft(typed('Zarina')), { kind: 'rebased', over, revision: 4 });
  expect(kept).toMatchObject({ base_revision: 4, profile: { ...over, full_name: 'Zarina' } });
});

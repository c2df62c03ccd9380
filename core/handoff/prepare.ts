/*
 * Carries one handover at a seller's counter from claim to acceptance, playing both sides in turn.
 * The protocol actions go to one path, each with the revision and binding key just read from the
 * seller's view, and later steps use what earlier ones left there: a challenge, the money due, the
 * package revisions. Nothing is caught, so a call that throws ends the handover where it stands.
 */
import type { SellerPickup, ShownCode } from '../../src/runtime/records/handoff';
import type { Of } from '../../src/base/schema';
import type { Person } from '../talk';

type Given = { readonly business: string; readonly portion: string; readonly role: 'COURIER' | 'KARVO' | 'BUYER'; readonly work: string };

/** A seller gives everything that is ready to whoever has come for it, who pays in cash where that is due. */
export async function giveOut(seller: Person, collector: Person, { business: business_id, portion, role, work }: Given): Promise<void> {
  const path = `/protocol/seller-pickups/${portion}/${role}/${work}`;
  const about = `business_id=${business_id}`;
  const view = async () => (await seller.read(`${path}?${about}`)).data as unknown as SellerPickup;
  const act = async (person: Person, action: string, facts: object = {}) => {
    // Read anew for each action, so that what is sent belongs to the state after the previous
    // step.
    const { release_revision, binding_key } = await view();
    await person.write('POST', path, { ...(person === seller && { business_id }), action, release_revision, binding_key, reason: 'Demo', ...facts });
  };
  const codeOf = async (person: Person, purpose: string) => {
    const answer = await person.read(`${path}/show?purpose=${purpose}${person === seller ? `&${about}` : ''}`);
    return (answer.data as unknown as Of<typeof ShownCode>).showing_party_secret.code;
  };

  await act(seller, 'CLAIM');
  for (const person of [seller, collector]) await act(person, 'VISUAL_ATTEST', { person_seen: true });
  await act(collector, 'ISSUE');
  // The collector shows the code and the seller sends it back; for the money below the roles are
  // swapped.
  await act(seller, 'VERIFY', { code: await codeOf(collector, 'PICKUP_AUTHORIZATION'), challenge_id: (await view()).challenge?.challenge_id });
  const { required, amount, currency } = (await view()).money!;
  if (required) {
    await act(collector, 'MONEY_SENT', { amount, currency });
    await act(seller, 'MONEY_CLAIM', { amount, currency });
    await act(collector, 'MONEY_VERIFY', { code: await codeOf(seller, 'MONEY_RECEIPT'), challenge_id: (await view()).money?.challenge?.challenge_id });
  }
  const revisions = async () => Object.fromEntries((await view()).packages.map(({ package_id, revision }) => [package_id, revision]));
  const given = { business_id, portion_id: portion, assignment_generation: 1 };
  // A courier's packages go in one request; for the other roles each package needs its own.
  if (role === 'COURIER') await seller.write('POST', `/assignments/${work}/pickup/hand-over`, { ...given, package_revisions: await revisions() });
  else
    for (const [package_id, expected_revision] of Object.entries(await revisions()))
      await seller.write('POST', `/karvo/tasks/${work}/sourcing/hand-over`, { ...given, package_id, expected_revision });
  // Read again, since the hand-over above may have moved the revisions on.
  await act(collector, 'ACCEPT', { package_revisions: await revisions() });
}

// @vitest-environment node
import { expect, test } from 'vitest';
import { demoBusinesses, demoPeople } from '../demo';
import { service } from '../testing';

const core = service({ faults: true });
type Row = Record<string, unknown> & { id: string; binding: Record<string, string> };
const offersOf = async (person: Awaited<ReturnType<typeof core.person>>) =>
  (await person.read('/work-offers')).data['items'] as Row[];

test('an offer is answered once, in time, by whom it was made to', async () => {
  const [owner, seller] = [await core.person('owner'), await core.person('seller')];
  await core.call('POST', '/work-offers', { person: 'seller' });
  const [offer] = await offersOf(seller);
  const { id, binding } = offer!;
  expect(await offersOf(owner)).toEqual([]);
  const portion = `/businesses/${binding['business_id']}/portions/${binding['portion_id']}/fulfillment`;
  expect((await seller.read(portion)).data).toMatchObject({ order_revision: 1, work_offer: { id, generation: 1, state: 'OFFERED' } });

  const accept = (person: typeof seller, generation: number) => person.write('POST', `/work-offers/${id}/accept`, { generation });
  expect([(await accept(owner, 1)).status, (await accept(seller, 2)).status]).toEqual([404, 409]);
  expect((await accept(seller, 1)).data).toMatchObject({ state: 'ACCEPTED', can_accept: false });
  expect((await accept(seller, 1)).data).toEqual({ detail: 'WORK_OFFER_GENERATION_STALE' });
  expect((await seller.read(portion)).data).toMatchObject({ status: 'ACCEPTED', work_offer: { state: 'ACCEPTED' } });
});

test('an offer runs out, and its order is no longer to accept', async () => {
  const owner = await core.person('owner');
  const orders = async () => (await owner.read(`/businesses/${demoBusinesses.greens.id}/fulfillment-portions`)).data['items'];
  const before = await orders();
  await core.call('POST', '/work-offers', { seconds: 0 });
  expect(await orders()).toEqual(before);
  const [offer] = await offersOf(owner);
  expect(offer).toMatchObject({ state: 'EXPIRED', can_accept: false, can_decline: false });
  expect((await owner.write('POST', `/work-offers/${offer!.id}/decline`, { generation: 1 })).status).toBe(409);
});

test('whoever was dismissed takes on no work, and somebody else can have it', async () => {
  const [owner, packer] = [await core.person('owner'), await core.person('packer')];
  const greens = `/businesses/${demoBusinesses.greens.id}`;
  await core.call('POST', '/work-offers', { venue_kind: 'SHOPPING_CENTRE' });
  const [{ id, binding }] = (await offersOf(owner)) as [Row];
  await owner.write('POST', `/work-offers/${id}/accept`, { generation: 1 });
  const members = (await owner.read(`${greens}/members`)).data['items'] as { id: string; user_id: string }[];
  const memberOf = (person: { id: string }) => members.find(({ user_id }) => user_id === person.id)!.id;
  const offer = (person: { id: string }, expected_generation: number) =>
    owner.write('POST', `${greens}/portions/${binding['portion_id']}/merchant-staff-offers`, { membership_id: memberOf(person), expected_generation });

  const { data } = await offer(demoPeople.packer, 0);
  await owner.write('POST', `${greens}/members/${memberOf(demoPeople.packer)}/revoke`, { expected_revision: 1, reason: 'Gone' });
  expect((await packer.write('POST', `/work-offers/${String(data['id'])}/accept`, { generation: 1 })).status).toBe(404);
  expect((await offer(demoPeople.seller, 1)).data).toMatchObject({ state: 'OFFERED', actor_user_id: demoPeople.seller.id });
});

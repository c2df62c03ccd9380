// @vitest-environment node
import { afterEach, expect, test, vi } from 'vitest';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { demoMarkets } from '../market/places';
import { service } from '../testing';

const core = service({ faults: true });
const greens = `/businesses/${demoBusinesses.greens.id}`;
const view = ['business_view', 'points_view'];
afterEach(() => void vi.useRealTimers());

test('nobody gives rights that they lack, or takes a business from its owner', async () => {
  const [owner, seller] = [await core.person('owner'), await core.person('seller')];
  const invitation = { user_id: demoPeople.newcomer.id, trading_point_id: null, reason: 'Help' };
  const invite = async (permissions: readonly string[]) => owner.write('POST', `${greens}/members`, { ...invitation, permissions });
  expect((await seller.write('POST', `${greens}/members`, { ...invitation, permissions: view })).status).toBe(403);
  expect((await invite(['everything'])).status).toBe(403);
  const { data } = await invite(view);
  expect([data['status'], (await invite(view)).data['detail']]).toEqual(['INVITED', 'membership_already_exists']);

  const { items } = (await owner.read(`${greens}/members`)).data as { items: { id: string; role: string; current_revision: number }[] };
  const { id, current_revision: expected_revision } = items.find(({ role }) => role === 'OWNER')!;
  expect((await owner.write('POST', `${greens}/members/${id}/revoke`, { expected_revision, reason: 'Mine' })).status).toBe(403);
});

test('another name is put in force by the owner, and only while the business is as it was', async () => {
  const owner = await core.person('owner');
  const draft = (id: string, name: string, expected_business_revision: number) =>
    owner.write('PUT', `${greens}/profile-drafts/${id}/draft`, { expected_revision: 0, expected_business_revision, name, reason: 'a' });
  const [first, second] = [crypto.randomUUID(), crypto.randomUUID()];
  await draft(first, 'One', 1);
  await draft(second, 'Two', 1);
  const apply = async (id: string, expected_business_revision: number) =>
    (await owner.write('POST', `${greens}/profile-drafts/${id}/apply`, { expected_revision: 1, expected_business_revision, reason: 'a' })).data;
  expect(await apply(first, 1)).toMatchObject({ state: 'APPLIED', current_revision: 2 });
  expect(await apply(second, 2)).toEqual({ detail: 'PROFILE_BUSINESS_REVISION_STALE' });
  const helper = await core.person('helper');
  const body = { expected_revision: 0, expected_business_revision: 2, name: 'Three', reason: 'a' };
  const prepared = await helper.write('PUT', `${greens}/profile-drafts/${crypto.randomUUID()}/draft`, body);
  expect(prepared.data['data']).toMatchObject({ name: 'Three', assisted_by: { actor_id: demoPeople.helper.id } });
  const own = `${greens}/profile-drafts/${String(prepared.data['id'])}/apply`;
  expect((await helper.write('POST', own, { expected_revision: 1, expected_business_revision: 2 })).status).toBe(403);
  expect((await owner.write('POST', own, { expected_revision: 1, expected_business_revision: 2 })).status).toBe(200);
  const packer = await core.person('packer');
  expect((await packer.write('POST', `${greens}/profile-drafts/${second}/withdraw`, { expected_revision: 1 })).status).toBe(403);
});

const season = (valid_until: string) => ({
  expected_revision: 0,
  market_id: demoMarkets.keldora.id,
  commercial_subject_point_id: demoPoints.greensFront.id,
  point_id: demoPoints.greensFront.id,
  valid_from: '2026-12-23T08:00:00+05:00',
  valid_until,
});

test('a participation needs a time that ends after it begins, and the office alone decides on it', async () => {
  const owner = await core.person('owner');
  const path = `${greens}/market-participations/${crypto.randomUUID()}`;
  expect((await owner.write('PUT', `${path}/draft`, season('2026-12-23T02:00:00Z'))).status).toBe(422);
  expect((await owner.write('PUT', `${path}/draft`, season('2027-12-23T02:00:00Z'))).status).toBe(200);
  await owner.write('POST', `${path}/submit`, { expected_revision: 1 });
  const papers = [path.replace(/.*participations/, 'papers'), `applications/${demoMarkets.keldora.id}`, `contacts/${demoPoints.greensFront.id}`];
  for (const paper of papers) expect((await owner.write('POST', `/office${greens}/${paper}/decide`, { expected_revision: 2 })).status).toBe(403);
});

test('a member sees no points but those of the market to which they are limited', async () => {
  const [owner, packer] = [await core.person('owner'), await core.person('packer')];
  const members = `${greens}/members`;
  const { items } = (await owner.read(members)).data as { items: { id: string; user_id: string; current_revision: number }[] };
  const { id, current_revision } = items.find(({ user_id }) => user_id === demoPeople.packer.id)!;
  const pointsIn = async (market_id: string, expected_revision: number) => {
    const grant_scope = { mode: 'STAFF', valid_from: null, valid_until: null, market_id, facility_ids: null, actions: [] };
    await owner.write('PUT', `${members}/${id}`, { permissions: view, trading_point_id: null, grant_scope, expected_revision, reason: 'a' });
    await packer.write('POST', `/memberships/${id}/accept`, { expected_revision: expected_revision + 1, reason: 'a' });
    return ((await packer.read(`${greens}/trading-points`)).data as { items: object[] }).items.length;
  };
  expect(await pointsIn(demoMarkets.norvela.id, current_revision)).toBe(0);
  expect(await pointsIn(demoMarkets.keldora.id, current_revision + 2)).toBe(2);
});

test('what a seller says of a market is told to buyers once its office has decided on it', async () => {
  const [owner, buyer] = [await core.person('owner'), await core.person('buyer')];
  const { id: market, revision: expected_venue_revision, address } = demoMarkets.keldora;
  const said = { expected_venue_revision, address: 'Behind the mill' };
  const { data } = await owner.write('POST', `${greens}/points/${demoPoints.greensFront.id}/venue-corrections`, said);
  const told = async () => (await buyer.read(`/markets/${market}`)).data['address'];
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 60_000 });
  expect(await told()).toBe(address);
  await core.call('POST', '/habits', { habit: 'officeDecides', about: data['id'] });
  expect(await told()).toBe(said.address);
});

test('what a business is before the law is read by those who manage it', async () => {
  const [owner, seller] = [await core.person('owner'), await core.person('seller')];
  const application = `${greens}/venues/${demoMarkets.keldora.id}/onboarding`;
  const fields = { legal_name: 'Bahor LLC', governed_fields: { tax_number: '510012345' } };
  await owner.write('PUT', `${application}/steps/BUSINESS`, { expected_revision: 0, fields });
  const drafts = [(await owner.read(application)).data['draft'], (await seller.read(application)).data['draft']];
  expect(drafts).toEqual([{ BUSINESS: fields }, {}]);
});

test('a place given last is among the points of its business, however many there are', async () => {
  const owner = await core.person('owner');
  for (let number = 1; number <= 20; number++) {
    const id = crypto.randomUUID();
    const request = `${greens}/market-place-requests/${id}`;
    const draft = { expected_revision: 0, market_id: demoMarkets.keldora.id, addressing: { landmark: `Well ${number}` }, reason: 'a' };
    await owner.write('PUT', `${request}/draft`, draft);
    await owner.write('POST', `${request}/submit`, { expected_revision: 1, reason: 'a' });
    await core.call('POST', '/habits', { habit: 'officeDecides', about: id });
  }
  const { items } = (await owner.read(`${greens}/trading-points`)).data as { items: object[] };
  expect(items.at(-1)).toMatchObject({ label: 'Well 20' });
});

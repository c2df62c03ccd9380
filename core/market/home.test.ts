// @vitest-environment node
import { expect, test } from 'vitest';
import { demoBusinesses, demoPoints } from '../demo';
import { service } from '../testing';

const core = service();
const greens = `/businesses/${demoBusinesses.greens.id}`;
const rows = (answer: { data: Record<string, unknown> }) => answer.data['items'] as Record<string, unknown>[];

test('a business lists its orders page by page, and a member of one point only those of that point', async () => {
  const [owner, seller, helper] = [await core.person('owner'), await core.person('seller'), await core.person('helper')];
  const path = `${greens}/fulfillment-portions?limit=20`;
  const first = await owner.read(`${path}&offset=0`);
  const second = await owner.read(`${path}&offset=20`);
  // A full first page with more behind it and a second page that ends the list fit 21 to 40
  // portions, so demo data outside that range breaks this line.
  expect([rows(first).length, first.data['has_more'], second.data['has_more']]).toEqual([20, true, false]);
  const states = new Set(rows(first).map(row => row['fulfillment_state']));
  // Further states may occur, but these six have to turn up among the first twenty rows, so the
  // order of the list matters here too.
  for (const state of ['AGREED_PENDING_FULFILLMENT', 'ACCEPTED', 'PREPARING', 'READY', 'HANDED_OVER', 'COMPLETED'])
    expect(states).toContain(state);

  const own = rows(await seller.read(path));
  // Comparing sets fails on an empty page as well as on a row of another point, so the seller has
  // to see something.
  expect(new Set(own.map(row => row['trading_point_id']))).toEqual(new Set([demoPoints.greensFront.id]));
  expect((await helper.read(path)).data).toEqual({ detail: 'business_permission_denied' });

  const elsewhere = rows(first).find(row => row['trading_point_id'] === demoPoints.greensBack.id)!;
  const whole = `${greens}/portions/${String(elsewhere['id'])}/fulfillment`;
  expect((await owner.read(whole)).data).toMatchObject({ id: elsewhere['id'], status: elsewhere['fulfillment_state'] });
  // The seller has `fulfillment_manage` in this business and still gets 404, since the portion
  // belongs to the back point.
  expect((await seller.read(whole)).status).toBe(404);
});

test('each city has its businesses, and a person other rights in each of them', async () => {
  const owner = await core.person('owner');
  const cities = rows(await owner.read('/commerce-map/own-cities'));
  expect(cities.length).toBe(3);
  const roles = await Promise.all(
    cities.map(async ({ country_code, city_id }) => {
      const [business] = rows(await owner.read(`/businesses?country_code=${country_code}&city_id=${city_id}`));
      const context = await owner.read(`/businesses/${String(business!['id'])}/operations/context`);
      return context.data['membership_role'];
    }),
  );
  // `owner` is a plain member of spices alone, hence the one MEMBER. Sorting keeps the order of
  // the cities out of the comparison.
  expect(roles.toSorted()).toEqual(['MEMBER', 'OWNER', 'OWNER']);
});

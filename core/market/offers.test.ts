// @vitest-environment node
import { expect, test } from 'vitest';
import { emptyDraft, listingFacts } from '../../src/business/listings/draft';
import { demoBusinesses, demoPoints } from '../demo';
import { service } from '../testing';
import { demoId } from './goods';
import { demoMarkets } from './places';

/**
 * All tests here share this one service, so what one test writes is still there for the next.
 */
const core = service();
const greens = `/businesses/${demoBusinesses.greens.id}/offers`;
const { greensFront, greensBack } = demoPoints;
/**
 * The demo offers derive their product ids from the same kind of text, so this has to keep the
 * form 'product' and a name.
 */
const product_id = demoId('product Parsley');
const parsley = { ...listingFacts({ ...emptyDraft, title: 'Parsley', unit_price: '2.50', currency_code: 'TJS' }), product_id };

test('an offer is written in the revision that its seller saw, and keeps its history', async () => {
  const seller = await core.person('seller');
  const created = await seller.write('POST', greens, { ...parsley, trading_point_id: greensFront.id });
  expect(created.data).toMatchObject({ status: 'UNPUBLISHED', current_revision: 1, current_policy: { unit: 'bunch' } });
  const offer = `${greens}/${String(created.data['id'])}`;
  const change = (expected_revision: number) => seller.write('PUT', offer, { ...parsley, unit_price: '3', expected_revision });
  expect((await change(1)).data).toMatchObject({ current_revision: 2, data: { unit_price: '3' } });
  // The first change moved the offer to revision 2, so the same expected revision 1 is now out of
  // date. The refusal adds no revision, which is why the state request below expects 2.
  expect((await change(1)).data).toEqual({ detail: 'tolvar_revision_conflict' });

  const state = (status: string) => seller.write('POST', `${offer}/state`, { status, expected_revision: 2 });
  // The offer has a point and no moderation, so the missing photo is the reason left for whyNot to
  // give.
  expect((await state('PUBLISHED')).data).toEqual({ detail: 'FRESHNESS_PHOTO_STALE' });
  // The latest revision comes first. Two entries also show that neither the conflict nor the
  // refused publication was recorded.
  expect((await seller.read(`${offer}/revisions`)).data).toMatchObject([{ revision: 2 }, { revision: 1, data: { unit_price: '2.50' } }]);
  expect((await seller.read(`${offer}/preview`)).data).toMatchObject({ revision: 2, freshness: { PHOTO: 'MISSING', PRICE: 'CURRENT' } });
});

test('buyers hear of a new batch once its seller has said that it is there', async () => {
  const owner = await core.person('owner');
  // demo builds offer ids from the point's id and the goods' name; another order of the parts
  // would name no offer.
  const id = demoId(`offer ${demoPoints.tea.id} tea`);
  const labels = async () => ((await owner.read(`/offers/${id}`)).data['discovery_labels'] as { kind: string }[]).map(({ kind }) => kind);
  expect(await labels()).toEqual([]);
  // An arrival needs a batch reference, which the demo tea offer has. Demo offers start at
  // revision 1.
  const claim = { dimension: 'BATCH', evidence: 'SELLER_CONFIRMATION', confirm_new_arrival: true, expected_revision: 1 };
  expect((await owner.write('POST', `/businesses/${demoBusinesses.tea.id}/offers/${id}/freshness`, claim)).status).toBe(200);
  expect(await labels()).toEqual(['NEW_ARRIVAL']);
});

// Each row spoils one field of a body that is otherwise accepted. '0.0' is well formed but has no
// digit above zero, and the blank title is empty once trimmed.
test.each([
  ['without a price', { unit_price: '0.0' }],
  ['in another currency', { currency_code: 'UZS' }],
  ['without a name', { listing: { title: ' ' } }],
  ['of goods that nobody knows', { product_id: undefined }],
])('an offer %s is refused', async (_what, change) => {
  const owner = await core.person('owner');
  expect((await owner.write('POST', greens, { ...parsley, trading_point_id: greensBack.id, ...change })).status).toBe(422);
});

test('a member of one point offers nothing elsewhere, and a helper publishes nothing', async () => {
  const [seller, helper] = [await core.person('seller'), await core.person('helper')];
  // The first point belongs to the seller's own business and the second to another one; both are
  // refused alike.
  for (const { id } of [greensBack, demoPoints.bakery])
    expect((await seller.write('POST', greens, { ...parsley, trading_point_id: id })).status).toBe(403);
  const draft = await helper.write('POST', greens, { ...parsley, trading_point_id: greensBack.id });
  const publish = { status: 'PUBLISHED', expected_revision: 1 };
  // This draft has no photo either, but the helper's grant is checked before whyNot runs, so the
  // answer names the scope and not the photo.
  expect((await helper.write('POST', `${greens}/${String(draft.data['id'])}/state`, publish)).data).toEqual({
    detail: 'HELPER_DRAFT_SCOPE_REQUIRED',
  });
});

test('an offer for a market gets one place there, once', async () => {
  const owner = await core.person('owner');
  // Without a trading_point_id, placeOf falls back to the market, which leaves the offer open for
  // a later place.
  const created = await owner.write('POST', greens, { ...parsley, draft_market_id: demoMarkets.keldora.id });
  const place = `${greens}/${String(created.data['id'])}/initial-place`;
  const bind = (expected_revision: number) =>
    owner.write('POST', place, { expected_revision, trading_point_id: greensBack.id });
  expect((await bind(1)).data).toMatchObject({ trading_point_id: greensBack.id, draft_market_id: null });
  // Binding made revision 2, so expecting 2 gets past the revision check and the refusal comes
  // from the place already being set.
  expect((await bind(2)).data).toEqual({ detail: 'OFFER_INITIAL_PLACE_ALREADY_BOUND' });
});

test('the seller says whether couriers collect at the point', async () => {
  const owner = await core.person('owner');
  const path = `/courier/businesses/${demoBusinesses.greens.id}/points/${greensFront.id}/picking-permission`;
  expect((await owner.read(path)).data).toMatchObject({ allowed: false, revision: 1 });
  const allow = () => owner.write('PUT', path, { allowed: true, expected_revision: 1 });
  expect((await allow()).data).toMatchObject({ allowed: true, revision: 2 });
  // The same request still expects revision 1, but the first one has raised it to 2.
  expect((await allow()).status).toBe(409);
});

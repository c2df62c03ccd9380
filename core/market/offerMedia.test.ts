// @vitest-environment node
import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import Jimp from 'jimp-compact';
import { expect, test } from 'vitest';
import { exactPublicOffer } from '../../src/business/listings/media/exactPublicOffer';
import type { PublicOffer, SellerOffer } from '../../src/runtime/records/offers';
import { createTolvarAPI } from '../../src/runtime/api';
import { runtimeOver } from '../../src/testing/runtime';
import { clientOf } from '../../src/testing/server';
import { thumbnailBinding, validThumbnail } from '../../src/ui/media/thumbnail';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { service } from '../testing';
import { demoId } from './goods';
import { demoMarkets } from './places';

/**
 * The tests share this service, but each writes only to offers that no other test writes to.
 * That's why they can all count revisions from 1.
 */
const core = service();
const offersOf = (business: { id: string }) => `/businesses/${business.id}/offers`;
const greens = offersOf(demoBusinesses.greens);
/**
 * The point is part of the hashed text, so melons at the front and at the back are two offers with
 * separate revisions.
 */
const idOf = (point: { id: string }, name: string) => demoId(`offer ${point.id} ${name}`);
const melon = `${greens}/${idOf(demoPoints.greensFront, 'melon')}`;
const cucumbers = idOf(demoPoints.greensFront, 'cucumbers');

/** A photo of its own for every call: the bytes after a JPEG's end make no difference to it. */
let taken = 0;
function photo(name = 'melon', more = 1) {
  // The counter fills the added bytes: the first photo ends in 1, the second in 2, and so their
  // digests differ. A byte holds 256 values, so later photos of the same name and length would
  // repeat. A large `more` makes a large file.
  const end = Buffer.alloc(more, (taken += 1));
  const bytes = Buffer.concat([readFileSync(join(__dirname, 'photos', `${name}.jpg`)), end]);
  return { content_base64: bytes.toString('base64'), sha256: createHash('sha256').update(bytes).digest('hex') };
}
/**
 * Takes a new photo at each call. A test that wants to send the same one again has to keep the
 * result.
 */
const shot = (expected_revision: number) => ({
  expected_revision,
  reason: 'SELLER_EXPLICIT_CURRENT_LISTING',
  ...photo(),
  capture_provenance: 'DEVICE_APP_CAMERA',
  app_capture: { source: 'CURRENT_APP_CAMERA', captured_at: new Date().toISOString() },
});

test('a photo counts once, whole, and for the revision that the seller saw', async () => {
  const seller = await core.person('seller');
  const first = shot(1);
  const send = (body: object, key?: string) => seller.write('POST', `${melon}/primary-photo`, body, key);
  // Both refused attempts must leave the offer at revision 1 and the photo unused, or the accepted
  // one below would fail.
  expect(await send({ ...first, sha256: 'a'.repeat(64) })).toMatchObject({ status: 422, data: { detail: 'photo_digest_mismatch' } });
  expect(await send({ ...first, capture_provenance: 'DEVICE_APP_CAMERA_DEV' })).toMatchObject({ status: 422 });

  const accepted = await send(first, 'photo-1');
  expect(accepted.data).toMatchObject({ current_revision: 2, checklist: { freshness: { PHOTO: 'CURRENT' } } });
  // The same key with the same body gets the first answer again. Treated as a new request it would
  // meet a conflict, since the offer is at revision 2 by now.
  expect((await send(first, 'photo-1')).data).toEqual(accepted.data);
  // The photo is new here, so only the old revision can be the reason.
  expect(await send(shot(1))).toMatchObject({ status: 409, data: { detail: 'tolvar_revision_conflict' } });
  // The other way round: the revision is right and the photo is used. The revision has to be
  // right, because the listing is checked before the digest is looked up.
  expect(await send({ ...first, expected_revision: 2 })).toMatchObject({
    data: { detail: 'CURRENT_CAMERA_PHOTO_ALREADY_USED_TAKE_NEW_PHOTO' },
  });
});

test('buyers see the published offer of its seller, with photos that the app accepts', async () => {
  const owner = await core.person('owner');
  const path = `${greens}/${cucumbers}`;
  const before = (await owner.read(`/offers/${cucumbers}`)).data;
  expect(before).toMatchObject({ orderable: false, primary_photo_current: false });

  // A helper's photo is a draft, whatever is confirmed besides: the one that buyers see is as old as it was.
  await (await core.person('helper')).write('POST', `${path}/primary-photo`, shot(1));
  // The helper's photo has taken the offer from revision 1 to 2. This confirmation makes it 3,
  // which the owner's photo then names.
  await owner.write('POST', `${path}/freshness`, { dimension: 'PRICE', evidence: 'SELLER_CONFIRMATION', expected_revision: 2 });
  expect((await owner.read(`/offers/${cucumbers}`)).data).toMatchObject({ primary_photo_current: false });

  await owner.write('POST', `${path}/primary-photo`, shot(3));
  const own = (await owner.read(path)).data as SellerOffer;
  const offer = (await owner.read(`/offers/${cucumbers}`)).data as PublicOffer;
  const { country_code: country, city_id: city, id: venue } = demoMarkets.keldora;
  const scope = { country, city, venue, business: demoBusinesses.greens.id, point: demoPoints.greensFront.id };
  // `orderable` was false before the owner's photo, so this holds only if that photo reached what
  // buyers see. The check itself is the one from the app's own sources.
  expect(offer.orderable && exactPublicOffer(offer, own, scope)).toBe(true);

  const binding = thumbnailBinding('REGISTERED_SELLER', offer)!;
  const query = `revision=${binding.revision}&photo_id=${binding.photo}&size=256`;
  const answer = await owner.read(`/offers/${cucumbers}/primary-photo/thumbnail?${query}`);
  const { content_base64, width } = validThumbnail(answer.data, binding);
  // The picture is decoded and measured, so the stated width has to be true of the bytes and not
  // just of the answer.
  expect((await Jimp.read(Buffer.from(content_base64, 'base64'))).bitmap).toMatchObject({ width, height: 256 });
  // The photo came with the revision in the binding. One revision earlier the offer didn't have it
  // yet, hence 404.
  const older = `revision=${binding.revision - 1}&photo_id=${binding.photo}`;
  expect((await owner.read(`/offers/${cucumbers}/primary-photo/thumbnail?${older}`)).status).toBe(404);

  // What was ordered before the price changed is still shown by it.
  const terms = { listing: { title: 'Cucumbers' }, unit_price: '9', currency_code: 'TJS', availability: 'AVAILABLE' };
  expect((await owner.write('PUT', path, { ...terms, expected_revision: own.current_revision })).status).toBe(200);
  // The new price raises the revision but keeps the photo. The old query still lies between the
  // revision that brought the photo and the current one, which is the range the thumbnail accepts.
  const still = (await owner.read(`/offers/${cucumbers}/primary-photo/thumbnail?${query}`)).data;
  expect(validThumbnail(still, binding).photo_evidence_id).toBe(binding.photo);
});

test('a large photo lies on the phone before it leaves, and arrives as it was taken', async () => {
  const owner = await core.person('owner');
  const runtime = runtimeOver(clientOf(core.url(), owner.token), { actor: demoPeople.owner.id });
  const api = createTolvarAPI(runtime, () => 0);
  const sambusa = idOf(demoPoints.bakery, 'sambusa');
  // The second photo replaces the content and digest of the one inside `shot`. Its 900,000 extra
  // bytes alone come to 1.2 million characters in base64.
  const large = { ...shot(1), ...photo('sambusa', 900_000) };
  await api.primaryPhoto(demoBusinesses.bakery.id, sambusa, large);
  expect(await api.offer(sambusa)).toMatchObject({ revision: 2, primary_photo_current: true });
  // Nothing may be left waiting to be sent once the offer shows the photo.
  expect(await runtime.pending()).toBeNull();
});

test('further photos illustrate an offer, up to its limit, and a page can show them', async () => {
  const owner = await core.person('owner');
  const flatbread = idOf(demoPoints.bakery, 'flatbread');
  const path = `${offersOf(demoBusinesses.bakery)}/${flatbread}/supplemental-photo`;
  // One after another, because each photo names the revision that the one before it left. The
  // three take the offer from 1 to 4.
  for (const expected_revision of [1, 2, 3]) {
    const added = await owner.write('POST', path, { expected_revision, ...photo('flatbread') });
    expect(added.data['current_revision']).toBe(expected_revision + 1);
  }
  // Revision 4 is current, so this 409 comes from the limit and not from a conflict: three photos
  // are there, and a fourth is one too many.
  expect((await owner.write('POST', path, { expected_revision: 4, ...photo() })).status).toBe(409);

  const binding = thumbnailBinding('REGISTERED_SELLER', (await owner.read(`/offers/${flatbread}`)).data as PublicOffer)!;
  const image = `/offers/${flatbread}/supplemental-photos/${binding.photo}`;
  // The photo is looked up in the history entry of revision 4, so it's found only if that entry
  // lists it.
  validThumbnail((await owner.read(`${image}/thumbnail?revision=4&size=256`)).data, binding);
  // A plain fetch without the owner's token, as an image on a page is loaded.
  const page = await fetch(`${core.url()}/api/tolvar${image}`);
  expect([page.status, page.headers.get('content-type')]).toEqual([200, 'image/jpeg']);
});

test('whoever adds photos to goods on sale shows them at once, and nothing of a helper’s draft that waits', async () => {
  const [helper, owner] = [await core.person('helper'), await core.person('owner')];
  const id = idOf(demoPoints.greensFront, 'dill');
  const terms = { listing: { title: 'Dill' }, unit_price: '0.01', currency_code: 'TJS', availability: 'AVAILABLE' };
  // The helper's price makes revision 2, a draft that waits, while buyers stay at revision 1.
  await helper.write('PUT', `${greens}/${id}`, { ...terms, expected_revision: 1 });
  const before = (await owner.read(`/offers/${id}`)).data as PublicOffer;
  // The owner's photos count from the draft, so they name revisions 2 and 3. They're also put into
  // the published offer, whose own revision doesn't move.
  await owner.write('POST', `${greens}/${id}/primary-photo`, shot(2));
  await owner.write('POST', `${greens}/${id}/supplemental-photo`, { expected_revision: 3, ...photo() });

  const offer = (await owner.read(`/offers/${id}`)).data as PublicOffer;
  // Neither the helper's price of 0.01 nor the draft's revision may show through.
  expect(offer).toMatchObject({ unit_price: '3.50', revision: 1 });
  expect(offer.photo_evidence_id).not.toBe(before.photo_evidence_id);
  const binding = thumbnailBinding('REGISTERED_SELLER', offer)!;
  // Buyers ask with revision 1, although the photo was added later. The published offer gets a
  // second history entry for revision 1 in front of the old one, and the search takes the first
  // that matches.
  const further = `/offers/${id}/supplemental-photos/${binding.photo}/thumbnail?revision=1&size=256`;
  expect(validThumbnail((await owner.read(further)).data, binding).photo_purpose).toBe('SUPPLEMENTAL_PRESENTATION');
});

test('a draft is nobody else’s business', async () => {
  const seller = await core.person('seller');
  const helper = await core.person('helper');
  const draft = idOf(demoPoints.greensBack, 'melon');
  // The seller belongs to the front point and this draft to the back one, so it's answered as if
  // it didn't exist.
  expect((await seller.write('POST', `${greens}/${draft}/primary-photo`, shot(1))).status).toBe(404);
  // This melon is at the seller's own point and open to their changes, yet the path for buyers
  // doesn't show it.
  expect((await seller.read(`/offers/${idOf(demoPoints.greensFront, 'melon')}`)).status).toBe(404);
  // The helper's membership names no point, so the back one is within reach. Revision 1 still
  // holds because the refused attempt changed nothing.
  expect((await helper.write('POST', `${greens}/${draft}/primary-photo`, shot(1))).status).toBe(200);
});

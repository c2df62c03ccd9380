/*
 * Puts dill on sale at a given point by writing to the offers of one demo business, with no screen
 * involved. An offer takes three writes in a fixed order: it is created, gets its photo and is
 * published, and each later write names the revision the one before left behind. Every write goes
 * through one helper that throws unless the answer is 200, so a test stops at the step that
 * failed.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { demoBusinesses } from '../core/demo';
import { sha256 } from '../core/digest';
import { demoId } from '../core/market/goods';
import type { Person } from '../core/talk';
import { reason } from '../src/runtime/bindings';
import type { SellerOffer } from '../src/runtime/records/offers';
import { isWritten } from './words';

const picture = readFileSync(join(__dirname, '../core/market/photos/dill.jpg'));
let taken = 0;

/** A photo counts only once. What follows the end of a JPEG makes it another file and the same picture. */
function photo() {
  // The text and the digest below are both made from this one buffer, so they agree. The counter
  // rises before it is used: the first photo ends in "1", the second in "2".
  const bytes = Buffer.concat([picture, Buffer.from(String((taken += 1)))]);
  return {
    content_base64: bytes.toString('base64'),
    sha256: sha256(bytes),
    capture_provenance: 'DEVICE_APP_CAMERA',
    app_capture: { source: 'CURRENT_APP_CAMERA', captured_at: new Date().toISOString() },
  };
}

const priced = (title: string, unit_price: string) => ({
  listing: { title, description: '' },
  unit_price,
  currency_code: 'TJS',
  availability: 'AVAILABLE',
});

/** Somebody who sells dill at a point without a screen. */
export function stall({ read, write }: Person, point: { readonly id: string }) {
  const path = `/businesses/${demoBusinesses.greens.id}/offers`;
  const act = async (method: string, where: string, facts: object) => {
    // The facts come after the reason, so a caller could replace it with its own.
    const { status, data } = await write(method, path + where, { reason, ...facts });
    if (status !== 200) throw new Error(`${method} ${where}: ${JSON.stringify(data)}`);
    return data as unknown as SellerOffer;
  };
  return {
    /** Puts more of it on sale, under a name of its own. */
    async offer(title: string, price = '3.50'): Promise<string> {
      isWritten(title);
      const { id } = await act('POST', '', { trading_point_id: point.id, product_id: demoId('product dill'), ...priced(title, price) });
      // A new offer stands at revision 1 and the photo makes it 2, which publishing then names.
      // Another write in between would need these numbers changed.
      await act('POST', `/${id}/primary-photo`, { expected_revision: 1, ...photo() });
      await act('POST', `/${id}/state`, { expected_revision: 2, status: 'PUBLISHED' });
      return id;
    },
    async price(id: string, title: string, price: string) {
      // Read afresh, since an offer may have been repriced any number of times and a fixed
      // revision would fit only once.
      const { current_revision: expected_revision } = (await read(`${path}/${id}`)).data as unknown as SellerOffer;
      await act('PUT', `/${id}`, { expected_revision, ...priced(title, price) });
    },
  };
}

import type { SellerPortion } from '../../src/runtime/records/portions';
import type { talkTo } from '../talk';

type Person = Awaited<ReturnType<ReturnType<typeof talkTo>['person']>>;

/** Somebody accepts an order and prepares it just as it was ordered, a package for each kind of goods. */
export async function prepareOrder(person: Person, business: string, portion: string): Promise<void> {
  const path = `/businesses/${business}/portions/${portion}/fulfillment`;
  const { lines = [] } = (await person.read(path)).data as unknown as SellerPortion;
  const prepared = lines!.map(({ id, snapshot: { quantity } }, index) => ({
    order_line_id: id,
    actual_quantity: quantity.requested_quantity,
    package_count: 1,
    package_labels: [`P${index + 1}`],
  }));
  for (const [action, facts] of Object.entries({ accept: { can_fulfill: true }, preparation: { lines: prepared }, ready: {} })) {
    const { order_revision, fulfillment } = (await person.read(path)).data as unknown as SellerPortion;
    await person.write('POST', `${path}/${action}`, { reason: 'Demo', order_revision, expected_revision: fulfillment?.current_revision, ...facts });
  }
}

// @vitest-environment node
import { expect, test } from 'vitest';
import { quoteDestination, reason } from '../../src/runtime/bindings';
import type { Order } from '../../src/runtime/records/orders';
import { deliveryTo, homes } from '../person/homes';
import { sendRunners } from '../runners/prepare';
import { service } from '../testing';

const core = service({ faults: true });
const [, work] = homes;

test('a buyer agrees to what a delivery costs, up the stairs, and sellers go on as before', async () => {
  const buyer = await core.person('buyer');
  // The habit answers with a list, and its first entry is the order that the rest of the test
  // works on.
  const [{ id }] = (await core.call('POST', '/habits', { habit: 'buyerOrders' })).data as unknown as [{ id: string }];
  const path = `/orders/${id}/service-quotes`;
  const order = async () => (await buyer.read(`/orders/${id}`)).data as Order;
  // Read once and reused in `bound` for all that follows: asking for a price leaves the order's
  // revision alone, and agreeing to one is what raises it.
  const { context_generation, current_revision: expected_order_revision } = await order();
  const bound = { reason, context_generation, expected_order_revision };
  // Starts from floor 4 without a lift, climbed twice, and lets `facts` replace single fields. The
  // generation counts the quotes made so far, 0 before the first.
  const ask = (expected_service_generation: number, facts: object = {}) => {
    const saved = { ...deliveryTo(work!), lat: '38.5', lon: '68.7', floor: '4', required_stair_trips: '2', suitable_working_elevator: false };
    const destination = quoteDestination({ ...saved, ...facts }, work!.country_code, work!.city_id);
    return buyer.write('POST', path, { ...bound, expected_service_generation, destination });
  };
  expect((await ask(0, { destination: { ...work, floor: 9 } })).data).toEqual({ detail: 'DELIVERY_ADDRESS_CHANGED' });
  expect((await ask(0, { floor: '4a' })).data).toEqual({ detail: 'delivery_destination_invalid' });
  // The two refused asks made no quote, so the generation is still 0. With a lift no trips are
  // charged, whatever `required_stair_trips` says.
  const lifted = (await ask(0, { suitable_working_elevator: true })).data;
  await sendRunners(buyer, id);
  // Floor 4 at 1 a floor is 3 × 2 × 1 = 6.00; with 10.00 for the runner, 37.62 becomes 53.62.
  const upstairs = (await ask(1)).data;
  // Three floors, climbed twice, and a runner who goes for the goods.
  expect([lifted['data'], upstairs['data']]).toMatchObject([
    { components: { stair_fee: '0.00', total_buyer_exposure: '37.62' } },
    { components: { stair_fee: '6.00', maximum_fee: '10.00', total_buyer_exposure: '53.62' } },
  ]);
  expect((await ask(1)).data).toEqual({ detail: 'tolvar_revision_conflict' });

  const accept = () =>
    buyer.write('POST', `${path}/accept`, { ...bound, quote_id: upstairs['id'], quote_revision: 1, service_generation: upstairs['generation'], consent: true });
  expect((await accept()).status).toBe(200);
  // The same body again, but the order has moved on since, so one quote can't be agreed to twice;
  // the check below finds the revision raised by exactly one.
  expect((await accept()).data).toEqual({ detail: 'tolvar_revision_conflict' });
  const agreed = await order();
  expect(agreed).toMatchObject({ current_revision: expected_order_revision + 1, data: { service_agreement: { quote_id: upstairs['id'], consent: true } } });
  // It goes where the price was asked for: the address says where that is.
  expect([agreed.data.delivery, agreed.data.service_agreement!.quote!.truth!.destination]).toMatchObject([deliveryTo(work!), { lat: work!.lat, lon: work!.lon }]);

  const owner = await core.person('owner');
  const { business_id } = agreed.data.lines![0]!.snapshot;
  const portion = `/businesses/${business_id}/portions/${agreed.fulfillment!.portions![0]!.id}/fulfillment`;
  // The seller still names order revision 1 after the buyer's agreement, and gets through.
  expect((await owner.write('POST', `${portion}/accept`, { reason, order_revision: 1, expected_revision: 1, can_fulfill: true })).status).toBe(200);
});

// @vitest-environment node
import { expect, test } from 'vitest';
import type { WorkOffer } from '../../src/runtime/records/workOffers';
import type { PaymentAttempt, SellerPortion } from '../../src/runtime/records/portions';
import { demoBusinesses, demoPoints } from '../demo';
import { demoId } from '../market/goods';
import { deliveryTo, homes } from '../person/homes';
import { service } from '../testing';
import { order as place } from './prepare';

const core = service({ faults: true });
const greens = `/businesses/${demoBusinesses.greens.id}`;
const reason = 'DEVICE_APP_DIRECT_READY';

type Person = Awaited<ReturnType<typeof core.person>>;
/**
 * The rows are strings only by the cast. The first row is what the caller ordered takes as the new
 * order; elsewhere only the step itself matters.
 */
const happens = async (habit: string) => (await core.call('POST', '/habits', { habit })).data as unknown as Record<string, string>[];
const portionOf = async (person: Person, id: string) =>
  (await person.read(`${greens}/portions/${id}/fulfillment`)).data as unknown as SellerPortion;

/** Does something with a portion as it is now, or as it was. */
async function act(person: Person, id: string, action: string, facts: object = {}, seen?: SellerPortion) {
  // Without seen, both revisions are read right before the write, so a refusal comes from the
  // action itself and not from an outdated copy. Passing an older portion sends its old revisions,
  // which is how a conflict is brought about.
  const { order_revision, fulfillment } = seen ?? (await portionOf(person, id));
  const body = { reason, order_revision, expected_revision: fulfillment?.current_revision, ...facts };
  return person.write('POST', `${greens}/portions/${id}/fulfillment/${action}`, body);
}

/** The portion of what a buyer orders next. */
async function ordered(person: Person): Promise<string> {
  const [order] = await happens('buyerOrders');
  const rows = (await person.read(`${greens}/fulfillment-portions`)).data['items'] as SellerPortion[];
  return rows.find(({ order_id }) => order_id === order!['id'])!.id;
}

test('an order is accepted, prepared as agreed and packed before it is ready, and paid by transfer', async () => {
  const [owner, packer] = [await core.person('owner'), await core.person('packer')];
  const id = await ordered(packer);
  // This copy predates the acceptance. It gives the second accept below its outdated revisions,
  // and save the ids of the lines.
  const fresh = await portionOf(packer, id);
  expect((await act(packer, id, 'preparation', { lines: [] })).status).toBe(409);
  expect((await act(packer, id, 'accept', { can_fulfill: true })).data).toMatchObject({ status: 'ACCEPTED' });
  // A portion's current_revision goes up with each move, so the number in the earlier copy no
  // longer matches once the portion is accepted.
  expect((await act(packer, id, 'accept', { can_fulfill: true }, fresh)).data).toEqual({ detail: 'fulfillment_revision_conflict' });

  const save = (tomatoes: string, dill: string, labels: string[] = ['A', 'B'], expiry_date: string | null = null) => {
    const facts = [tomatoes, dill].map((actual_quantity, index) => ({
      order_line_id: fresh.lines![index]!.id,
      actual_quantity,
      package_count: 1,
      package_labels: labels.slice(index, index + 1),
      expiry_date,
    }));
    return act(packer, id, 'preparation', { lines: facts });
  };
  expect((await act(packer, id, 'ready')).data).toEqual({ detail: 'PREPARATION_MISSING' });
  expect((await save('1.6 kg', '2')).data).toEqual({ detail: 'stock_quantity_invalid' });
  expect((await save('1.7', '2')).data).toEqual({ detail: 'actual_weight_outside_agreement' });
  expect((await save('1.6', '2', [7 as never])).data).toEqual({ detail: 'body_invalid' });
  expect((await save('1.6', '2', ['A', 'B'], '2027-1-5')).data).toEqual({ detail: 'expiry_date_invalid' });
  // Dill goes by count, so 3 is refused where 2 was agreed.
  expect((await save('1.6', '3')).data).toEqual({ detail: 'actual_count_must_equal_agreement' });
  // Repeated labels are saved rather than refused. They show up as a blocker, which the next save
  // with distinct labels clears.
  expect((await save('1.6', '2', ['A', 'A'])).data).toMatchObject({ ready_blockers: ['PACKAGING_INCOMPLETE'] });
  expect((await save('1.6', '2')).data).toMatchObject({ status: 'PREPARING', ready_blockers: [] });
  expect((await act(packer, id, 'ready')).data).toMatchObject({ status: 'READY' });
  const history = (await owner.read(`${greens}/portions/${id}/fulfillment/history`)).data as unknown as { state: string }[];
  // Two saves went through, yet PREPARING stands here once: move raises the revision each time but
  // adds a row only when the status changes. Refused calls leave no row either.
  expect(history.map(({ state }) => state)).toEqual(['AGREED_PENDING_FULFILLMENT', 'ACCEPTED', 'PREPARING', 'READY']);

  await happens('buyerArranges');
  await happens('courierComes');
  const { assignment_reference: assignment } = await portionOf(owner, id);
  const about = `business_id=${demoBusinesses.greens.id}&portion_id=${id}`;
  const pickup = await owner.read(`/assignments/${assignment!.id}/pickup?${about}`);
  expect(pickup.data['packages']).toMatchObject([{ binding: { package_label: 'A' } }, { binding: { package_label: 'B' } }]);

  await happens('buyerPays');
  const payments = `/assignments/${assignment!.id}/participant-payments`;
  const [paid] = (await owner.read(`${payments}?${about}`)).data['attempts'] as { attempt: PaymentAttempt }[];
  // The amount follows the prepared quantities: 1.6 × 12.80 for the tomatoes is 20.48, 2 × 3.50
  // for the dill is 7.00, together 27.48.
  expect(paid!.attempt).toMatchObject({ state: 'PAYER_REPORTED_SENT', data: { amount: '27.48', currency: 'TJS' } });
  const { attempt_id, revision, data } = paid!.attempt;
  // Everything but the amount is fixed from the attempt as it was read. A mismatch must leave the
  // attempt's revision alone, since the second call sends the same expected_revision and has to
  // succeed.
  const confirm = (received_amount: string) =>
    owner.write('POST', `${payments}/confirm`, {
      reason,
      business_id: demoBusinesses.greens.id,
      portion_id: id,
      assignment_generation: assignment!.generation,
      plan_id: data.plan_id,
      attempt_id,
      expected_revision: revision,
      received_amount,
    });
  expect((await confirm('26')).data).toEqual({ detail: 'received_amount_mismatch' });
  expect((await confirm('27.48')).data['attempts']).toMatchObject([{ attempt: { state: 'RECIPIENT_CONFIRMED_RECEIVED' } }]);
});

// Ten are ordered at 12.80 each and nine are packed. Unpaid, the goods cost 9 × 12.80 = 115.20;
// with the payment made before the packing they stay at 10 × 12.80 = 128.00.
test.each([
  ['cost what they weigh', [], '115.20'],
  ['stay at what was paid for them before', ['buyerArranges', 'courierComes', 'buyerPays'], '128.00'],
])('weighed goods %s', async (_what, habits, cost) => {
  const [buyer, owner] = [await core.person('buyer'), await core.person('owner')];
  const agreement = { settlement_family: 'C', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id: order, portions: [id = ''] } = await place(buyer, [{ goods: 'tomatoes', quantity: '10' }], agreement);
  await act(owner, id, 'accept', { can_fulfill: true });
  // The habits run one after the other in the order of the list, and all of them before the
  // preparation: the second case needs the payment to come ahead of the final weight.
  for (const habit of habits) await happens(habit);
  const [line] = (await portionOf(owner, id)).lines!;
  await act(owner, id, 'preparation', { lines: [{ order_line_id: line!.id, actual_quantity: '9', package_count: 1, package_labels: ['A'] }] });
  await act(owner, id, 'ready');
  expect((await buyer.read(`/orders/${order}/expenses`)).data).toMatchObject({ expense_categories: { goods: cost }, goods: [{ amount: cost, basis: 'ACTUAL' }] });
});

test('nobody prepares an order any more that its buyer has cancelled', async () => {
  const [owner, buyer] = [await core.person('owner'), await core.person('buyer')];
  const { id, portions: [own = ''] } = await place(buyer, [{ goods: 'dill' }], { settlement_family: 'C', receipt_method: 'BUYER_PICKUP' });
  await act(owner, own, 'accept', { can_fulfill: true });
  const { current_revision: order_revision } = (await buyer.read(`/orders/${id}`)).data;
  await buyer.write('POST', `/orders/${id}/goods-recovery/cancellations/request`, { order_revision, reason: 'Not today' });
  // The helper act reads the portion first, so the revisions it sends are current. The
  // cancellation is what refuses this, ahead of any complaint about the empty list of lines.
  expect((await act(owner, own, 'preparation', { lines: [] })).data).toEqual({ detail: 'ORDER_CANCELLED' });
  expect((await owner.read(`${greens}/portions/${own}/fulfillment`)).data).toMatchObject({ ready_blockers: ['ORDER_CANCELLED'] });
});

test('a member of one point reaches no order of another, and only who may prepare prepares', async () => {
  const [packer, helper] = [await core.person('packer'), await core.person('helper')];
  // The id is derived from the id of the other point, so the portion can be named without anybody
  // having to read it first.
  const elsewhere = demoId(`portion ${demoPoints.greensBack.id} 14`);
  const body = { reason, order_revision: 1, expected_revision: 1, can_fulfill: true };
  const accept = (person: Person) => person.write('POST', `${greens}/portions/${elsewhere}/fulfillment/accept`, body);
  // For the packer, who belongs to another point, the portion isn't there at all, hence 404. The
  // helper is turned away for lacking the right, hence 403.
  expect([(await accept(packer)).status, (await accept(helper)).status]).toEqual([404, 403]);
});

test('the owner offers declined work anew, and elsewhere than in a market gives it to an employee', async () => {
  const owner = await core.person('owner');
  const bakery = `/businesses/${demoBusinesses.bakery.id}`;
  const offers = async () => (await owner.read('/work-offers')).data['items'] as WorkOffer[];
  await core.call('POST', '/work-offers', { business: demoBusinesses.bakery.id, venue_kind: 'SHOPPING_CENTER' });
  const [offer] = await offers();
  const { id, generation, binding } = offer!;
  await owner.write('POST', `/work-offers/${id}/decline`, { generation });
  const portion = `${bakery}/portions/${binding!.portion_id}`;
  const again = (expected_generation: number) => owner.write('POST', `${portion}/seller-work-offers`, { expected_generation, reason });
  // The calls run from left to right. The offer is at generation 1, so 2 is refused; 1 matches and
  // raises it to 2; then 2 matches, but the offer is open again and can't be made anew.
  expect([(await again(2)).status, (await again(1)).data['generation'], (await again(2)).status]).toEqual([409, 2, 409]);
  await owner.write('POST', `/work-offers/${id}/accept`, { generation: 2 });

  const staff = (await owner.read(`${bakery}/members`)).data['items'] as { id: string; role: string; status: string }[];
  const ask = (role: string, status: string) => {
    const membership_id = staff.find(member => member.role === role && member.status === status)!.id;
    // Staff offers count their generations apart from the seller's, so this one starts from 0
    // although the seller's offer is already at 2.
    return owner.write('POST', `${portion}/merchant-staff-offers`, { membership_id, expected_generation: 0, reason });
  };
  // Neither refusal leaves an offer behind, so the next call can still expect generation 0.
  expect([(await ask('OWNER', 'ACTIVE')).status, (await ask('MEMBER', 'INVITED')).status]).toEqual([409, 409]);
  expect((await ask('MEMBER', 'ACTIVE')).data).toMatchObject({ state: 'OFFERED', generation: 1 });
  await happens('packerAccepts');
  // The portion has been ACCEPTED since the owner's own answer. The employee's answer changes only
  // the staff offer, because an acceptance moves a portion on just from
  // AGREED_PENDING_FULFILLMENT.
  expect((await owner.read(`${portion}/fulfillment`)).data).toMatchObject({
    status: 'ACCEPTED',
    merchant_staff_offer: { state: 'ACCEPTED' },
  });
});

test('whoever founds a business owns it with its whole back office, and an invitation counts once it is accepted', async () => {
  const seller = await core.person('seller');
  const business = { reason, name: 'Berries', description: null, country_code: 'TJ', city_id: 'c0000000-0000-4000-8000-000000000002' };
  const founded = await seller.write('POST', '/businesses', business);
  expect((await seller.read(`/businesses/${String(founded.data['id'])}/operations/context`)).data).toMatchObject({
    membership_role: 'OWNER',
    modules: { inventory: true, storage: true, accounting: true, payroll: true },
  });

  const bakery = `/businesses/${demoBusinesses.bakery.id}`;
  const own = (await seller.read('/memberships')).data['items'] as { id: string; status: string; business_name: string }[];
  const { id, business_name } = own.find(({ status }) => status === 'INVITED')!;
  expect(business_name).toBe(demoBusinesses.bakery.name);
  // An invitation is listed among the memberships but doesn't open the business yet.
  expect((await seller.read(bakery)).status).toBe(403);
  const accept = (expected_revision: number) => seller.write('POST', `/memberships/${id}/accept`, { reason, expected_revision });
  // The order matters: a wrong revision is refused and changes nothing, then revision 1 is
  // accepted, and only after that may the seller read the business that answered 403 before.
  expect([(await accept(2)).status, (await accept(1)).status, (await seller.read(bakery)).status]).toEqual([409, 200, 200]);
});

// @vitest-environment node
import { expect, test } from 'vitest';
import type { AssignmentDelivery } from '../../src/runtime/records/delivery';
import type { Order } from '../../src/runtime/records/orders';
import type { PairProjection, RunnerHandoff } from '../../src/runtime/records/pairs';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { giveOut } from '../handoff/prepare';
import { order as orderGoods, prepareOrder } from '../orders/prepare';
import { deliveryTo, homes } from '../person/homes';
import { orderToCollect, sendRunners } from '../runners/prepare';
import { service } from '../testing';

/**
 * One service is made for the whole file, so later tests run on the state that earlier ones left,
 * and orders are looked up by their own id.
 */
const core = service({ faults: true });
const happens = (habit: string) => core.call('POST', '/habits', { habit });
/**
 * Codes are kept under the full name of the person they are shown to, which is how the test learns
 * what one party would say aloud to the other.
 */
const codeOf = async ({ full_name }: { full_name: string }) => (await core.call('GET', '/habits/codes')).data[full_name];

test('a courier takes over from a runner, one package after the other, and each once', async () => {
  const [buyer, owner, courier, runner] = [await core.person('buyer'), await core.person('owner'), await core.person('courier'), await core.person('runner')];
  const business = demoBusinesses.greens.id;
  const wanted = { settlement_family: 'B', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id, portions: [portion = ''] } = await orderGoods(buyer, [{ goods: 'dill' }, { goods: 'tomatoes' }], wanted);
  await prepareOrder(owner, business, portion);
  await sendRunners(buyer, id);
  for (const habit of ['runnerComes', 'buyerArranges', 'courierComes']) await happens(habit);
  const order = async () => (await buyer.read(`/orders/${id}`)).data as unknown as Order;
  const { karvo_groups, assignment_reference } = await order();
  const [task, assignment] = [karvo_groups![0]!.id!, assignment_reference!.id];
  // The runner has to hold the portion and move on before the meeting, because the handoff can't
  // be read until the task is CONSOLIDATED_READY.
  await giveOut(owner, runner, { business, portion, role: 'KARVO', work: task });
  await happens('runnerGoesOn');

  const path = `/protocol/assignments/${assignment}/tasks/${task}/pair`;
  type Party = readonly [person: typeof courier, participant: string];
  const [behruz, jamshed]: readonly [Party, Party] = [[courier, 'COURIER'], [runner, 'KARVO']];
  const pair = async ([person, participant]: Party) => (await person.read(`${path}?participant=${participant}`)).data as unknown as PairProjection;
  const meet = async (who: Party, action: string, facts: object = {}) => {
    // Both generations are read afresh before a step, since the route compares them with the
    // current ones and refuses stale values.
    const { assignment_generation, karvo_assignment_generation } = await pair(who);
    const { data } = await who[0].write('POST', path, { participant: who[1], assignment_generation, karvo_assignment_generation, action, reason: 'Here', ...facts });
    // A refusal comes back as its detail, a checked code as true or false, and a step that reports
    // neither, such as ISSUE, as undefined.
    return data['detail'] ?? data['accepted'];
  };
  const handoff = async () => (await courier.read(`/assignments/${assignment}/pickup/karvo-handoff/current?karvo_task_id=${task}`)).data as unknown as RunnerHandoff;
  const pass = async ([person]: Party, kind: string, facts: object = {}) => {
    // The binding is fetched anew for the same reason as the generations. Facts are spread last,
    // so a caller can add to it or override it.
    const { data } = await person.write('POST', `/assignments/${assignment}/pickup/karvo-handoff/${kind}`, { ...(await handoff()).command_binding, ...facts });
    return data['detail'] ?? data['accepted'];
  };
  // The buyer is no party to this meeting and gets the same 404 as for an unknown assignment.
  expect((await buyer.read(`${path}?participant=COURIER`)).status).toBe(404);
  expect(await meet(jamshed, 'ISSUE')).toBe('VISUAL_ATTESTATION_REQUIRED');
  for (const who of [behruz, jamshed]) await meet(who, 'VISUAL_ATTEST', { person_seen: true });
  await meet(jamshed, 'ISSUE');
  const told = async () => ({ code: await codeOf(demoPeople.runner), challenge_id: (await pair(behruz)).challenge?.challenge_id });
  // The two calls run in order on one pairing code: a wrong answer yields false and leaves the
  // code usable, so the right answer still yields true.
  expect([await meet(behruz, 'VERIFY', { ...(await told()), code: 'none' }), await meet(behruz, 'VERIFY', await told())]).toEqual([false, true]);

  const { package_revisions: all, protocol, settlement } = await handoff();
  // 26.30 is the 16.30 for goods plus the 10.00 service fee that the cash workspace lists at the
  // end.
  expect(settlement!.components).toEqual({ total: '26.30', currency: 'TJS' });
  const [first, second] = Object.keys(all!) as [string, string];
  const attest = (packages: object) => pass(behruz, 'goods-attest', { goods_received: true, package_revisions: packages });
  // Goods can't be attested before the money has passed: 26.30 is due and isPaid is still false.
  expect(await attest({ [first]: 1 })).toBe('PICKUP_AUTHORIZATION_REQUIRED');
  // This read doesn't make a money code. It finds the one that reading the handoff made once the
  // two had met, and the challenge id read earlier still belongs to it.
  const money = (await runner.read(`/assignments/${assignment}/pickup/karvo-handoff/receipt-code?karvo_task_id=${task}&purpose=MONEY_RECEIPT&show=true`)).data;
  expect(await pass(behruz, 'payment-code', { code: money['code'], challenge_id: protocol!.money_challenge!.challenge_id })).toBe(true);

  // The encoded revisions are a lone opening brace, which is not valid JSON, so the answer must be
  // 422.
  const torn = `/assignments/${assignment}/pickup/karvo-handoff/receipt-code?karvo_task_id=${task}&purpose=GOODS_RECEIPT&package_revisions=%7B`;
  expect((await runner.read(torn)).status).toBe(422);
  for (const chosen of [first, second]) {
    const packages = { [chosen]: 1 };
    // Attesting comes first because it makes the goods code, and the query below finds that code
    // only when it names the same packages.
    await attest(packages);
    const query = `karvo_task_id=${task}&purpose=GOODS_RECEIPT&show=false&package_revisions=${encodeURIComponent(JSON.stringify(packages))}`;
    const { challenge } = (await runner.read(`/assignments/${assignment}/pickup/karvo-handoff/receipt-code?${query}`)).data as { challenge: { challenge_id: string } };
    const code = { code: await codeOf(demoPeople.courier), challenge_id: challenge.challenge_id };
    // The right digits sent for both packages must fail, as the code stands for one. This works in
    // the first round only: afterwards the first package is at revision 2, and the old list would
    // be refused as stale.
    if (chosen === first) expect(await pass(jamshed, 'goods-code', { ...code, package_revisions: all })).toBe(false);
    expect(await pass(jamshed, 'goods-code', { ...code, package_revisions: packages })).toBe(true);
    // Once given away, the package is at revision 2, so attesting it again at revision 1 is a
    // conflict. After the second package the task has left CONSOLIDATED_READY and the refusal
    // would be a different one.
    if (chosen === first) expect(await attest(packages)).toMatch(/conflict|revision/i);
  }
  expect((await order()).karvo_groups![0]!.state).toBe('HANDED_TO_COURIER');
  await happens('courierBrings');
  expect((await order()).delivery_summary?.physical_delivery_state).toBe('EN_ROUTE_TO_RECIPIENT');

  const { financial } = (await buyer.read(`/assignments/${assignment}/delivery`)).data as unknown as AssignmentDelivery;
  // Of the 38.80 in cash, 26.30 goes back for what the courier paid the runner, which leaves 12.50
  // for the rest.
  expect(financial!.cash_workspace).toMatchObject({
    actual_goods_reimbursement: '0.00',
    karvo_goods_reimbursement: '16.30',
    karvo_service_fee_reimbursement: '10.00',
    extra_work: '0.00',
    total_cash_due: '38.80',
  });
});

test.each([
  ['only goods that have to be found', []],
  ['them and a seller’s', [[demoPoints.greensFront, 'dill']]],
] as const)('a courier brings %s, whoever is asked first', async (_what, ready) => {
  const buyer = await core.person('buyer');
  const wanted = { settlement_family: 'B', receipt_method: 'COURIER_DELIVERY', delivery: deliveryTo(homes[0]!) };
  const { id } = await orderToCollect(buyer, wanted, ready);
  const order = async () => (await buyer.read(`/orders/${id}`)).data as unknown as Order;
  // The courier's habits run before any runner is sent, so the courier is assigned while nothing
  // is on its way and the delivery state stays null.
  for (const habit of ['buyerArranges', 'courierHurries', 'courierComes', 'courierGoesOn', 'courierBrings']) await happens(habit);
  expect(await order()).toMatchObject({ assignment_reference: { display_name: demoPeople.courier.full_name }, delivery_summary: { physical_delivery_state: null } });

  await sendRunners(buyer, id);
  const others = ['ownerSells', 'runnerComes', 'runnerGoesOn', 'runnerMeets', 'courierMeets', 'courierBrings', 'courierArrives', 'buyerPaysCourier', 'buyerReceives'];
  const everybody = async () => {
    // Sixteen rounds of nine habits make 144 calls, awaited one by one because what one person
    // does opens the next person's step.
    for (let round = 0; round < 16; round += 1) for (const habit of others) await happens(habit);
  };
  await everybody();
  const { items } = (await buyer.read(`/protocol/orders/${id}/people`)).data as { items: { role: string }[] };
  expect(items.map(({ role }) => role).filter(role => role !== 'STAFF').toSorted()).toEqual(['COURIER', 'KARVO']);
  const { karvo_groups, context_generation } = await order();
  // The first pass halts at a candidate that the runner proposed. Its revision and both
  // generations must be the current ones for the buyer's approval, after which the second pass can
  // finish the delivery.
  const { candidate } = karvo_groups![0]!.lines!.find(line => line.candidate)!;
  const decision = { context_generation, candidate_revision: candidate!.revision, assignment_generation: karvo_groups![0]!.assignment_generation, approve_exact_successor_terms: true };
  await buyer.write('POST', `/orders/${id}/karvo-candidates/${candidate!.id}/approve`, decision);
  await everybody();
  // The goods that were found make one package and a seller's portion adds another: 0 + 1 = 1 in
  // the first case, 1 + 1 = 2 in the second.
  expect(await order()).toMatchObject({ delivery_summary: { physical_delivery_state: 'DELIVERED', delivered_packages: ready.length + 1 } });
  expect((await buyer.read(`/orders/${id}/commerce-map`)).data).toMatchObject({ collected_venue_count: 1, groups: [{ state: 'COMPLETED' }] });
});

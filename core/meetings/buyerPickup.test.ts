// @vitest-environment node
import { expect, test } from 'vitest';
import type { BuyerPickupTask } from '../../src/runtime/records/pickups';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { demoId } from '../market/goods';
import { prepareOrder } from '../orders/prepare';
import { service } from '../testing';
import { giveOut } from '../handoff/prepare';

const core = service({ faults: true });
const happens = (habit: string) => core.call('POST', '/habits', { habit });
/**
 * Codes are looked up by the full name of the person who issued them, so a verifying step asks for
 * the other side's name.
 */
const codeOf = async ({ full_name }: { full_name: string }) => (await core.call('GET', '/habits/codes')).data[full_name];

test('a buyer gets the goods from their runner once the two have met, agree, and the money was counted', async () => {
  const [owner, buyer, runner] = [await core.person('owner'), await core.person('buyer'), await core.person('runner')];
  const name = `${demoPoints.greensBack.id} 14`;
  const [portion, business] = [demoId(`portion ${name}`), demoBusinesses.greens.id];
  // The task's id follows from the portion's id, so the path is known before any runner has been
  // sent.
  const task = demoId(`collection ${portion}`);
  const path = `/orders/${demoId(`order ${name}`)}/buyer-pickup/${task}`;
  await prepareOrder(owner, business, portion);
  for (const habit of ['buyerSendsRunner', 'runnerComes']) await happens(habit);
  const view = async (person = buyer) => (await person.read(path)).data as unknown as BuyerPickupTask;
  // The goods aren't with the runner yet, so there is no scope and the state stays at COLLECTING.
  expect(await view()).toMatchObject({ role: 'BUYER', state: 'COLLECTING' });
  await giveOut(owner, runner, { business, portion, role: 'KARVO', work: task });
  await happens('runnerGoesOn');
  // The runner's own token with Russian as the language: the place has to come back in Russian.
  const inRussian = { authorization: `Bearer ${runner.token}`, 'accept-language': 'ru' };
  const { items } = (await core.call('GET', '/api/tolvar/protocol/meetings', undefined, inRussian)).data as { items?: unknown };
  expect(items).toContainEqual(expect.objectContaining({ counterpart: 'BUYER', place: 'Рынок Кельдора · DEMO' }));

  // Rereads the view before acting, so that scope key and payment revision are current. The given
  // facts are spread last and can replace them, as the wrong scope key below does. A refusal
  // yields its detail, a verification true or false, another step the new state.
  const act = async (person: typeof buyer, action: string, facts: object = {}) => {
    const { scope, payment } = await view(person);
    const bound = { scope_key: scope?.scope_key, confirmed: true, attempt_id: payment?.attempt_id, attempt_revision: payment?.revision };
    const { data } = await person.write('POST', path, { action, ...bound, ...facts });
    return data['detail'] ?? data['accepted'] ?? data['state'];
  };
  const verify = async (person: typeof buyer, action: string, kind: 'pair' | 'money' | 'goods', code: unknown) =>
    act(person, action, { code, challenge_id: (await view()).challenges?.[kind]?.challenge_id });
  expect((await (await core.person('firstTimer')).read(path)).status).toBe(404);
  // Only the runner issues the pair code, and the buyer only the goods code, which is why showing
  // 'pair' fails for the buyer below.
  expect(await act(buyer, 'PAIR_ISSUE')).toBe('PICKUP_ACTION_DENIED');
  expect(await act(buyer, 'ACK_TERMS', { scope_key: 'other terms' })).toBe('BUYER_PICKUP_SCOPE_CHANGED');
  await act(runner, 'PAIR_ISSUE');
  expect((await buyer.read(`${path}/show/pair`)).status).toBe(409);
  // A wrong code must leave the real one usable, as the next line proves.
  expect(await verify(buyer, 'PAIR_VERIFY', 'pair', 'no code')).toBe(false);
  expect(await verify(buyer, 'PAIR_VERIFY', 'pair', await codeOf(demoPeople.runner))).toBe(true);
  await happens('runnerMeets');

  const { scope, available_routes } = await view();
  const { total: amount } = scope!.settlement.components;
  const pay = { amount, route_id: available_routes![0]!.id, route_revision: 1 };
  // The two have met, but the buyer hasn't agreed to the terms yet.
  expect(await act(buyer, 'MONEY_OPEN', pay)).toBe('PAYMENT_NOT_DUE');
  await act(buyer, 'ACK_TERMS');
  await act(buyer, 'MONEY_OPEN', pay);
  // The runner can't confirm money before the buyer has reported sending it.
  expect(await act(runner, 'MONEY_ISSUE', { amount })).toBe('payment_attempt_state_changed');
  await act(buyer, 'MONEY_SENT');
  expect(await act(runner, 'MONEY_ISSUE', { amount: '1' })).toBe('received_amount_mismatch');
  // Payment is reported but not confirmed, so the goods can't go yet. Readiness needs the runner's
  // photo as well, and no act in this test sends one.
  expect(await act(buyer, 'GOODS_ISSUE')).toBe('BUYER_PICKUP_NOT_READY');
  await act(runner, 'MONEY_ISSUE', { amount });
  expect(await verify(buyer, 'MONEY_VERIFY', 'money', await codeOf(demoPeople.runner))).toBe(true);
  expect((await buyer.read(`${path.split('/buyer-pickup')[0]}/expenses`)).data).toMatchObject({ paid_participant_confirmed: amount, not_yet_paid: '0.00' });
  expect(await act(buyer, 'GOODS_ISSUE')).toBe('READY_FOR_HANDOFF');
  expect(await verify(runner, 'GOODS_CONFIRM', 'goods', await codeOf(demoPeople.buyer))).toBe(true);
  // The handover is final: once the goods are confirmed, no new goods code can be issued.
  expect(await act(buyer, 'GOODS_ISSUE')).toBe('BUYER_PICKUP_NOT_READY');
  expect((await buyer.read(path.split('/buyer-pickup')[0]!)).data).toMatchObject({ buyer_pickup: { all_groups_received: true, stalls: null } });
});

import { expect, test } from 'vitest';
import { basketBinding, fulfillmentBinding, participantBinding, pickupBinding, planBinding, quoteDraftMatches, required } from './bindings';

const missing = 'TOLVAR_CURRENT_BINDING_REQUIRED';
const pickup = {
  assignment_generation: 1,
  order_revision: 2,
  mission_revision: 3,
  current_stop_id: 'stop',
  plan_revision: 0,
  payment_gates: [{ portion_id: 'p', ready_revision: 4, payment_gate_sha256: 'gate' }],
};

test('a command is bound to the revisions that were on the screen', () => {
  expect(basketBinding({ context_generation: 0, current_revision: 7 })).toEqual({
    reason: 'DEVICE_APP_DIRECT_READY',
    context_generation: 0,
    expected_revision: 7,
  });
  expect(pickupBinding(pickup, 'p', undefined, 'b')).toEqual({
    reason: 'DEVICE_APP_DIRECT_READY',
    assignment_generation: 1,
    order_revision: 2,
    ready_revision: 4,
    mission_revision: 3,
    stop_id: 'stop',
    plan_revision: 0,
    payment_gate_sha256: 'gate',
    portion_id: 'p',
    business_id: 'b',
  });
  const plan = { id: 'plan', current_revision: 1 };
  const bound = participantBinding({ generation: 1 }, { current_revision: 1 }, plan, undefined, '');
  expect(Object.keys(bound)).toEqual(['reason', 'assignment_generation', 'order_revision', 'plan_id', 'plan_revision']);
});

test.each([
  ['an empty text', () => required('')],
  ['a portion whose work has no revision', () => fulfillmentBinding({ order_revision: 1, fulfillment: {} })],
  ['a portion without a payment gate', () => pickupBinding(pickup, 'other')],
])('nothing is bound to %s', (_name, bind) => expect(bind).toThrow(missing));

test('a plan names the readiness of every portion', () => {
  const order = {
    context_generation: 1,
    data: { service_agreement: { quote_id: 'q' }, settlement: { family: 'A' } },
    fulfillment: { portions: [{ id: 'one', revision: 3 }] },
  };
  expect(planBinding(order, { id: 'r' })).toMatchObject({ seller_ready_generations: { one: 3 }, route_id: 'r' });
  expect(planBinding({ ...order, fulfillment: { portions: [] } }, {}).seller_ready_generations).toEqual({});
});

test('a quote holds for its own destination only', () => {
  const quote = { data: { truth: { destination: { address: 'a', floor: 2, suitable_working_elevator: false } } } };
  expect(quoteDraftMatches({ address: 'a', floor: '2', instructions: '', suitable_working_elevator: false }, quote)).toBe(true);
  expect(quoteDraftMatches({ address: 'a', floor: '2' }, quote)).toBe(false);
  expect(quoteDraftMatches({}, {})).toBe(false);
});

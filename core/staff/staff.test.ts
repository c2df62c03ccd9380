// @vitest-environment node
import { expect, test } from 'vitest';
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { service } from '../testing';

const core = service();
const business = `/businesses/${demoBusinesses.greens.id}`;
const trading_point_id = demoPoints.greensFront.id;
// oxlint-disable-next-line typescript/no-explicit-any
type Row = Record<string, any>;

/** Sells a kilogram of tomatoes for 12.80, of which the buyer gives so much in cash. */
async function sellFor(received_amount: string, name: 'owner' | 'seller' = 'seller') {
  const { read, ask, write } = await core.person(name);
  const first = async (path: string): Promise<Row> => ((await read(`${business}/sales/${path}`)).data['items'] as Row[])[0]!;
  const { id: offer_id, revision: offer_revision } = await first(`products?trading_point_id=${trading_point_id}&q=Tomatoes`);
  const { source_location_id, lot_id } = await first(`sources?offer_id=${offer_id}`);
  const line = { offer_id, offer_revision, quantity: '1', discount_amount: '0', stock_basis: 'TRACKED', source_location_id, lot_id };
  const { version: expected_version } = (await read(`${business}/operations/context`)).data;
  const sale = { sale_id: crypto.randomUUID(), expected_version, trading_point_id, payment_method: 'CASH', received_amount, lines: [line] };
  const { preview_hash } = (await ask(`${business}/sales/preview`, sale)).data;
  return write('POST', `${business}/sales`, { ...sale, preview_hash });
}

/** Writes into the books that so much of a sale was given back in cash. */
async function refund(sale_id: unknown, amount: string) {
  const { read, write } = await core.person('owner');
  const record = async (kind: string, facts: object) => {
    const { version: expected_version } = (await read(`${business}/operations/context`)).data;
    const common = { expected_version, trading_point_id, currency_code: 'TJS', effective_at: new Date().toISOString(), source_reference: 'a', reason: 'a' };
    const entry_id = crypto.randomUUID();
    await write('POST', `${business}/management/entries`, { entry_id, kind, sale_id, amount, ...common, ...facts });
    return entry_id;
  };
  const parent_id = await record('SALE_CREDIT', { receivable_credit_amount: '0' });
  await record('SALE_REFUND_REPORTED', { parent_id, method: 'CASH' });
}

/** How much cash has come in around now, less what has gone out. */
async function cashMoved() {
  const [period_start, period_end] = [-1, 1].map(hours => new Date(Date.now() + hours * 3_600_000).toISOString());
  const period = { period_start, period_end, reporting_timezone: 'Asia/Dushanbe', currency_code: 'TJS', trading_point_id };
  const { data } = await (await core.person('owner')).ask(`${business}/management/reports/statement`, period);
  return Number((data['private_accounting'] as Row)['recorded_cash_delta']);
}

async function member(name: 'owner' | 'seller' | 'packer') {
  const person = await core.person(name);
  const look = async (about: string = demoPeople[name].id): Promise<Row> =>
    (await person.read(`${business}/staff/workspace?trading_point_id=${trading_point_id}&employee_user_id=${about}`)).data;
  return {
    look,
    ask: async (path: string, body: object): Promise<Row> => (await person.ask(`${business}/staff/${path}`, body)).data,
    async command(path: string, facts: object): Promise<Row> {
      const { version } = await look();
      const common = { record_id: crypto.randomUUID(), expected_version: version, reason: 'a' };
      const { status, data } = await person.write('POST', `${business}/staff/${path}`, { ...common, ...facts });
      return status < 400 ? data : (data['detail'] as Row);
    },
  };
}

test('a shift goes from its start over a break to its end, and its till to a colleague who starts with what was counted', async () => {
  const [seller, packer] = [await member('seller'), await member('packer')];
  const started = await seller.command('shifts/start', { trading_point_id, opening_cash: '100', currency_code: 'TJS', till_reference: 'A' });
  expect(await seller.command('shifts/start', { trading_point_id })).toBe('STAFF_SHIFT_ALREADY_OPEN');
  const step = async (name: string, facts: object = {}) => {
    const { active_shift, shifts } = await seller.look();
    const { id, current_revision } = active_shift ?? shifts[0];
    return seller.command(`shifts/${id}/${name}`, { expected_revision: current_revision, ...facts });
  };
  await step('break-start');
  expect(await step('break-start')).toBe('STAFF_SHIFT_STATE_CHANGED');
  // What can't be written down doesn't happen either.
  expect(await step('break-end', { record_id: started.record_id })).toBe('staff_record_already_recorded');
  expect(await step('break-end')).toMatchObject({ kind: 'BREAK_END' });
  expect((await sellFor('10')).status).toBe(200);
  await step('finish', { closing_cash: '105.50' });
  const [shift] = (await seller.look())['shifts'];
  expect(shift).toMatchObject({ id: started.shift_id, state: 'FINISHED', data: { cash_reconciliation: { variance: '-4.50' } } });

  for (const { id } of [demoPeople.packer, demoPeople.owner]) await step('handoff/propose', { recipient_user_id: id });
  const [offer] = (await packer.look())['incoming_handoffs'];
  expect(offer.data).toMatchObject({ till_reference: 'A', closing_cash: '105.50', predecessor_cash_variance: '-4.50' });
  const taken = await packer.command('handoff/accept', { proposal_id: offer.record_id, counted_cash: '95.00' });
  expect((await (await member('owner')).look())['incoming_handoffs']).toEqual([]);
  expect(await step('handoff/propose', { recipient_user_id: demoPeople.owner.id })).toBe('STAFF_HANDOFF_ALREADY_ACCEPTED');
  expect(await packer.command('shifts/start', { trading_point_id, shift_id: started.shift_id })).toBe('staff_record_already_recorded');
  const startWith = (who: typeof packer) => who.command('shifts/start', { trading_point_id, handoff_id: taken.record_id });
  expect(await startWith(seller)).toBe('STAFF_HANDOFF_ALREADY_USED');
  await startWith(packer);
  const { data, id, current_revision } = (await packer.look())['active_shift'];
  expect(data).toMatchObject({ opening_cash: '95.00', currency_code: 'TJS', till_reference: 'A' });

  const owner = await member('owner');
  await packer.command(`shifts/${id}/finish`, { expected_revision: current_revision, closing_cash: '95' });
  expect(await startWith(packer)).toBe('STAFF_HANDOFF_ALREADY_USED');
  const { current_revision: finished } = (await packer.look())['shifts'][0];
  const next = await packer.command(`shifts/${id}/handoff/propose`, { expected_revision: finished, recipient_user_id: demoPeople.owner.id });
  const again = await owner.command('handoff/accept', { proposal_id: next.record_id, counted_cash: '95' });
  await owner.command('shifts/start', { trading_point_id, handoff_id: again.record_id, opening_cash: '94', currency_code: 'USD' });
  const recounted = (await owner.look())['active_shift'];
  expect(recounted.data).toMatchObject({ opening_cash: '94.00', currency_code: 'TJS' });
  await owner.command(`shifts/${recounted.id}/finish`, { expected_revision: recounted.current_revision, closing_cash: '94' });
});

test('what a buyer got back in cash isn’t looked for in the till', async () => {
  const owner = await member('owner');
  const { shift_id } = await owner.command('shifts/start', { trading_point_id, opening_cash: '100', currency_code: 'TJS' });
  const { data } = await sellFor('12.80', 'owner');
  await refund(data['sale_id'], '4.70');
  const { current_revision } = (await owner.look())['active_shift'];
  await owner.command(`shifts/${shift_id}/finish`, { expected_revision: current_revision, closing_cash: '108.10' });
  const shift = ((await owner.look())['shifts'] as Row[]).find(({ id }) => id === shift_id);
  expect(shift).toMatchObject({ state: 'FINISHED', data: { cash_reconciliation: { variance: '0.00' } } });
});

test('a forgotten shift is corrected once somebody who manages shifts agrees, on what the employee saw', async () => {
  const [seller, owner] = [await member('seller'), await member('owner')];
  const [shift] = (await seller.look())['shifts'].slice(-1);
  const times = { started_at: shift.started_at, finished_at: new Date(Date.parse(shift.finished_at) + 3_600_000).toISOString() };
  const proposal = await seller.command(`shifts/${shift.id}/corrections/propose`, { expected_revision: shift.current_revision, ...times, breaks: [] });
  const decision = { expected_revision: shift.current_revision, proposal_id: proposal.record_id };
  expect(await seller.command(`shifts/${shift.id}/corrections/accept`, decision)).toBe('business_permission_denied');
  await owner.command(`shifts/${shift.id}/corrections/accept`, decision);
  expect((await seller.look())['shifts'].at(-1)).toMatchObject({ ...times, data: { breaks: [] } });
  expect(await owner.command(`shifts/${shift.id}/corrections/reject`, decision)).toBe('STAFF_CORRECTION_ALREADY_DECIDED');
});

test('a corrected till is reckoned anew, also where nobody has counted it again', async () => {
  const owner = await member('owner');
  const opened = new Date().toISOString();
  await sellFor('12.80', 'owner');
  const { shift_id } = await owner.command('shifts/start', { trading_point_id, opening_cash: '100', currency_code: 'TJS' });
  await owner.command(`shifts/${shift_id}/finish`, { expected_revision: 1, closing_cash: '90' });
  for (const [correction, variance] of [[{ closing_cash: '99.50' }, '-0.50'], [{ started_at: opened }, '-13.30']] as const) {
    const seen = async () => ((await owner.look())['shifts'] as Row[]).find(({ id }) => id === shift_id)!;
    const { current_revision: expected_revision, started_at, finished_at } = await seen();
    const facts = { expected_revision, started_at, finished_at, breaks: [], closing_cash: null, ...correction };
    const { record_id: proposal_id } = await owner.command(`shifts/${shift_id}/corrections/propose`, facts);
    await owner.command(`shifts/${shift_id}/corrections/accept`, { expected_revision, proposal_id });
    expect(await seen()).toMatchObject({ current_revision: expected_revision + 1, data: { closing_cash: '99.50', cash_reconciliation: { variance } } });
  }
});

test('a correction that its shift has left behind can’t be accepted any more, but rejected', async () => {
  const [seller, owner] = [await member('seller'), await member('owner')];
  await seller.command('shifts/start', { trading_point_id });
  const { active_shift: shift } = await seller.look();
  const seen = { expected_revision: shift.current_revision };
  const times = { started_at: new Date(Date.now() - 7_200_000).toISOString(), finished_at: new Date(Date.now() - 3_600_000).toISOString() };
  const { record_id: proposal_id } = await seller.command(`shifts/${shift.id}/corrections/propose`, { ...seen, ...times, breaks: [] });
  await seller.command(`shifts/${shift.id}/finish`, seen);
  const decide = (word: string) => owner.command(`shifts/${shift.id}/corrections/${word}`, { ...seen, proposal_id });
  expect(await decide('accept')).toBe('STAFF_CORRECTION_OVERTAKEN');
  expect(await decide('reject')).toMatchObject({ kind: 'CORRECTION_REJECTED' });
});

test('pay follows from the shifts, is recorded once as it was calculated, and is paid up to what is due', async () => {
  const [seller, owner] = [await member('seller'), await member('owner')];
  const rule = (await owner.look(demoPeople.seller.id))['items'].find(({ kind }: Row) => kind === 'RULE_CREATED');
  const { calculation, preview_hash } = await owner.ask(`rules/${rule.record_id}/preview`, {});
  // Three shifts of eight hours with a break of one, and the corrected one of nine.
  expect(calculation).toMatchObject({ state: 'CALCULATED_RECORDED_FACTS', amount: '320.00', work_seconds_numerator: String(30 * 3600) });
  expect(await owner.command(`rules/${rule.record_id}/accrue`, { preview_hash: 'other' })).toBe('PAYROLL_PREVIEW_CHANGED');
  const accrual = await owner.command(`rules/${rule.record_id}/accrue`, { preview_hash });
  expect(await owner.command(`rules/${rule.record_id}/accrue`, { preview_hash })).toBe('PAYROLL_ALREADY_ACCRUED');
  // What is paid for already isn't paid for again under a newer rule.
  const replace = (valid_from: string) =>
    owner.command('rules', { ...rule.data, supersedes_rule_id: rule.record_id, employee_user_id: demoPeople.seller.id, trading_point_id, valid_from, valid_until: '2099-01-01T00:00:00Z' });
  expect(await replace(new Date(Date.parse(rule.data.valid_until) - 1000).toISOString())).toBe('PAYROLL_ALREADY_ACCRUED');
  expect(await replace(rule.data.valid_until)).toMatchObject({ kind: 'RULE_CREATED' });
  expect(await replace(rule.data.valid_until)).toBe('PAYROLL_RULE_ALREADY_REPLACED');
  const pay = (amount: string) =>
    owner.command(`accruals/${accrual.record_id}/payments`, { amount, effective_at: new Date().toISOString(), method: 'CASH' });
  const before = await cashMoved();
  await pay('200');
  expect(await cashMoved()).toBeCloseTo(before - 200);
  expect(await pay('120.01')).toBe('AMOUNT_EXCEEDS_REMAINING');
  const own = (await seller.look())['items'].find(({ kind }: Row) => kind === 'ACCRUAL_CREATED');
  expect(own.current_recorded_settlement).toEqual({ recorded_paid: '200.00', remaining_amount: '120.00', state: 'PARTIAL_RECORDED_PAID' });
  expect((await (await member('packer')).look(demoPeople.seller.id))['detail']).toBe('business_permission_denied');
});

test('a share of the sales is one of the employee’s own, and only so much of it', async () => {
  const owner = await member('owner');
  const terms = { mode: 'PERCENTAGE', percentage: '2.5', allocation_percent: '50', sales_base: 'STAFF_ENTERED_EXTERNAL_NET_BEFORE_RETURNS', currency_code: 'TJS' };
  const [valid_from, valid_until] = [new Date().toISOString(), '2099-01-01T00:00:00Z'];
  const rule = await owner.command('rules', { ...terms, employee_user_id: demoPeople.seller.id, trading_point_id, valid_from, valid_until });
  for (const name of ['seller', 'owner'] as const) await sellFor('12.80', name);
  expect((await owner.ask(`rules/${rule['record_id']}/preview`, {}))['calculation']).toMatchObject({ sales_base_amount: '12.80', amount: '0.16' });
});

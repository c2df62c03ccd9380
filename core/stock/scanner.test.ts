// @vitest-environment node
import { expect, test } from 'vitest';
import { businessOrderReference } from '../../src/business/portions/labels';
import { demoBusinesses, demoPeople } from '../demo';
import { members } from '../market/members';
import { atFirst, service } from '../testing';

/**
 * One service for all tests here, so what an earlier test writes is still there for the later
 * ones.
 */
const core = service();
const business = `/businesses/${demoBusinesses.greens.id}`;
// oxlint-disable-next-line typescript/no-explicit-any
type Row = Record<string, any>;

async function member(name: 'owner' | 'seller' | 'helper') {
  const person = await core.person(name);
  return {
    ...person,
    // Gives back only the body of the answer. A refusal therefore shows up as its detail, not as a
    // thrown error.
    scan: async (raw_code: string, mode = 'PICK', symbology = 'EAN13'): Promise<Row> =>
      (await person.ask(`${business}/scanner/resolve`, { raw_code, symbology, mode })).data,
    get: async (path: string): Promise<Row> => (await person.read(business + path)).data,
  };
}

test('a code names goods of its own business only, for those who may act on it', async () => {
  const owner = await member('owner');
  const [{ raw_code }] = (await owner.get('/labels/selections?limit=30'))['items'];
  expect((await owner.scan(raw_code)).matches).toMatchObject([{ object_type: 'SKU', saleability: 'USABLE' }]);
  // No article or code of the business has these digits. Only CATALOG mode then offers a manual
  // draft.
  expect(await owner.scan('4600000000015', 'CATALOG')).toMatchObject({ status: 'UNKNOWN', manual_draft_allowed: true });
  // The scan uses the default mode PICK, and the right that this mode asks for is missing for the
  // seller.
  expect((await (await member('seller')).scan(raw_code))['detail']).toBe('business_permission_denied');
});

test('goods of an accepted order are picked once, and leave the shelf for the order', async () => {
  const owner = await member('owner');
  const codes: Row[] = (await owner.get('/labels/selections?limit=30'))['items'];
  // Not every code has an open order line behind it, so all are looked up and the first with a
  // line is used below.
  const found = await Promise.all(
    codes.map(async ({ raw_code }) => {
      const [match] = (await owner.scan(raw_code)).matches;
      // A code may stand for something that isn't goods and then has no sku_id, so it is given no
      // lines instead of being asked about.
      const lines = match?.sku_id ? (await owner.get(`/inventory/pick-lines?sku_id=${match.sku_id}`))['items'] : [];
      return { raw_code, match, line: lines[0] };
    }),
  );
  const { raw_code, match, line } = found.find(each => each.line)!;
  const { items: orders }: Row = await owner.get('/fulfillment-portions?limit=100');
  // The name of a pick line is built on the server, and this keeps it equal to the reference that
  // the order's label shows.
  expect(orders.map(businessOrderReference)).toContain(line.name);
  const plan = await owner.get(`/inventory/order-lines/${line.id}/pick`);
  // Everything but the operation id is the same in each call, so the two attempts differ in
  // nothing else.
  const pick = (operation_id: string) =>
    owner.write('POST', `${business}/inventory/order-lines/${line.id}/pick`, {
      expected_version: plan['version'],
      expected_fulfillment_revision: plan['fulfillment_revision'],
      operation_id,
      staging_location_id: plan['staging'][0].id,
      actual_quantity: '1',
      packages: [{ label: 'A', quantity: '1' }],
      reason: 'Order',
      scan_confirmation: { raw_code, unit: match.unit },
    });
  const id = crypto.randomUUID();
  expect((await pick(id)).data).toMatchObject({ operation_id: id, state: 'STAGED' });
  expect((await owner.get(`/inventory/pick-lines?sku_id=${match.sku_id}`))['items']).not.toContainEqual(line);
  // A fresh id makes this a second pick and not a repeat of the first. It fails because the
  // recorded pick has already closed the line.
  expect((await pick(crypto.randomUUID())).status).toBeGreaterThanOrEqual(400);
});

test('a helper’s code counts once a second person has approved it', async () => {
  const [owner, helper] = [await member('owner'), await member('helper')];
  const { items: [draft] }: Row = await owner.get('/codes/proposals');
  // The helper declared the code, and as a draft it is still unknown to a scan.
  expect([draft.declared_by, (await owner.scan(draft.raw_code, 'COUNT', draft.symbology)).status]).toEqual([demoPeople.helper.id, 'UNKNOWN']);
  const approve = async (person: typeof owner) => {
    // The version is read anew for each attempt, as the writes in between may have moved it on.
    const { version }: Row = await owner.get('/codes/proposals');
    return person.write('POST', `${business}/codes/${draft.id}/approve`, { expected_revision: draft.current_revision, expected_version: version, reason: 'Seen' });
  };
  // Refused here for want of the right. The next attempt has the right and is refused for another
  // reason.
  expect((await approve(helper)).data).toEqual({ detail: 'business_permission_denied' });
  // Nor are they that second person once they may approve the codes of others.
  const { id, current_revision } = atFirst(members).find(({ user_id }) => user_id === demoPeople.helper.id)!;
  const grant = { permissions: ['business_view', 'codes_manage'], trading_point_id: null, expected_revision: current_revision, reason: 'Staff' };
  await owner.write('PUT', `${business}/members/${id}`, grant);
  // The grant has raised the revision of the membership by one, so accepting it has to name the
  // next number.
  await helper.write('POST', `/memberships/${id}/accept`, { expected_revision: current_revision + 1, reason: 'Staff' });
  expect((await approve(helper)).data).toEqual({ detail: 'CODE_SECOND_PERSON_REQUIRED' });
  // The draft's revision from the start still fits, because the refused attempts left the draft as
  // it was.
  await approve(owner);
  expect((await owner.scan(draft.raw_code, 'COUNT', draft.symbology)).status).toBe('MATCH');
});

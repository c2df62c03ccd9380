import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { demoId, goods, type GoodsName } from '../market/goods';
import { stockItems } from '../stock/goods';
import { daysAgo } from '../time';
import type { World } from '../world';
import { minus, priceOf, sum } from './money';
import type { Entry, Sale } from './records';

const { id: business_id } = demoBusinesses.greens;
const { id: trading_point_id } = demoPoints.greensFront;
const { id: actor_user_id } = demoPeople.owner;
const currency_code = 'TJS';

const skuOf = ({ the }: World, name: GoodsName) =>
  the(stockItems).find(item => item.trading_point_id === trading_point_id && item.name === goods[name].name)!;

type Counter = readonly (readonly [name: GoodsName, quantity: string])[];

/** What went over the counter on the days before the market opened here. One buyer still owes. */
const baskets: readonly Counter[] = [
  [['tomatoes', '1.2'], ['dill', '1']],
  [['cucumbers', '2']],
  [['melon', '1'], ['tomatoes', '0.8']],
];

export const earlierSales = (world: World): Sale[] =>
  [5, 4, 3, 2, 1].flatMap(days =>
    baskets.map((basket, index): Sale => {
      const lines = basket.map(([name, quantity]) => {
        const { price, ...terms } = goods[name];
        const item = skuOf(world, name);
        const net_amount = priceOf(price, quantity);
        const given = { quantity, discount_amount: '0.00', net_amount, currency_code, lot_id: null };
        return { ...terms, offer_id: item.offer_id, sku_id: item.id, unit_price: price, ...given };
      });
      const net_amount = sum(...lines.map(line => line.net_amount));
      const isOwed = days === 2 && index === 2;
      return {
        id: demoId(`sale ${days} ${index}`),
        business_id,
        trading_point_id,
        actor_user_id,
        recorded_at: daysAgo(days, index - baskets.length),
        payment_method: isOwed ? 'CREDIT' : 'CASH',
        currency_code,
        net_amount,
        receivable_amount: isOwed ? net_amount : sum(net_amount, minus(net_amount)),
        lines,
      };
    }),
  );

function entry(name: string, kind: string, days: number, amount: string, data: Entry['data']): Entry {
  const common = { trading_point_id, currency_code, effective_at: daysAgo(days) };
  const said = { ...common, amount, source_reference: name, reason: 'DEMO' };
  return { id: demoId(`entry ${name}`), business_id, kind, actor_user_id, recorded_at: daysAgo(days), ...common, amount, data: { ...said, ...data } };
}

/** What the owner wrote down before: what goods had cost, the rent, and a supplier who was paid in part. */
export function earlierEntries(world: World): readonly Entry[] {
  const bought = world.the(stockItems).filter(item => item.business_id === business_id);
  const costs = bought.map(({ id, name }, index) => {
    const { price } = Object.values(goods).find(each => each.name === name)!;
    const [goods_amount, freight_amount] = [priceOf(price, '50'), '25.00'];
    return entry(`№ ${101 + index}`, 'COST_BASIS', 40, sum(goods_amount, freight_amount), {
      sku_id: id,
      lot_id: null,
      base_quantity: '100',
      goods_amount,
      freight_amount,
      unloading_amount: '0.00',
      packaging_amount: '0.00',
      method: 'UNIT_ACTUAL',
      completeness: 'KNOWN',
      supersedes_entry_id: null,
    });
  });
  const debt = entry('№ 118', 'PAYABLE', 7, '640.00', { counterparty_reference: 'Vahdat · DEMO', cost_entry_id: null });
  return [
    ...costs,
    debt,
    entry('№ 118 · 1', 'PAYABLE_PAYMENT', 4, '400.00', { parent_id: debt.id, method: 'CASH' }),
    entry('№ 27', 'EXPENSE', 3, '350.00', { category: 'RENT', scope: 'PERIOD', period_start: daysAgo(30), period_end: daysAgo(0) }),
  ];
}

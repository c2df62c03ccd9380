/*
 * Pins down how orders, states, products, quantities and sums are put into words for a seller. The
 * cases are tables of input and expected text, mostly in Russian, where the decimal comma and
 * translated units show that the language is really applied.
 */
import { expect, test } from 'vitest';
import { marketplaceCatalogue } from '../../catalogue';
import { quantityText } from '../../ui/words/units';
import { goodsTotal, publicProductName } from '../../ui/business/goods';
import { businessFulfillmentState, businessOrderReference, portionStage } from './labels';

/**
 * Mixed digits and capital letters, so that both the original and its lower-case form can be
 * tested against one reference.
 */
const order = 'A0B1C2D3-0000-4000-8000-0000DEADBEEF';
/**
 * A key without a Russian text comes back as itself, so a missing translation shows up in a failed
 * comparison.
 */
const t = (key: string) => marketplaceCatalogue('ru', key) ?? key;

// An empty `order_id` falls back to `id`, but a number doesn't: 42 is truthy, gets chosen, and is
// then refused for not being a string. An id that isn't a UUID is shown whole.
test.each([
  [{ order_id: order }, '#DEADBEEF'],
  [{ order_id: order.toLowerCase() }, '#DEADBEEF'],
  [{ order_id: '', id: 'ABC-1' }, 'ABC-1'],
  [{ order_id: 42, id: 'ABC-1' }, undefined],
  [{}, undefined],
])('people name the order %j as %s', (item, reference) => expect(businessOrderReference(item)).toBe(reference));

test('a portion is new, in work or done, and its state is said in plain words', () => {
  const states = ['AGREED_PENDING_FULFILLMENT', 'READY', 'HANDED_OVER', 'A_LATER_STATE', undefined];
  // A state the code doesn't know counts as done, and so does a missing one.
  expect(states.map(portionStage)).toEqual(['new', 'working', 'done', 'done', 'done']);
  expect(states.map(state => businessFulfillmentState(state, 'ru', t))).toEqual([
    'Согласовано · ждём продавца',
    'Заказ подготовлен',
    'Продавец передал · получатель подтверждает сам',
    'A_LATER_STATE',
    'Состояние неизвестно — обновите',
  ]);
});

// The cases run in order of precedence: a name in the asked language, then the given name, then
// that of the source terms. A name in another language doesn't beat the given one.
test.each([
  ['its own name in the language', { names: { ru: 'Укроп' }, name: 'Dill' }, 'Укроп'],
  ['the ordered terms in the language', { snapshot: { snapshot: { names: { ru: 'Укроп' } } }, name: 'Dill' }, 'Укроп'],
  ['the given name, not another language', { names: { en: 'Fresh dill' }, product_name: 'Dill' }, 'Dill'],
  ['the name of the terms', { names: {}, name: '', source_terms: { name: 'Dill' } }, 'Dill'],
  ['nothing', null, ''],
])('a product shows %s', (_what, product, name) => expect(publicProductName(product, 'ru')).toBe(name));

test.each([
  ['2.5', 'KG', '2,5 кг'],
  ['0', 'kg', '0 кг'],
  ['3', null, '3'],
  [null, undefined, ''],
])('a quantity of %s %s reads "%s"', (quantity, unit, text) => expect(quantityText(quantity, unit, 'ru')).toBe(text));

const line = (amount: string | null, currency: string | null = 'TJS') => ({ amount, currency });

// The four amounts come to exactly 13.05, which adding them as floating-point numbers might not
// show. One unusable line withholds the whole sum.
test.each([
  ['an exact sum', [line('10.5'), line('2.25'), line('0.1'), line('0.2')], '13.05 TJS'],
  ['a sum without a currency', [line('1', null), line('2', null)], '3.00'],
  ['nothing for no lines', [], undefined],
  ['nothing for two currencies', [line('1'), line('1', 'UZS')], undefined],
  ['nothing when a price is missing', [line('1'), line(null)], undefined],
  ['nothing for a price that is no money', [line('1'), line('-1')], undefined],
  ['nothing for more decimals than money has', [line('1.0000001')], undefined],
])('goods cost %s', (_what, lines, total) => expect(goodsTotal(lines, 'en')).toBe(total));

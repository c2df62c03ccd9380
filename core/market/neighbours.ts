/*
 * Expands a compact table of demo sellers into businesses, each with a market, one point and the
 * goods it sells. A row holds a name, a place, a label in five languages and percentages of the
 * usual prices. The ids are hashed from the name, and the prices are worked out from `goods` when
 * the module loads. The memberships of the demo are numbered by the position of a business in the
 * result, so the order of the rows counts as well.
 */
import type { Texts } from '../../src/base/texts';
import type { Market } from '../../src/runtime/records';
import { priceOf } from '../books/money';
import { demoId, type GoodsName, goods } from './goods';
import { demoMarkets, demoShops } from './places';

/** How many hundredths of the usual price somebody takes for goods. */
type Sold = Partial<Readonly<Record<GoodsName, number>>>;

/**
 * The languages stand in the order in which `called` in goods.ts takes them apart: en, ru, tg, es,
 * uz. The first is also used alone as the plain label and place of a point.
 */
export const stall = (row: number, place: number): Texts => [
  `Row ${row}, stall ${place}`,
  `Ряд ${row}, место ${place}`,
  `Қатори ${row}, ҷойи ${place}`,
  `Fila ${row}, puesto ${place}`,
  `${row}-qator, ${place}-joy`,
];
const floor = (shop: number): Texts => [`Shop ${shop}`, `Магазин ${shop}`, `Мағозаи ${shop}`, `Tienda ${shop}`, `${shop}-do‘kon`];
/**
 * One array serves all shops that have just a counter, so it mustn't be changed in place.
 */
const counter: Texts = ['Counter', 'Касса', 'Касса', 'Mostrador', 'Kassa'];

const { keldora, norvela } = demoMarkets;

/**
 * Names have to be unique, since the ids of business and point both come from them, and a new name
 * means new ids. Tomatoes at 96 are passed to `priceOf` as 12.80 and the factor 0.96, which is
 * 12.288 before any rounding. A new row belongs at the end, or the membership numbers of those
 * after it shift.
 */
const rows: readonly (readonly [name: string, place: Market, label: Texts, sold: Sold])[] = [
  ['Anvar Vegetables', keldora, stall(4, 14), { tomatoes: 96, cucumbers: 102, dill: 100 }],
  ['Gulnora Greens', keldora, stall(4, 16), { tomatoes: 108, dill: 86, cucumbers: 98 }],
  ['Rahim Fruit', keldora, stall(7, 5), { melon: 92, almonds: 104 }],
  ['Mehr Fruit', keldora, stall(7, 8), { melon: 110, tomatoes: 101, almonds: 99 }],
  ['Saodat Bread', keldora, stall(2, 3), { flatbread: 100, sambusa: 92 }],
  ['Tandur Bread', keldora, stall(2, 4), { flatbread: 88, sambusa: 108 }],
  ['Karim Dry Goods', keldora, stall(9, 1), { almonds: 95, dill: 115 }],
  ['Zebo Garden', keldora, stall(4, 18), { tomatoes: 90, cucumbers: 94, dill: 92, melon: 98 }],
  ['Shirin Sweets', norvela, stall(1, 2), { almonds: 101, sambusa: 95 }],
  ['Sadaf Bakery', demoShops.sadaf, floor(12), { flatbread: 125, sambusa: 120 }],
  ['Sadaf Fruit', demoShops.sadaf, floor(14), { melon: 120, almonds: 112 }],
  ['Sadaf Kitchen', demoShops.sadaf, floor(21), { sambusa: 130, tomatoes: 125 }],
  ['Firdavs Food', demoShops.firdavs, floor(3), { flatbread: 115, cucumbers: 118, tomatoes: 118 }],
  ['Navruz', demoShops.navruz, counter, { tomatoes: 112, cucumbers: 110, dill: 114, flatbread: 110, almonds: 108 }],
  ['Anor', demoShops.anor, counter, { tomatoes: 109, melon: 108, flatbread: 105 }],
  ['Chashma', demoShops.chashma, counter, { cucumbers: 107, dill: 109, sambusa: 112 }],
  ['Oftob', demoShops.oftob, counter, { tomatoes: 111, almonds: 103, flatbread: 104 }],
  ['Sitora', demoShops.sitora, counter, { flatbread: 102, sambusa: 104 }],
  ['Lola', demoShops.lola, counter, { melon: 105, dill: 104 }],
  ['Humo', demoShops.humo, counter, { tomatoes: 104, cucumbers: 103 }],
  ['Gulzor', demoShops.gulzor, counter, { dill: 98, melon: 103 }],
  ['Parvona', demoShops.parvona, counter, { almonds: 97, flatbread: 101 }],
  ['Nilufar', demoShops.nilufar, counter, { sambusa: 101, tomatoes: 106 }],
  ['Zamin', demoShops.zamin, counter, { cucumbers: 105 }],
];

/** Who else sells in the demo market, where, and for how much: the same goods can be had in many places. */
export const neighbours = rows.map(([name, market, labels, sold]) => ({
  business: { id: demoId(`business ${name}`), name: `${name} · DEMO` },
  market,
  point: { id: demoId(`point ${name}`), label: labels[0], place: labels[0], said: { labels, places: labels } },
  sells: (Object.entries(sold) as [GoodsName, number][]).map(([goodsName, percent]) => ({
    name: goodsName,
    unit_price: priceOf(goods[goodsName].price, `${percent / 100}`),
  })),
}));

/*
 * Describes each screen of the buyer's workspace as one entry in a table and works out the trail
 * that leads to it. An entry joins the component to draw with its place at the foot, the data it
 * reads and its header texts, which are functions of the desk so that they follow the current
 * language and data. The under lists tie the entries into a hierarchy, and onward walks it to
 * build a trail with a sensible way back. A new tab therefore needs both an entry and parents that
 * are themselves keys of the table.
 */
import type { ComponentType } from 'react';
import { buyerCityName, buyerCountryName } from '../../ui/words/territories';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import type { Stop, Trail } from '../../ui/page/CommerceWorkspace';
import { Cart, cartHeader } from '../cart';
import { CatalogueTab } from '../catalogue';
import { Checkout } from '../checkout';
import { CollectorsTab } from '../collectors';
import type { BuyerDesk, BuyerTabProps } from '../desk';
import { buyerGoodsContext } from '../facts';
import type { ShoppingHeaderProps, ShoppingPlace } from '../kit';
import { History } from '../orders';
import { BuyerExpenseHistory, OrderExpenses } from '../payments';
import { Replace, Resolution } from '../problems';
import { PlacesTab } from '../places';
import { ProductTab } from '../product';
import { buyerIssueTitle, buyerPlacesHeading, completionText, expensePresentationText, orderCopy } from '../words';
import { Home } from './Home';
import { OrderPage } from './OrderPage';

type Reads = 'basket' | 'person' | 'order';

/**
 * The names in under are plain strings, so the compiler does not catch a misspelt parent; onward
 * would fail on it when it looks the tab up.
 */
type BuyerTab = {
  /** Where "back" leads: the nearest of these on the way here, else the first. Without one, it leaves the marketplace. */
  readonly under?: readonly string[];
  /** Which of the five places at the foot it belongs to. */
  readonly place: ShoppingPlace;
  /** Whether they stand there, unless its page says otherwise. */
  readonly places?: false;
  /**
   * Required even when there is nothing to read: orders and expenses state an empty list.
   */
  readonly reads: readonly Reads[];
  /** Without one, the header shows the brand. */
  title?(desk: BuyerDesk): string | undefined;
  /** The line under the title. */
  location?(desk: BuyerDesk): string | undefined;
  readonly header?: Partial<ShoppingHeaderProps>;
  readonly Content: ComponentType<BuyerTabProps>;
};

/** Where the goods at hand are from, or else what they are. */
const goodsAt = (name: 'basket' | 'orders'): NonNullable<BuyerTab['location']> => ({ basket, order, present: { language } }) => {
  // With a country and two names this gives "country · first · second". If no order is loaded,
  // undefined is passed on, and without a goods context the line falls back to the general word
  // for the basket or the orders.
  const goods = buyerGoodsContext(name === 'basket' ? basket.value : order.value?.order, language);
  return goods ? [buyerCountryName(goods.country, language), ...goods.names].join(' · ') : shoppingCopy(language, name);
};

/**
 * The name is fixed when the table is built, but the language is read from the desk at each call,
 * so a change of language reaches the title.
 */
const say = (name: 'cart' | 'checkout' | 'orders') => (desk: BuyerDesk) => orderCopy(desk.present.language, name);

const issue = (name: 'problem' | 'replacement') => (desk: BuyerDesk) => buyerIssueTitle(desk.present.language, name);

/** All that a buyer's workspace holds. */
export const buyerTabs: Readonly<Record<string, BuyerTab>> = {
  markets: { place: 'home', reads: ['basket'], Content: Home },
  commerce: {
    under: ['markets'],
    place: 'places',
    reads: ['basket'],
    // Without a city the name lookup is skipped, and the heading has to cope with having no city
    // name.
    title: ({ view, present: { language } }) => buyerPlacesHeading(language, view.city && buyerCityName(view.city, view.country, language)),
    header: { hideLocation: true },
    Content: PlacesTab,
  },
  browse: { under: ['markets', 'commerce'], place: 'catalogue', reads: ['basket'], Content: CatalogueTab },
  storefront: { under: ['browse', 'markets'], place: 'catalogue', reads: ['basket'], Content: CatalogueTab },
  karvoBrowse: { under: ['browse', 'storefront'], place: 'places', reads: ['basket'], header: { compact: true }, Content: CollectorsTab },
  offer: { under: ['browse', 'storefront', 'karvoBrowse'], place: 'product', places: false, reads: ['basket'], header: { hideLocation: true }, Content: ProductTab },
  basket: {
    // Whoever goes on shopping is where they were.
    under: ['markets', 'commerce', 'browse', 'storefront', 'karvoBrowse'],
    place: 'basket',
    reads: ['basket', 'person'],
    title: say('cart'),
    // The cart's own line wins; the goods context stands in only when cartHeader gives null or
    // undefined.
    location: desk => cartHeader(desk) ?? goodsAt('basket')(desk),
    header: { compact: true },
    Content: Cart,
  },
  checkout: {
    under: ['basket'],
    place: 'basket',
    places: false,
    reads: ['basket', 'person'],
    title: say('checkout'),
    header: { compact: true, hideLocation: true },
    Content: Checkout,
  },
  orders: { place: 'orders', reads: [], title: say('orders'), location: goodsAt('orders'), header: { compact: true }, Content: History },
  resolution: { under: ['order'], place: 'orders', places: false, reads: ['order'], title: issue('problem'), header: { compact: true, hideLocation: true }, Content: Resolution },
  replace: { under: ['resolution'], place: 'orders', places: false, reads: ['order'], title: issue('replacement'), header: { compact: true, hideLocation: true }, Content: Replace },
  order: { under: ['orders'], place: 'orders', reads: ['order', 'person'], location: goodsAt('orders'), header: { compact: true }, Content: OrderPage },
  expenses: {
    under: ['orders'],
    place: 'orders',
    places: false,
    reads: [],
    title: ({ present }) => completionText(present.language, 'expenses'),
    location: ({ present }) => present.t('tolvar.expense.history'),
    header: { compact: true, hideLocation: true },
    Content: BuyerExpenseHistory,
  },
  orderExpenses: {
    under: ['order', 'expenses'],
    place: 'orders',
    places: false,
    reads: ['order'],
    title: ({ present }) => expensePresentationText(present.language, 'ofOrder'),
    header: { compact: true, hideLocation: true },
    Content: OrderExpenses,
  },
};

/** The way to a tab, and with it the way back. */
export function onward(trail: Trail, next: Stop): Trail {
  // The tab must be a key of buyerTabs, because the assertion hides a miss from the compiler and
  // destructuring undefined throws.
  const { under } = buyerTabs[next.tab]!;
  // A tab without parents starts afresh: going to markets or orders drops the whole trail.
  if (!under) return [next];
  // The latest stop that is a parent wins, whatever its position in under. From markets, commerce,
  // browse, offer, going to basket cuts after browse and gives markets, commerce, browse, basket.
  const behind = trail.findLastIndex(({ tab }) => under.includes(tab));
  // With no parent on the trail, the first one is put in, carrying the same about, and its own
  // parents are resolved in turn. An empty trail to offer thus becomes markets, browse, offer.
  // This ends only because following the first parents always reaches a tab without under; a cycle
  // among them could recurse forever.
  return [...(behind < 0 ? onward(trail, { tab: under[0]!, about: next.about }) : trail.slice(0, behind + 1)), next];
}

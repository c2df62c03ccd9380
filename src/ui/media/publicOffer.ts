import { copyOrKey } from '../../base/texts';
import type { DiscoverySource } from '../words/discovery';
import type { Translate } from '../words/language';
import type { PhotoSource } from './thumbnail';

/** An offer as the marketplace shows it to buyers, in one published revision. */
export type PublicOffer = PhotoSource & {
  readonly id: string;
  /** The offer of a registered seller, or a source of another kind in the buyers' lists. */
  readonly source_type: string;
  readonly business_id: string;
  readonly trading_point_id: string;
  readonly market_id: string;
  readonly country_code: string;
  readonly city_id: string;
  readonly revision: number;
  readonly status: string;
  readonly orderable: boolean;
  readonly availability: string;
  readonly blockers?: readonly unknown[] | null;
  /** A decimal text: the price of one unit. */
  readonly unit_price: string;
  readonly currency_code: string;
  readonly unit: string;
  readonly title?: string | null;
  readonly names?: Readonly<Record<string, string>> | null;
  readonly listing?: {
    readonly title?: string | null;
    readonly variant?: string | null;
    readonly pack_description?: string | null;
  } | null;
  readonly seller_name: string;
  readonly point_label: string;
  readonly discovery_labels?: DiscoverySource['discovery_labels'];
  /** Part of a demonstration. */
  readonly synthetic?: boolean;
  readonly server_time: string;
  /** When the answer stops being current. */
  readonly next_validity_boundary?: string | null;
};

declare module '../../runtime/answers' {
  interface Answers {
    offer: PublicOffer;
  }
}

export const offerCopy = copyOrKey({
  details: ['Details', 'Подробнее', 'Тафсилот', 'Detalles', 'Batafsil'],
  paused: ['Sales paused', 'Продажа приостановлена', 'Фурӯш боздошта шуд', 'Ventas en pausa', 'Sotuv to‘xtatib turilgan'],
  soldOut: ['Sold out', 'Распродано', 'Тамом шуд', 'Agotado', 'Tugagan'],
  unavailable: ['Unavailable for order', 'Нельзя заказать', 'Фармоиш додан мумкин нест', 'No se puede pedir', 'Buyurtma berib bo‘lmaydi'],
  demo: ['DEMO', 'DEMO', 'DEMO', 'DEMO', 'DEMO'],
});

type Titled = Pick<PublicOffer, 'listing' | 'names' | 'name' | 'title'>;

/** What the offer is called: the seller's own title, else the product's name. */
export const publicOfferTitle = ({ listing, names, name, title }: Titled, language: string, t: Translate): string =>
  listing?.title || names?.[language] || name || title || t('tolvar.product');

/** Whether buyers can order it now. */
export const publicOfferAvailable = (
  { orderable, status, availability, blockers }: Pick<PublicOffer, 'orderable' | 'status' | 'availability' | 'blockers'>,
  stale: boolean,
): boolean =>
  !stale &&
  orderable === true &&
  status !== 'PAUSED' &&
  !['UNAVAILABLE', 'SOLD_OUT'].includes(availability) &&
  !blockers?.length;

/*
 * Gives the words, the title and the availability of a public offer. The title is the first text
 * that isn't empty, down to a general word for a product, so it falls through '' as well as
 * undefined. Availability needs every condition at once: orderable must be exactly true, and a
 * single blocker or stale data is enough to deny it.
 */
import { copyOrKey } from '../../base/texts';
import { ownTitle, type PublicOffer } from '../../runtime/records/offers';
import type { Translate } from '../words/language';

/**
 * The texts of a row stand in the same order of languages throughout. A key that isn't here comes
 * back unchanged.
 */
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
  ownTitle(listing?.title, { name, names }) || names?.[language] || name || title || t('tolvar.product');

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

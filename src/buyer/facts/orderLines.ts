import type { BasketLine, LineSnapshot } from '../../runtime/records/baskets';
import type { Translate } from '../../ui/words/language';
import { compactBuyerLabel } from '../../ui/words/shoppingLabel';
import { quantityText } from '../../ui/words/units';

type NamedGoods = Pick<LineSnapshot, 'names' | 'name' | 'product_name'>;

/** What goods are called: in this language, or else as they were named. */
export const goodsName = ({ names, name, product_name }: NamedGoods, language: string, t: Translate): string =>
  names?.[language] || name || product_name || t('tolvar.product');

/** As much of a line as tells where its goods come from. */
type SourcedLine = { readonly snapshot?: Partial<LineSnapshot> | null };

const isObserved = (snapshot: Partial<LineSnapshot>): boolean => snapshot.source_type === 'KARVO_OBSERVED';

/** Where the photo of a line comes from. A photo of another revision than the one ordered is never shown. */
export function lineMediaSource(line: SourcedLine, language: string) {
  const snapshot = line.snapshot ?? {};
  const observed = isObserved(snapshot);
  const id = observed ? (snapshot.source_id ?? snapshot.observation_id) : snapshot.offer_id;
  const revision = observed ? (snapshot.source_revision ?? snapshot.observation_revision) : snapshot.offer_revision;
  const observation = observed ? snapshot.observation : undefined;
  const matches = observation?.id === id && observation?.revision === revision;
  const seen = matches ? observation : observation && { usable_source: false, photo_evidence_id: undefined };
  const name = snapshot.names?.[language] || snapshot.product_name || snapshot.name;
  return { ...snapshot, ...seen, id, revision, name };
}

export function lineSourceName(line: SourcedLine, language: string, fallback?: string | null): string {
  const source = lineMediaSource(line, language);
  const name = isObserved(source) ? source.observer_name || 'Tolvar Boy' : source.seller_name || fallback;
  return compactBuyerLabel(name, language, 'seller');
}

/** How much of some goods was ordered, and from whom. */
export const lineOrdered = ({ snapshot: { unit, seller_name }, quantity }: BasketLine, language: string): string =>
  [quantityText(quantity.requested_quantity, unit, language), seller_name && compactBuyerLabel(seller_name, language, 'seller')].filter(Boolean).join(' · ');

export function lineSourcePlace(line: SourcedLine, language: string): string {
  const source = lineMediaSource(line, language);
  const place = (isObserved(source) && source.source_place_label) || line.snapshot?.point_label;
  return place ? compactBuyerLabel(place, language, 'point') : '';
}

/*
 * Draws one piece of goods: either the line of an order that a case is about, or an offer that
 * could take its place. A line is first brought into the shape of an offer, so that name, picture
 * and price are all read from one source. A flag then chooses between a small row and a full card.
 * Finding the line is left to a separate helper, which gives undefined when no line has the id
 * that the case is bound to.
 */
import { View } from 'react-native';
import type { BasketLine } from '../../runtime/records/baskets';
import type { Order } from '../../runtime/records/orders';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { SourceThumbnail } from '../../ui/media/SourceThumbnail';
import type { PhotoSource } from '../../ui/media/thumbnail';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Translate } from '../../ui/words/language';
import { unitPrice } from '../../ui/words/money';
import { quantityText } from '../../ui/words/units';
import { goodsName } from '../facts';
import { bs } from '../kit';
import { completionText } from '../words';

/** The line of an order that a case is about. */
export const replacementOriginalLine = (order: Order, refusal: { readonly binding?: { readonly line_id?: unknown } | null }): BasketLine | undefined =>
  order.data.lines?.find(({ id }) => id === refusal.binding?.line_id);

/** A public offer, as far as it is compared with what it replaces. */
type OfferedProduct = PhotoSource & {
  readonly names?: Readonly<Record<string, string>> | null;
  /**
   * Only KARVO_OBSERVED_ITEM changes the kind of picture; any other value, null included, is drawn
   * as a registered seller's.
   */
  readonly source_kind?: string | null;
  readonly unit?: string | null;
  readonly unit_price?: string | null;
  readonly currency_code?: string | null;
};

/**
 * A line wins when an offer is given as well. With neither, a notice stands in for the goods.
 */
type ProductProps = {
  line?: BasketLine | undefined;
  offer?: OfferedProduct | undefined;
  language: string;
  scope: string;
  enabled: boolean;
  t: Translate;
  compact?: boolean;
};

/** The goods that are missing, or those that could take their place. */
export function BuyerResolutionProduct({ line, offer, language, scope, enabled, t, compact = false }: ProductProps) {
  // The snapshot is spread first, so that its offer_id and offer_revision end up as id and
  // revision, the names that a bare offer uses.
  const source: OfferedProduct | undefined = line ? { ...line.snapshot, id: line.snapshot.offer_id, revision: line.snapshot.offer_revision } : offer;
  if (!source) return <Notice text={t('tolvar.detailsUnavailable')} />;
  const name = goodsName(source, language, t);
  const title = completionText(language, line ? 'original' : 'newOffer');
  // Only a line has an agreed quantity. For an offer this stays undefined, and both layouts below
  // leave it out.
  const quantity = line && quantityText(line.quantity.requested_quantity, source.unit, language);
  const picture = (
    <SourceThumbnail
      source={{ ...source, name }}
      kind={source.source_kind === 'KARVO_OBSERVED_ITEM' ? 'KARVO_OBSERVED' : 'REGISTERED_SELLER'}
      scopeKey={scope}
      enabled={enabled}
      compact={compact}
      thumbnailHeight={compact ? 60 : 70}
    />
  );
  // The row goes without a price; only the card shows one.
  if (compact) {
    return (
      <View style={[bs.row, { gap: 12, paddingVertical: 10 }]}>
        <View style={{ width: 60 }}>{picture}</View>
        <View style={{ flex: 1 }}>
          <ZunaText style={bs.muted}>{title}</ZunaText>
          <ZunaText style={bs.body}>{[name, quantity].filter(Boolean).join(' · ')}</ZunaText>
        </View>
      </View>
    );
  }
  return (
    <Card title={title}>
      {picture}
      <ZunaText style={bs.body}>{name}</ZunaText>
      <ZunaText style={bs.price}>
        {unitPrice(source.unit_price, source, language)}
      </ZunaText>
      {quantity && <Value title={t('tolvar.agreedQuantity')} value={quantity} />}
    </Card>
  );
}

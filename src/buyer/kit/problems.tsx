/*
 * Gathers what a buyer sees when goods can't be had or are to be replaced: the reasons, the
 * introduction to problem cases, the products compared and the terms of payment.
 * replacementOriginalLine finds the order line a case refers to, and BuyerResolutionProduct can
 * draw that line or an offer in the same form. Only the fold of the reasons is state; orders,
 * cases and permissions are settled by the page.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { textIn, type Texts } from '../../base/texts';
import type { BasketLine } from '../../runtime/records/baskets';
import type { Order } from '../../runtime/records/orders';
import type { ReplacementTerms } from '../../runtime/records/refusals';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Press } from '../../ui/controls/Press';
import { Value } from '../../ui/controls/Value';
import { SourceThumbnail } from '../../ui/media/SourceThumbnail';
import type { PhotoSource } from '../../ui/media/thumbnail';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Blocker } from '../../ui/words/blockers';
import { type Translate, useLanguage } from '../../ui/words/language';
import { buyerAmount, unitPrice } from '../../ui/words/money';
import { quantityText } from '../../ui/words/units';
import { goodsName } from '../facts';
import { completionText } from '../words';
import { bs } from './styles';

const why: Texts = ['Why unavailable', 'Почему недоступно', 'Чаро дастнорас аст', 'Por qué no está disponible', 'Nega mavjud emas'];

/** Folded away: why goods can't be had. */
export function BuyerCatalogueBlockers({ values, t, language }: { values: readonly Blocker[] | null | undefined; t: Translate; language: string }) {
  // Has to stay above the return below, since React needs the same hooks on each render and values
  // may go from none to some.
  const [open, fold] = useState(false);
  // Null, undefined and an empty list are alike: with no reasons there is nothing to unfold, so
  // the button goes too.
  if (!values?.length) return null;
  return (
    <>
      <Press label={textIn(why, language)} aria-expanded={open} onPress={() => fold(!open)} style={[bs.row, { minHeight: 44 }]}>
        <ZunaIcon name="circle-help" size={18} />
        <ZunaText style={bs.muted}>{textIn(why, language)}</ZunaText>
        <View style={open && { transform: [{ rotate: '180deg' }] }}>
          <ZunaIcon name="chevron-down" size={16} />
        </View>
      </Press>
      {open && <Blockers values={values} t={t} audience="BUYER" language={language} />}
    </>
  );
}

/**
 * Only the number of cases matters here. With none, the card says so and offers the way to a
 * replacement; with one or more, it is just the heading and the cases themselves are for the page
 * to draw.
 */
type IntroProps = { language: string; cases: readonly unknown[]; onReplacement: () => void };

export const BuyerProblemIntro = ({ language, cases, onReplacement }: IntroProps) => (
  <Card title={completionText(language, 'problems')}>
    {cases.length === 0 && (
      <>
        <Notice text={completionText(language, 'noProblems')} />
        <Button secondary title={completionText(language, 'replacement')} onPress={onReplacement} />
      </>
    )}
  </Card>
);

/**
 * Only words depend on allowed: it picks the help or the refusal text. Holding back the controls
 * for a replacement is up to the page.
 */
export const BuyerReplacementGate = ({ language, allowed }: { language: string; allowed: boolean }) => (
  <Card title={completionText(language, 'replacement')}>
    <Notice text={completionText(language, allowed ? 'replacementHelp' : 'noReplacement')} />
  </Card>
);

/** The line of an order that a case is about. */
export const replacementOriginalLine = (order: Order, refusal: { readonly binding?: { readonly line_id?: unknown } | null }): BasketLine | undefined =>
  order.data.lines?.find(({ id }) => id === refusal.binding?.line_id);

/** A public offer, as far as it is compared with what it replaces. */
type OfferedProduct = PhotoSource & {
  readonly names?: Readonly<Record<string, string>> | null;
  readonly source_kind?: string | null;
  readonly unit?: string | null;
  readonly unit_price?: string | null;
  readonly currency_code?: string | null;
};

/**
 * Give a line for the goods that were ordered or an offer for the new ones. If both are given the
 * line wins, and the title says 'original'.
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
  // Brings a line into the shape of an offer, so that all below can treat the two alike. The id
  // and revision come after the spread in order to override any the snapshot has: they must be
  // those of the offer, not of something else.
  const source: OfferedProduct | undefined = line ? { ...line.snapshot, id: line.snapshot.offer_id, revision: line.snapshot.offer_revision } : offer;
  // Reached when the page has neither a line nor an offer, for instance when the order line wasn't
  // found.
  if (!source) return <Notice text={t('tolvar.detailsUnavailable')} />;
  const name = goodsName(source, language, t);
  const title = completionText(language, line ? 'original' : 'newOffer');
  // Only a line has an agreed quantity; for an offer this stays undefined and both layouts leave
  // it out.
  const quantity = line && quantityText(line.quantity.requested_quantity, source.unit, language);
  // Shared by both layouts. Just one source_kind is shown as observed; any other value, null
  // included, counts as a registered seller.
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
  // The short form has no price: picture, title, and name with quantity on one line, such as 'Tea
  // · 2 kg', or 'Tea' alone for an offer.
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

/** What somebody is to pay for goods that take the place of others. What was paid before is a matter of its own. */
export function ReplacementFinancialTerms({ financial, t }: { financial: ReplacementTerms; t: Translate }) {
  // Called before the return below because hooks may not depend on a condition.
  const { language } = useLanguage();
  // There are two currencies here: the goods carry their own, and the increment uses that of the
  // terms. Swapping them would label an amount wrongly.
  const { replacement_goods: goods, maximum_incremental_amount: most, currency } = financial;
  // Without replacement goods the whole block is left out, the notice about the earlier payment
  // too.
  if (!goods) return null;
  // The increment is compared with null and not tested for truth, so a maximum of 0 is still
  // shown, passed on as '0'; null and undefined drop the row.
  return (
    <>
      {typeof goods.title === 'string' && <Value userText title={t('tolvar.product')} value={goods.title} />}
      <Value title={t('tolvar.replacementGoodsMaximum')} value={buyerAmount(goods.maximum_goods_exposure, goods.currency, language)} />
      {most != null && <Value title={t('tolvar.replacementIncrementalMaximum')} value={buyerAmount(String(most), currency, language)} />}
      <Notice text={t('tolvar.replacementOldPaymentSeparate')} />
    </>
  );
}

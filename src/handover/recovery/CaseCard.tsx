/*
 * Draws one case about the goods of an order: a title by family, a sentence on how it stands, and
 * at most one kind of step for the person looking. Whether a portion is given decides between the
 * seller's steps and the buyer's. The card keeps no state: the agreement, the reason and the way
 * to send a step all come from its parent. Each request carries the revision of the case as shown
 * or, for the buyer's removal, the shared decision.
 */
import type { JsonObject } from '../../base/json';
import type { GoodsCase } from '../../runtime/records/recovery';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Toggle } from '../../ui/controls/Toggle';
import { Value } from '../../ui/controls/Value';
import { useLanguage } from '../../ui/words/language';
import { unitPrice } from '../../ui/words/money';
import { quantityText } from '../../ui/words/units';
import type { Act } from '../desk';
import { type GoodsText, goodsRecoveryText } from './goodsTexts';

/**
 * A family that isn't listed, such as READY_EXCEPTION, gets the title 'ready' in CaseCard.
 */
const titles: Readonly<Record<string, 'source' | 'observation' | 'cancellation'>> = {
  SOURCE_REFUSAL: 'source',
  OBSERVED_SOURCE: 'observation',
  ORDER_CANCELLATION: 'cancellation',
};

/**
 * The keys are family and state with one space between them, and the pair must match as a whole:
 * SUCCESSOR_WORK_ACCEPTED in another family isn't found here.
 */
const outcomes = {
  'SOURCE_REFUSAL SOURCE_REWORK_COMPLETED': 'reworked',
  'OBSERVED_SOURCE SUCCESSOR_WORK_ACCEPTED': 'successor',
} as const;

/** How a case stands, in a sentence. */
export function goodsRecoveryMessage({ family, state, data }: GoodsCase, language: string): string {
  // The cast is for the type checker alone. A pair that isn't listed gives undefined, and the
  // checks below decide.
  const outcome = outcomes[`${family} ${state}` as keyof typeof outcomes];
  if (outcome) return goodsRecoveryText(language, outcome);
  // For such a case the hold matters as much as the state. SAME_GOODS_REVALIDATED reads as
  // revalidated only when protective_hold is exactly false; with true it reads as hold, and with
  // no flag as pending.
  const isReady = family === 'READY_EXCEPTION';
  if (isReady && state === 'SAME_GOODS_REVALIDATED' && data?.protective_hold === false) return goodsRecoveryText(language, 'revalidated');
  if (state === 'CANCELLED_WITH_FINANCIAL_RECONCILIATION') return goodsRecoveryText(language, 'money');
  if (state === 'CANCELLED_RESOLVED') return goodsRecoveryText(language, 'closed');
  return goodsRecoveryText(language, isReady && data?.protective_hold ? 'hold' : 'pending');
}

type Props = {
  known: GoodsCase;
  order: string;
  /** The part of the order that the person sells; without one they have bought it. */
  portion: string | undefined;
  /** What every decision on the order says. */
  decision: JsonObject;
  /** As far as the person has given one. */
  reason: string;
  /**
   * Whether the person has ticked the statement in this case; the parent keeps it by case_id.
   */
  isAgreed: boolean;
  agree: (isAgreed: boolean) => void;
  disabled: boolean;
  /**
   * Turns a step into a press handler, so nothing is sent while the card is being drawn.
   */
  press: (step: Act) => () => void;
  /** Has a photo taken, and sent with what was described; not before that is done. */
  onPhoto: ((send: (proof: JsonObject) => Act) => void) | undefined;
};

/** A case about some goods, and the one thing that this person can do on it. */
export function CaseCard(props: Props) {
  const { language } = useLanguage();
  const { known, portion } = props;
  return (
    <Card title={goodsRecoveryText(language, titles[known.family] ?? 'ready')}>
      <Notice text={goodsRecoveryMessage(known, language)} />
      {portion ? <SellerStep {...props} portion={portion} /> : <BuyerStep {...props} />}
    </Card>
  );
}

/** The buyer is asked whether other goods will do. */
function BuyerStep({ known: { family, state, revision, binding, data }, order, decision, disabled, press }: Props) {
  const { t, language } = useLanguage();
  // The buyer has a say in this one family and state; in any other case the card ends after its
  // sentence.
  if (family !== 'OBSERVED_SOURCE' || state !== 'AWAITING_BUYER_SOURCE_CONSENT') return null;
  const text = (name: GoodsText) => goodsRecoveryText(language, name);
  const line = binding?.line_id ?? '';
  const terms = data?.proposed_terms;
  // A missing or zero quantity keeps the confirm button disabled, and that is what the quantity!
  // in its handler relies on.
  const quantity = terms?.requested_quantity;
  // Only values that can be read as text are shown, without their names: { colour: 'red', size:
  // 42, parts: [] } becomes "red · 42".
  const attributes = Object.values(terms?.attributes ?? {}).filter(value => ['string', 'number'].includes(typeof value));
  return (
    <>
      <Notice text={text('review')} />
      <Value userText title={t('tolvar.product')} value={terms?.product_name} />
      <Value title={t('tolvar.price')} value={unitPrice(terms?.unit_price, terms ?? {}, language)} />
      <Value title={t('tolvar.quantity')} value={quantityText(quantity, terms?.unit, language)} />
      {attributes.length > 0 && <Notice text={attributes.join(' · ')} />}
      <Button
        title={text('confirm')}
        disabled={disabled || !quantity}
        onPress={press(api =>
          api.confirmObservedRecovery(order, line, { ...decision, expected_revision: revision, approve_exact_successor_terms: true, quantity: quantity! }),
        )}
      />
      <Button secondary title={text('remove')} disabled={disabled} onPress={press(api => api.removeObservedRecovery(order, line, decision))} />
    </>
  );
}

/** The seller stops preparing what was cancelled, or proves that goods are the same and sound. */
function SellerStep({ known, order, portion, reason, isAgreed, agree, disabled, press, onPhoto }: Props & { portion: string }) {
  const { language } = useLanguage();
  const text = (name: GoodsText) => goodsRecoveryText(language, name);
  const { case_id, family, revision, binding, data } = known;
  // The plan has to be approved, this portion has to belong to the case, and no cessation may be
  // recorded for it yet. Once one is, the step goes away for this seller, while other portions of
  // the case keep theirs.
  const isToCease = data?.plan_approved && binding?.portion_ids?.includes(portion) && !data.source_cessations?.[portion];
  if (family === 'ORDER_CANCELLATION' && isToCease) {
    // If no reason was typed, the request carries the very statement that the seller has to tick
    // before the button works.
    const stop = { expected_revision: revision, reason: reason || text('ceaseTruth') };
    return (
      <>
        <Toggle title={text('ceaseTruth')} value={isAgreed} disabled={disabled} onChange={agree} />
        <Button title={text('cease')} disabled={disabled || !isAgreed} onPress={press(api => api.ceaseRecoveryPortion(order, case_id, portion, stop))} />
      </>
    );
  }
  // Only the portion that the case is bound to can lift its hold, and only while there is one.
  if (family !== 'READY_EXCEPTION' || !data?.protective_hold || binding?.portion_id !== portion) return null;
  // Both flags are fixed at true because the button stays disabled until the toggle is on. They
  // are spread after the proof, so a field of the same name in it can't replace them.
  const corrected = { expected_revision: revision, same_actual_goods: true, safe_goods_observed: true };
  return (
    <>
      <Toggle title={text('safe')} value={isAgreed} disabled={disabled} onChange={agree} />
      <Button
        secondary
        title={text('correctionPhoto')}
        disabled={disabled || !isAgreed || !onPhoto}
        onPress={() => onPhoto?.(proof => api => api.correctReadyRecovery(order, case_id, { ...proof, ...corrected }))}
      />
    </>
  );
}

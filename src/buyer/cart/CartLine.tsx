/*
 * Draws one line of the basket from the entry that useCart makes of it. Names, prices and amounts
 * come from the line's snapshot, while the text in the field and its state come from the entry.
 * Typing and committing are handed straight back to the caller with the text, so nothing is kept
 * here.
 */
import { spoken } from '../../base/texts';
import { productName } from '../../ui/business/goods';
import { Blockers } from '../../ui/controls/Blockers';
import { Press } from '../../ui/controls/Press';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Blocker } from '../../ui/words/blockers';
import type { Translate } from '../../ui/words/language';
import { buyerAmount, unitPrice } from '../../ui/words/money';
import { compactBuyerLabel } from '../../ui/words/shoppingLabel';
import { quantityText } from '../../ui/words/units';
import { estimateCartMoney, lineSourceName, lineSourcePlace } from '../facts';
import { bs, GoodsLine, QuantityField } from '../kit';
import { cartCopy } from '../words';
import type { CartEntry } from './useCart';

/**
 * The entry already joins the line as it was read with what was typed, so both have to come from
 * the same render of useCart.
 */
type Props = {
  entry: CartEntry;
  scope: string;
  language: string;
  t: Translate;
  mediaEnabled: boolean;
  /** The goods are agreed: they can only be looked at. */
  readOnly: boolean;
  blockers: readonly Blocker[];
  onType: (text: string) => void;
  onCommit: (text: string) => void;
  /** Not there while it can't be done. */
  onRemove: (() => void) | undefined;
};

/** Some goods in the basket, and how much of them. */
export function CartLine({ entry, scope, language, t, mediaEnabled, readOnly, blockers, onType, onCommit, onRemove }: Props) {
  // An entry can be changed but not edited: once 2 has been sent and the basket still says 1, the
  // amount is an estimate but no hint about sending is shown.
  const { line, text, changed, edited, valid, state } = entry;
  const { snapshot, quantity } = line;
  const { unit, unit_price, currency_code, source_type, requirements } = snapshot;
  const say = spoken(cartCopy, language);

  const title = compactBuyerLabel(productName(snapshot, language, t), language);
  // Left out when it would only repeat the title; without requirements this is undefined.
  const wanted = requirements?.description !== title && requirements?.description;
  const seller = lineSourceName(line, language, t('tolvar.seller'));
  const much = quantityText(quantity.requested_quantity, unit, language);
  const price = unitPrice(unit_price, { currency_code, unit }, language);
  // The subtotal in the basket belongs to the quantity that was read, so another quantity needs an
  // estimate from the text.
  const cost = changed ? estimateCartMoney(snapshot, text) : quantity.goods_subtotal;
  // An edited text that isn't ready, because it is still being typed or has failed, is told as an
  // estimate instead.
  const isOnItsWay = state === 'ready' && edited && valid;
  // An invalid text is named whatever its state. A valid one is trouble only if sending it failed
  // and it still differs from the basket.
  const trouble = valid ? state === 'failed' && edited && t('tolvar.retryRead') : say('invalid');
  return (
    <GoodsLine
      line={line}
      language={language}
      scope={scope}
      enabled={mediaEnabled}
      name={title}
      details={[wanted, source_type === 'KARVO_OBSERVED' && lineSourcePlace(line, language), readOnly ? `${much} · ${seller}` : price]}
      amount={buyerAmount(cost, currency_code, language)}
      end={
        !readOnly && (
          <Press label={say('remove')} disabled={!onRemove} onPress={() => onRemove?.()} style={bs.iconButton}>
            <ZunaIcon name="trash2" size={20} color={colors.muted} />
          </Press>
        )
      }
    >
      {!readOnly && <QuantityField item={snapshot} unit={unit} text={text} language={language} onType={onType} onCommit={onCommit} />}
      {edited && valid && <ZunaText style={bs.muted}>{say(isOnItsWay ? 'confirming' : 'estimate')}</ZunaText>}
      {trouble && (
        <ZunaText aria-live="polite" style={[bs.muted, { color: colors.danger }]}>
          {trouble}
        </ZunaText>
      )}
      <Blockers values={blockers} t={t} audience="BUYER" language={language} />
    </GoodsLine>
  );
}

/*
 * Shows the terms of a replacement and sends the buyer's decision. Quantity and extra work belong
 * to the caller and are edited through change. Once both are readable they can be previewed; the
 * preview supplies the maximum that the buyer consents to, and only with preview and consent can
 * the decision be confirmed. Until there is a preview the fields stand openly on the page, and
 * afterwards they move into a disclosure.
 */
import { View } from 'react-native';
import { isZero } from '../../base/decimal';
import { identity } from '../../base/ids';
import type { TolvarAPI } from '../../runtime/api';
import { isDefiniteRefusal } from '../../runtime/failure';
import type { BasketLine } from '../../runtime/records/baskets';
import type { PublicOffer } from '../../runtime/records/offers';
import type { RefusalResolution, ResolutionCase } from '../../runtime/records/refusals';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { usePress } from '../../ui/hooks/usePress';
import { PageWindow } from '../../ui/page/PageWindow';
import { useChecked } from '../../ui/page/useChecked';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { buyerAmount } from '../../ui/words/money';
import { type BuyerDesk, type OrderAtHand, useConsent } from '../desk';
import { goodsName, lineOrdered, validCartQuantity } from '../facts';
import { bs, ConsentBox, cp, GoodsLine, MoneyRows } from '../kit';
import { buyerIssueTitle, cartCopy, completionText } from '../words';
import { resolutionDecision } from './decision';
import { termsText } from './texts';
import type { Replacement } from './useReplacement';

/**
 * Blank passes, because the whole group is optional and blank means no extra work. Otherwise it
 * takes one to fifteen digits, with one or two more after a point: 12 and 12.50 pass, while .5,
 * 12. and 12.505 fail.
 */
const isAmount = (typed: string): boolean => /^(\d{1,15}(\.\d{1,2})?)?$/.test(typed.trim());

/** An offer as it would stand in the order. */
const lineFrom = (offer: PublicOffer, requested_quantity: string): BasketLine => ({
  id: offer.id,
  snapshot: { ...offer, offer_id: offer.id, offer_revision: offer.revision },
  quantity: { requested_quantity },
});

type Props = {
  desk: BuyerDesk;
  at: OrderAtHand;
  refusal: RefusalResolution;
  known: ResolutionCase;
  /** The goods that were turned down. */
  line: BasketLine | undefined;
  /**
   * Quantity and work are kept as they were typed, so either may be unreadable at any moment and
   * has to be checked before use.
   */
  found: Replacement;
  change: (change: Partial<Replacement>) => void;
  onDone: () => void;
};

/** What is ordered in place of goods that were turned down, and what that may cost at most. */
export function ReplacementTerms({ desk, at: { order }, refusal, known, line, found, change, onDone }: Props) {
  const { present, command } = desk;
  const { t, language, active, key } = present;
  const { offer, quantity, work } = found;
  const isValid = validCartQuantity(offer, quantity);
  const isReadable = isValid && isAmount(work);
  // Work, case and revision belong to the question although the request itself carries only the
  // offer and the quantity: the buyer agrees to all of them together. While a field is unreadable,
  // undefined is passed instead and there is no question to ask.
  const asked = { offer: offer.id, requested_quantity: quantity, work, case: known.case_id, revision: known.revision };
  const check = useChecked(identity(key, known.case_id), command, isReadable ? asked : undefined, api =>
    api.quantityPreview(offer.id, { requested_quantity: quantity }),
  );
  const preview = check.current?.answer;
  // The revisions of order, case and offer are all part of the scope, so a change in any of them
  // makes another scope for the consent below.
  const scope = identity(order.id, order.current_revision, known.case_id, known.revision, offer.id, offer.revision);
  const consent = useConsent(scope, preview, work);
  const disabled = desk.disabled || command.outdates(desk.order);
  // Whatever a press would act on is named here, including the typed values, the consent and the
  // preview.
  const press = usePress(identity(scope, disabled, quantity, work, consent.given, preview, language));

  // The currency of the preview goes before that of the offer, because the maximum below comes
  // from the preview too.
  const { currency_code: currency } = preview?.snapshot ?? offer;
  // This covers the goods alone. The extra work has a row of its own and is not added in.
  const maximum = buyerAmount(preview?.quantity.maximum_goods_exposure, currency, language);
  const row = (title: string, line: BasketLine) => (
    <GoodsLine
      line={line}
      language={language}
      scope={scope}
      enabled={active}
      name={title + goodsName(line.snapshot, language, t)}
      details={[lineOrdered(line, language)]}
      amount={buyerAmount(line.quantity.goods_subtotal, line.snapshot.currency_code, language)}
    />
  );
  const controls = (
    <>
      <Field
        number
        title={t('tolvar.quantity')}
        unit={offer.unit}
        value={quantity}
        onChange={next => change({ quantity: next })}
        issue={isValid ? undefined : cartCopy(language, 'invalid')}
      />
      <Field
        number
        title={t('tolvar.extraWork')}
        unit={currency}
        value={work}
        onChange={next => change({ work: next })}
        issue={isAmount(work) ? undefined : t('tolvar.blocker.amount_invalid')}
      />
      <Button title={t('tolvar.previewExposure')} disabled={disabled || !isReadable} onPress={press(() => void check.ask())} />
    </>
  );
  const confirm = press(() => {
    // The button is disabled under these conditions as well; the check here also narrows preview
    // for the body that follows.
    if (!preview || !consent.given) return;
    // The body is made before the command runs, so send carries the terms that stood on the screen
    // at the press, even if a field changes while it is under way.
    const body = resolutionDecision(order, refusal, known, { way: 'replace', preview, work });
    const send = async (api: TolvarAPI) => {
      try {
        return await api.resolve(order.id, known.case_id, 'replace', body);
      } catch (failure) {
        // What was agreed to no longer holds: the new price wants another look.
        if (isDefiniteRefusal(failure)) check.forget();
        // Thrown on in either case, so that the command still learns of the failure. One that is
        // not a definite refusal leaves the preview in place.
        throw failure;
      }
    };
    void command.run(send, onDone);
  });
  return (
    <PageWindow
      title={buyerIssueTitle(language, 'terms')}
      closeLabel={t('tolvar.back')}
      onClose={() => change({ isOpen: false })}
      footer={
        <Button
          literal
          presentation="primary"
          title={t('tolvar.confirmReplacement')}
          disabled={disabled || !preview || !consent.given}
          onPress={confirm}
        />
      }
    >
      {line && row(termsText(language, 'original'), line)}
      {row(termsText(language, 'replacement'), preview ? { id: offer.id, ...preview } : lineFrom(offer, quantity))}
      {preview ? (
        <View style={bs.page}>
          <MoneyRows
            rows={[
              { title: termsText(language, 'maximum'), value: maximum, strong: true },
              { title: termsText(language, 'work'), value: !work.trim() || isZero(work.trim()) ? termsText(language, 'noWork') : buyerAmount(work.trim(), currency, language) },
            ]}
          />
          <View style={cp.notice}>
            <ZunaIcon name="wallet" size={22} />
            <View style={{ flex: 1 }}>
              <ZunaText style={cp.heading}>{termsText(language, 'paid')}</ZunaText>
              <ZunaText style={cp.muted}>{termsText(language, 'paidHelp')}</ZunaText>
            </View>
          </View>
          <ConsentBox
            text={`${completionText(language, 'consent')} ${maximum}`}
            given={consent.given}
            disabled={disabled}
            onChange={yes => press(() => consent.give(yes))()}
          />
          <DetailDisclosure title={termsText(language, 'change')} identity={scope}>
            {controls}
          </DetailDisclosure>
        </View>
      ) : (
        controls
      )}
    </PageWindow>
  );
}

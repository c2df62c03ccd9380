/*
 * Shows the folded part of the checkout: delivery comments, money, separate consents, sellers to
 * be paid directly, the basket by venue, a route preview, and the actions to revalidate or clear.
 * It keeps no state of its own. Choices go back through choose and consents through their own
 * setters, so the page around it sees each change at once and can reconsider what is missing.
 * Which sections appear depends on the method, the payment family and what the basket carries.
 */
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Toggle } from '../../ui/controls/Toggle';
import { Value } from '../../ui/controls/Value';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { buyerAmount } from '../../ui/words/money';
import { compactBuyerLabel } from '../../ui/words/shoppingLabel';
import { basketBinding } from '../../runtime/bindings';
import type { Basket } from '../../runtime/records/baskets';
import { sellerPickupText } from '../../handover';
import { DestinationForm } from '../delivery';
import type { BuyerDesk } from '../desk';
import { cp, Led } from '../kit';
import { ProcurementAgreement } from '../lists';
import { BuyerOrderMoney } from '../orders';
import { completionText, orderCopy } from '../words';
import { isWide, procurementTerms } from './agreement';
import { BasketVenueGroups } from './BasketVenueGroups';
import { type CheckoutChoice, preparedPoints } from './useCheckout';
import { WayPreview } from './WayPreview';

type Props = { desk: BuyerDesk; basket: Basket; checkout: CheckoutChoice; /** How often its buyer was led to an agreement in here. */ timesTo: (agreement: string) => number };

/** What few people need to say for an order, and what all of them may look at. */
export function CheckoutDetails({ desk, basket, checkout, timesTo }: Props) {
  const { present, command, disabled } = desk;
  const { t, language } = present;
  const { method, family, destination, points, consent, choose } = checkout;
  const isPickup = method === 'BUYER_PICKUP';
  const search = basket.validation?.find_reward;
  // Pickup and delivery have separate terms. This picks them with the same function as
  // goodsConfirmation, so the terms shown are those whose hash is sent.
  const terms = procurementTerms(basket, method);
  // In family C each seller is paid directly anyway, so there is nothing to tick. Ticked points
  // aren't removed here; goodsConfirmation leaves them out for C.
  const payable = isWide(basket) && family !== 'C' ? preparedPoints(basket) : [];
  // Replaces the destination as a whole, which is why the comment field spreads the old one before
  // it sets the instructions.
  const setDestination = (next: typeof destination) => choose({ destination: next });
  // The binding ties the action to the basket as displayed, with its revision and context
  // generation, for instance 7 and 2. What follows is optional: clearing goes on to the basket,
  // revalidating stays here.
  const act = (action: 'revalidate' | 'clear', done?: () => void) =>
    void command.run(api => api.basketAction(basket.id, action, basketBinding(basket)), done);
  // The money summary gets a copy of the basket with the chosen method, which may differ from the
  // one in its data; the basket itself isn't changed. The marks procurement and reward are the
  // names to which the page leads, so each has to stay around its own consent.
  return (
    <>
      {!isPickup && (
        <Card title={completionText(language, 'deliveryDetails')}>
          <Field
            multiline
            title={orderCopy(language, 'comment')}
            value={destination.instructions}
            onChange={instructions => setDestination({ ...destination, instructions })}
          />
          <DestinationForm value={destination} set={setDestination} t={t} />
        </Card>
      )}
      <BuyerOrderMoney order={{ ...basket, data: { ...basket.data, receipt_method: method } }} />
      <ZunaText style={cp.muted}>{orderCopy(language, 'goodsApart')}</ZunaText>
      {terms?.terms && (
        <Led times={timesTo('procurement')}>
          <ProcurementAgreement
            language={language}
            projection={terms}
            consent={consent.procurement.given}
            onConsent={consent.procurement.give}
            disabled={disabled}
          />
        </Led>
      )}
      {search && (
        <Led times={timesTo('reward')}>
          <Card title={t('tolvar.source.FIND_FOR_ME')}>
            <Value title={t('tolvar.expense.searchMaximum')} value={buyerAmount(search.maximum_exposure, basket.totals.currency_code, language)} />
            <Toggle title={t('tolvar.map.findConsent')} value={consent.reward.given} onChange={consent.reward.give} disabled={disabled} />
          </Card>
        </Led>
      )}
      {payable.length > 0 && (
        <Card title={sellerPickupText(language, 'directPoint')}>
          {payable.map(({ trading_point_id: point, seller_name, point_label }) => {
            // Points are compared by id, so two entries with the same id would switch together.
            const isPaid = points.includes(point!);
            // Each press hands over a new array and leaves the old one alone. From p1, ticking p2
            // gives p1 and p2; unticking p1 then gives p2. An empty seller name or point label
            // drops out of the title together with its separator.
            return (
              <Toggle
                key={point}
                title={[compactBuyerLabel(seller_name ?? '', language, 'seller'), point_label].filter(Boolean).join(' · ')}
                value={isPaid}
                disabled={disabled}
                onChange={() => choose({ points: isPaid ? points.filter(each => each !== point) : [...points, point!] })}
              />
            );
          })}
        </Card>
      )}
      <BasketVenueGroups basket={basket} language={language} t={t} />
      {!isPickup && <WayPreview desk={desk} basket={basket} to={destination} />}
      <Button secondary title={t('tolvar.revalidate')} disabled={disabled} onPress={() => act('revalidate')} />
      <Button secondary title={t('tolvar.clear')} disabled={disabled} onPress={() => act('clear', () => desk.follow('basket'))} />
    </>
  );
}

/*
 * Lets a buyer say where an order goes, ask what the delivery costs and accept a quote. The
 * destination is a draft that starts from the order and the checkout; asking turns it into a
 * request, and each quote is compared with it again before it can be accepted. Editing the draft
 * after a quote therefore closes that quote until the quoted destination is taken back. Requests
 * and acceptances both carry the order's context generation and revision.
 */
import { Fragment, useState } from 'react';
import { identity } from '../../base/ids';
import { as } from '../../base/schema';
import { rows } from '../../runtime/answers';
import { quoteDestination, quoteDraftMatches, reason, required } from '../../runtime/bindings';
import { SavedAddress } from '../../runtime/records/person';
import type { QuotedFor, ServiceQuote } from '../../runtime/records/quotes';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useUnfinished } from '../../ui/page/useUnfinished';
import { Appearing } from '../../ui/page/Viewport';
import type { Translate } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { useChosenDestination } from '../checkout';
import { agreedAddress, BuyerAddressChoice, type DeliveryDestination, DestinationForm, noDestination, savedAddressDestination, selectedAddressCurrent } from '../delivery';
import type { OrderCardProps } from '../desk';
import { MoneyRows } from '../kit';
import { orderCopy } from '../words';

type SummaryProps = { quote: ServiceQuote['data']; t: Translate; language: string };

/** What a delivery comes to, next to the goods. */
export function QuoteSummary({ quote: { components }, t, language }: SummaryProps) {
  const money = (value?: string | null) => buyerAmount(value, components.currency, language);
  // The two extras are hidden by different rules: a stair fee of '0' is left out because
  // Number('0') is 0, while a maximum fee of '0' is still shown and only null or undefined hides
  // it.
  const { stair_fee: stairs, maximum_fee: runners } = components;
  // The delivery amount can come under three names, and the first that isn't null is shown. A '0'
  // under the first name is kept and doesn't fall through to the next.
  return (
    <MoneyRows
      rows={[
        { title: t('tolvar.goodsSubtotal'), value: money(components.goods_subtotal_reference) },
        { title: t('tolvar.maximumExposure'), value: money(components.goods_maximum_exposure) },
        { title: t('tolvar.deliveryAmount'), value: money(components.delivery_service_amount ?? components.delivery_amount ?? components.service_amount) },
        Boolean(Number(stairs)) && { title: t('tolvar.stairFee'), value: money(stairs) },
        runners != null && { title: t('tolvar.expense.component.KARVO_WORK'), value: money(runners) },
        { title: t('tolvar.totalExposure'), value: money(components.total_buyer_exposure), strong: true },
      ]}
    />
  );
}

/** The same as somebody would type it. */
const typed = ({ lat, lon, floor, required_stair_trips, instructions, destination, ...quoted }: QuotedFor): DeliveryDestination => {
  const saved = as(SavedAddress, destination);
  // Form fields hold text, so a missing number becomes '' and not 'undefined' or 'null'. The ids
  // are added only when they have a value; otherwise their keys are absent altogether.
  return {
    address: quoted.address ?? '',
    instructions: instructions ?? '',
    lat: String(lat ?? ''),
    lon: String(lon ?? ''),
    floor: String(floor ?? ''),
    required_stair_trips: String(required_stair_trips ?? ''),
    suitable_working_elevator: quoted.suitable_working_elevator === true,
    ...(quoted.country_code && { country_code: quoted.country_code }),
    ...(quoted.city_id && { city_id: quoted.city_id }),
    ...(quoted.saved_address_id && { saved_address_id: quoted.saved_address_id }),
    ...(saved && { destination: saved }),
  };
};

/** Where the order is to go, up to the door: begun as it was said at the checkout, and then its own. */
function useDestination({ desk: { present, person }, at: { order } }: Pick<OrderCardProps, 'desk' | 'at'>) {
  const chosen = useChosenDestination(present, order.basket_id);
  const delivery = order.data.delivery ?? {};
  const saved = agreedAddress(person.value, delivery);
  // What was chosen at the checkout counts only if it was for the saved address that the order
  // goes to. Otherwise the floor and lift of one door would be carried over to another.
  const last = chosen?.saved_address_id === saved?.id ? chosen : undefined;
  const { floor, required_stair_trips: trips, ...place } = delivery;
  // The order of the spreads matters: savedAddressDestination overwrites instructions and floor
  // with those of the saved address, and the later entries put back the order's instructions and
  // the checkout's floor. With floor 2 saved and 5 typed at the checkout, the draft begins with 5.
  // Without a saved address, a null floor or number of trips becomes '1'.
  const begun = saved
    ? { ...savedAddressDestination(saved, last ?? noDestination), instructions: delivery.instructions ?? '', ...(last && { floor: last.floor }) }
    : typed({ ...place, floor: floor ?? noDestination.floor, required_stair_trips: trips ?? noDestination.required_stair_trips });
  // Undefined stands for a draft nobody has touched, so `begun` keeps following the order until
  // the first edit. The order's id is in the key, which keeps the drafts of two orders apart.
  const [draft, set] = useUnfinished<DeliveryDestination | undefined>(present, identity('delivery of', order.id), undefined);
  return [draft ?? begun, set] as const;
}

const isOpen = ({ validity_status }: ServiceQuote): boolean => validity_status === 'CURRENT_UNACCEPTED_REVALIDATION_REQUIRED';

/** What it costs to bring an order to its door, and the agreement to that. */
export function QuoteCard({ desk, at }: OrderCardProps) {
  const { present, command, disabled, person, openProfile } = desk;
  const { t, language } = present;
  const { order } = at;
  const [destination, set] = useDestination({ desk, at });
  const quotes = rows(at.quotes);
  // The initializer runs only on the first render, so this stays the list of quotes that were
  // there when the card appeared. A quote whose id isn't in it has come since.
  const [old] = useState(() => quotes.map(({ id }) => id));
  const isNew = order.data.qel_protocol_revision === 2;
  // Orders of protocol revision 2 must go to a saved address that is unchanged since it was
  // chosen, and the next line also asks for a confirmed phone. Other orders pass both tests.
  const isCurrent = !isNew || selectedAddressCurrent(person.value, destination);
  const isKnown = isCurrent && (!isNew || person.value?.phone?.verified === true);
  const isOld = command.outdates(desk.order);
  const bound = () => ({ reason, context_generation: order.context_generation, expected_order_revision: order.current_revision });
  const ask = () => {
    // Country and city come from the order and not from the draft, so choosing a saved address
    // doesn't change which city is asked for here.
    const { country_code, city_id } = order.data.delivery ?? {};
    const to = quoteDestination(destination, required(country_code), required(city_id));
    // The generation of the first quote is sent as the expected one, or 0 before there is any
    // quote. The order of `quotes` therefore matters.
    return { ...bound(), expected_service_generation: quotes[0]?.generation ?? 0, destination: to };
  };
  const accept = ({ id, generation }: ServiceQuote) => ({ ...bound(), quote_id: id, quote_revision: 1, service_generation: generation, consent: true });
  const show = (quote: ServiceQuote) => {
    const quoted = quote.data.truth?.destination;
    // Accepting needs the draft to match what was quoted. When it doesn't, a second button copies
    // the quoted destination back into the draft.
    const isChosen = quoteDraftMatches(destination, quote);
    // The one that was just asked for answers a press further down, unless the page has to say first that its answer was lost.
    const Place = quote === quotes[0] && isOpen(quote) && !old.includes(quote.id) && !command.pending ? Appearing : Fragment;
    return (
      <Place key={quote.id}>
        <Card title={t('tolvar.deliveryQuote')}>
          <QuoteSummary quote={quote.data} t={t} language={language} />
          <Value userText title={t('tolvar.address')} value={quoted?.address ?? undefined} />
          {Number(quoted?.floor) > 0 && <Value title={t('tolvar.floor')} value={Number(quoted?.floor)} />}
          {quoted && !isChosen && <Button secondary title={t('tolvar.useQuotedDestination')} onPress={() => set(typed(quoted))} />}
          <Button
            title={t('tolvar.acceptQuote')}
            disabled={disabled || isOld || !isChosen || !isOpen(quote)}
            onPress={() => void command.run(async api => api.acceptQuote(order.id, accept(quote)))}
          />
        </Card>
      </Place>
    );
  };
  // Address and instructions are shown as plain values because DestinationForm edits only floor,
  // lift and stair trips; the address itself changes through the choice above it. The request
  // button steps back to secondary while a quote is open, leaving acceptance as the main action.
  return (
    <Card title={t('tolvar.deliveryQuote')}>
      <BuyerAddressChoice person={person} value={destination} set={set} onAdd={openProfile && (() => openProfile({ section: 'addresses' }))} />
      <Value userText title={t('tolvar.address')} value={destination.address} />
      <Value userText title={t('tolvar.instructions')} value={destination.instructions} />
      <DestinationForm value={destination} set={set} t={t} />
      {person.value && !isCurrent && <Notice text={orderCopy(language, 'chooseAddress')} />}
      <Button
        title={t('tolvar.requestQuote')}
        secondary={quotes.some(isOpen)}
        disabled={disabled || isOld || !isKnown}
        onPress={() => void command.run(async api => api.quote(order.id, ask()))}
      />
      {quotes.map(show)}
    </Card>
  );
}

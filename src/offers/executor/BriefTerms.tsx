/*
 * Sums up an offer of work for an executor: the earnings and their conditions first, then the
 * places and goods, the size of the trip, and the money it ties up. All of it comes from one
 * detail record, and much of that may be absent, so most parts decide for themselves between
 * leaving a line out and showing a text for the unknown.
 */
import { StyleSheet, View } from 'react-native';
import { Notice } from '../../ui/controls/Notice';
import { s } from '../../ui/tokens/styles';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { buyerAmount } from '../../ui/words/money';
import { quantityNumber } from '../../ui/words/units';
import { Fact } from '../offerParts';
import { goodsPayment } from './goodsPayment';
import { Earnings, inOneLine, isRunner, Lines, placeLine, type Terms } from './terms';
import { executorOfferText as say } from '../../ui/words/executorOffer';

/**
 * The name serves as the key, so names must differ within one row.
 */
const Facts = ({ facts }: { facts: readonly (readonly [name: string, value: string])[] }) => (
  <View style={[s.row, styles.facts]}>
    {facts.map(([name, value]) => (
      <ZunaText key={name} style={s.muted}>
        {`${name}: ${value}`}
      </ZunaText>
    ))}
  </View>
);

/** What an executor needs to know to take an interest in some work. */
export function BriefTerms({ detail, language }: Terms) {
  const { earnings_kind, variable_part, pickup_locations, item_names, delivery_area } = detail;
  // Binds the currency of the offer and the language, so that all amounts below are written alike.
  const money = (value: string | null | undefined) => buyerAmount(value, detail.currency, language);
  // Either part may be empty; if both are, the line is empty and its notice is left out.
  const pay = inOneLine([
    earnings_kind === 'GUARANTEED_MINIMUM' ? say(language, 'shortMinimum') : '',
    variable_part ? say(language, 'shortVariable') : '',
  ]);
  // Still raw values here. When drawn, undefined and null drop the fact, while a value that gives
  // no number text is shown as unknown. A distance of 0 isn't dropped by that check.
  const way = [
    [say(language, 'lineCount'), detail.line_count],
    [say(language, 'shortDistance'), detail.distance_km],
    [say(language, 'shortDuration'), detail.duration_min],
  ] as const;
  // The note on paying for the goods is shown unless it is paymentCheck, which this short form
  // passes over.
  const { note } = goodsPayment(detail);
  // Fallbacks differ by field: an empty pickup label gives way to the handoff address, a place
  // without a line is named unknown, and a missing list of places adds no lines. A runner gets no
  // delivery area, even if the detail has one.
  return (
    <View>
      <Earnings detail={detail} language={language} money={money(detail.earnings)} />
      {detail.financial_consent_ready === false && <Notice text={say(language, 'earningsBlocked')} />}
      {pay !== '' && <Notice text={pay} />}
      <Lines texts={[detail.venue_name]} />
      <Lines texts={pickup_locations?.map(place => placeLine(place) || say(language, 'unknown')) ?? []} />
      <Lines texts={[inOneLine(item_names ?? [])]} />
      <Fact title={say(language, 'pickupPoint')} value={detail.pickup_label || detail.handoff_address} />
      <Fact title={say(language, 'deliveryArea')} value={isRunner(detail) ? null : delivery_area} />
      <Facts
        facts={way.flatMap(([name, value]) =>
          value === undefined || value === null ? [] : [[name, quantityNumber(value, language) || say(language, 'shortUnknown')] as const],
        )}
      />
      {note !== 'paymentCheck' && <Notice text={say(language, note)} />}
      <Facts
        facts={[
          [say(language, 'shortCash'), money(detail.purchase_cash_required)],
          [say(language, 'shortReserve'), money(detail.security_reserve)],
        ]}
      />
    </View>
  );
}

/**
 * The gap keeps neighbouring facts apart, as they have no separator of their own.
 */
const styles = StyleSheet.create({ facts: { columnGap: 14 } });

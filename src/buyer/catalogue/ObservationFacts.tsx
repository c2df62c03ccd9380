/*
 * Turns one market observation into titled rows, framed by its discovery labels and by notices.
 * Small helpers bind the language, unit, currency and time zone once; the rows are then gathered
 * in display order, unknown ones included, and those without a value are dropped while rendering.
 */
import { spoken, type Texts, textIn } from '../../base/texts';
import type { MarketObservation } from '../../runtime/records/finds';
import { DiscoveryLabels } from '../../ui/controls/DiscoveryLabels';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { businessDate } from '../../ui/words/dates';
import type { Translate } from '../../ui/words/language';
import { unitPrice } from '../../ui/words/money';
import { observationDetailKeys, observationDetailTitle, observationDetailValue } from '../../ui/words/observation';
import { quantityNumber, quantityText } from '../../ui/words/units';
import { foodText } from '../words';

const sessionUntil: Texts = ['Temporary point until', 'Временная точка до', 'Нуқтаи муваққатӣ то', 'Punto temporal hasta', 'Vaqtinchalik nuqta muddati'];

/** About how much there was. */
function observedQuantity({ quantity_observation }: MarketObservation, language: string): string {
  // An observation without a quantity leaves all four undefined and so ends at the unknown
  // wording.
  const { kind, minimum, maximum, unit } = quantity_observation ?? {};
  if (kind === 'APPROXIMATE') return `${foodText(language, 'approx')} ${quantityText(minimum, unit, language)}`;
  // The unit is written once, after the upper bound: 2.5 and 10 with kg read "2,5–10 кг" in
  // Russian.
  if (kind === 'RANGE') return `${quantityNumber(minimum, language)}–${quantityText(maximum, unit, language)}`;
  // Only LOW_REMAINING has a wording of its own here; any other kind, or none, reads as unknown.
  return foodText(language, kind === 'LOW_REMAINING' ? 'low' : 'unknown');
}

/** Everything that a market runner has said of goods: one row for each thing they know. */
export function ObservationFacts({ value, language, t, stale = false }: { value: MarketObservation; language: string; t: Translate; stale?: boolean }) {
  const { wholesale, safety, location_hint, operating_timezone } = value;
  const say = spoken(foodText, language);
  // The whole observation is passed along because the currency and unit come from it. Wholesale
  // tier prices go through here too, so they share both.
  const price = (amount: string | null | undefined) => unitPrice(amount, value, language);
  const quantity = (amount: string | null | undefined) => quantityText(amount, value.unit, language);
  // Dates are told in the observation's own time zone when it has one; null is turned into
  // undefined, which leaves the zone to businessDate.
  const date = (moment: string | null | undefined) => businessDate(moment, language, operating_timezone ?? undefined);
  // A ready label wins. Otherwise sector B and row 4 give "B · 4", a sector alone gives "B", and
  // with neither the place is called unknown.
  const place = value.source_place_label || [location_hint?.sector, location_hint?.row].filter(Boolean).join(' · ') || say('unknown');
  // Optional values are guarded before formatting, so a missing one stays empty and loses its row
  // instead of showing a formatted blank. Each tier makes a row of its own: from 7.5 kg at 5.2
  // becomes "От 7,5 кг" with "5,20 TJS / кг".
  const rows: readonly (readonly [title: string, value: unknown])[] = [
    [t('tolvar.market.observedPrice'), price(value.observed_price)],
    [say('quantity'), observedQuantity(value, language)],
    ...observationDetailKeys.map((key, index) => [observationDetailTitle(language, index), value[key] && observationDetailValue(language, key, value[key])] as const),
    [t('tolvar.map.observedAt'), date(value.observed_at)],
    [t('tolvar.expires'), date(value.expires_at)],
    [say('sourcePlace'), place],
    [textIn(sessionUntil, language), value.source_session_until && date(value.source_session_until)],
    [say('minimum'), wholesale?.minimum_quantity && quantity(wholesale.minimum_quantity)],
    [say('step'), wholesale?.step && quantity(wholesale.step)],
    ...(wholesale?.tiers ?? []).map(tier => [`${say('minimum')} ${quantity(tier.minimum_quantity)}`, price(tier.unit_price)] as const),
    [say('label'), safety?.label_reference],
    [say('temperature'), safety?.temperature_c],
  ];
  // The test is for null, undefined and the empty string, not for falsiness, so a temperature of 0
  // keeps its row. Titles serve as React keys, which is why a tier's title includes its quantity.
  return (
    <>
      <DiscoveryLabels source={value} language={language} stale={stale} />
      {rows.map(([title, known]) => known != null && known !== '' && <Value key={title} title={title} value={known} />)}
      {value.unit_definition && <Notice text={value.unit_definition} />}
      <Notice text={say('quantityHelp')} />
      <Notice text={say('safetyHelp')} />
    </>
  );
}

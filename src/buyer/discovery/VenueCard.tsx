/*
 * Draws one venue as a card, with a photo in the buyers' look and without one in the plain look,
 * and unfolds further details on demand. filterText names venue kinds and payment methods here and
 * the filter buttons in the discovery view, so both read alike. The card itself remembers only
 * whether it is unfolded. Picking and focusing are passed to the parent, whose children stand
 * above the details button and stay visible when the details are folded.
 */
import { type PropsWithChildren, useState } from 'react';
import { View } from 'react-native';
import { venueName } from '../../runtime/commerceMap';
import type { CommerceVenue } from '../../runtime/records/places';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Translate } from '../../ui/words/language';
import { shoppingLabel } from '../../ui/words/shoppingLabel';
import { quantityNumber } from '../../ui/words/units';
import { bs } from '../kit';
import { PlacePhoto } from '../places';
import { buyerMapText, mallLabel } from '../words';

type Named = { language: string; t: Translate };

/** What a filter is called; a shopping centre has a name of its own. */
export function filterText(code: string, { language, t }: Named): string {
  // These two exceptions take their words by language; any other code becomes a translation key,
  // so OPEN_NOW is looked up as tolvar.map.filter.OPEN_NOW.
  if (code === 'SHOPPING_CENTER') return mallLabel(language);
  return code === 'DELIVERY_AVAILABLE' ? buyerMapText(language, 'deliveryFilter') : t(`tolvar.map.filter.${code}`);
}

/**
 * The loose comparison catches null and undefined but lets 0 through, as zero is a known distance.
 * Without a distance the buyers' heading leaves the line out, while the details say that it is
 * unknown.
 */
const distanceOf = ({ distance_km }: CommerceVenue, { language, t }: Named): string | undefined =>
  distance_km == null ? undefined : `${quantityNumber(String(distance_km), language)} ${t('tolvar.map.km')}`;

/**
 * A state outside this list, or none at all, is shown as UNKNOWN, which keeps the notice to three
 * possible keys.
 */
const known = ['OPEN', 'CLOSED'];

/**
 * An empty list joins to an empty string, which is turned into undefined, so no hours and an empty
 * list of hours look the same to the caller. Opening at 08:00 and closing at 18:00 reads as the
 * day's name followed by 08:00–18:00.
 */
const hoursOf = (hours: CommerceVenue['operating_hours'], t: Translate): string | undefined =>
  hours?.map(({ day, opens, closes }) => `${t(`tolvar.map.day.${day}`)} ${opens}–${closes}`).join(' · ') || undefined;

/** What else is known of a place. */
function VenueDetails({ venue, language, t }: Named & { venue: CommerceVenue }) {
  // The count is null for saved venues, and the integer check below then hides its row; a count of
  // 0 is shown.
  const { brand, delivery_estimate, current_orderable_result_count: count } = venue;
  // Several entries may name the same method. They are reduced to distinct ones because the method
  // is the React key below, and a missing list gives an empty array.
  const methods = [...new Set(venue.payment_methods?.map(({ method }) => method))];
  // Only this exact state counts as cash being possible; a missing or different one is shown as
  // unknown.
  const isCash = venue.cash_at_handoff?.state === 'SUPPORTED_SUBJECT_TO_ELIGIBLE_COURIER_AND_EXACT_ORDER';
  const minutes = delivery_estimate?.road_minutes;
  const unknown = t('tolvar.map.estimateUnknown');
  // The notices on preparation time and on bounded results don't depend on the venue and stand in
  // all details.
  return (
    <>
      {brand && <Value title={t('tolvar.map.brand')} value={brand} />}
      <Value title={t('tolvar.map.hours')} value={hoursOf(venue.operating_hours, t)} />
      <Value title={t('tolvar.map.fulfillmentHours')} value={hoursOf(venue.fulfillment_hours, t)} />
      {venue.availability?.closing_soon && <Notice text={t('tolvar.map.closingSoon')} />}
      {venue.partner_approved && <Notice text={t('tolvar.map.filter.APPROVED_PARTNER')} />}
      <Value title={t('tolvar.map.distance')} value={distanceOf(venue, { language, t }) ?? unknown} />
      <Value title={t('tolvar.map.roadEstimate')} value={minutes == null ? unknown : `${minutes} ${t('tolvar.map.minutes')}`} />
      <Notice text={t('tolvar.map.preparationUnknown')} />
      {methods.map(method => (
        <ZunaText key={method} style={bs.body}>
          {filterText(method, { language, t })}
        </ZunaText>
      ))}
      {methods.includes('EXTERNAL_POS_AT_VENUE') && <Notice text={t('tolvar.map.posInformation')} />}
      <Notice text={t(isCash ? 'tolvar.map.cashQualified' : 'tolvar.map.cashUnknown')} />
      {Number.isSafeInteger(count) && count! >= 0 && <Value title={buyerMapText(language, 'shopCount')} value={count} />}
      <Notice text={t('tolvar.map.boundedResults')} />
    </>
  );
}

type Props = PropsWithChildren<Named & { venue: CommerceVenue; colored: boolean; onPick: () => void; onFocus: () => void }>;

/** A place as everybody may know it. */
export function VenueCard({ venue, colored, language, t, onPick, onFocus, children }: Props) {
  const [open, show] = useState(false);
  // `open` still holds the value from before the press, so the venue is picked on unfolding only.
  // Folding leaves it picked, and its sources stay listed.
  const toggle = () => {
    show(!open);
    if (!open) onPick();
  };
  const { venue_kind, availability, address, serviceability } = venue;
  // The name is also part of the details button's title, which tells the buttons of several cards
  // apart.
  const name = shoppingLabel(venueName(venue, language), language, undefined, 'market');
  // The assertion holds because the empty fallback isn't in `known`: a match means that
  // availability exists.
  const state = known.includes(availability?.state ?? '') ? availability!.state : 'UNKNOWN';
  const distance = distanceOf(venue, { language, t });
  // Shared by both looks: beside the photo for buyers, directly under the card's title otherwise.
  const about = (
    <>
      {venue_kind && <ZunaText style={bs.muted}>{filterText(venue_kind, { language, t })}</ZunaText>}
      {address && (
        <ZunaText numberOfLines={2} style={bs.muted}>
          {shoppingLabel(address, language)}
        </ZunaText>
      )}
    </>
  );
  return (
    <Card userText title={colored ? undefined : name}>
      {colored ? (
        <View style={[bs.row, { gap: 12 }]}>
          <PlacePhoto venue={venue} language={language} />
          <View style={{ flex: 1 }}>
            <ZunaText role="heading" style={bs.heading}>
              {name}
            </ZunaText>
            {about}
            {distance && <ZunaText style={bs.muted}>{distance}</ZunaText>}
          </View>
        </View>
      ) : (
        about
      )}
      <Notice text={t(`tolvar.map.open.${state}`)} />
      <Blockers values={[...(availability?.blockers ?? []), ...(serviceability?.blockers ?? [])]} t={t} audience="BUYER" language={language} />
      {children}
      <Button secondary userText title={`${buyerMapText(language, open ? 'hideDetails' : 'details')} · ${name}`} onPress={toggle} />
      {open && (
        <>
          <VenueDetails venue={venue} language={language} t={t} />
          <Button secondary title={t('tolvar.map.focus')} onPress={onFocus} />
        </>
      )}
    </Card>
  );
}

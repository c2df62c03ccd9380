/*
 * Shows what buyers are told about a place: its name, address and collection instructions first,
 * then the map, hours, access and payment methods. The same component serves two views. In the
 * seller's own view it adds rows that lead to the other sections and keeps the wider details in
 * the menu; seen as a buyer, those rows go and the details stand on the page. The view itself is
 * held by the parent, so this code just asks for a change through `look` and `show`.
 */
import { identity } from '../../../base/ids';
import { BusinessCommerceMap } from '../../../maps/views';
import { nameIn } from '../../../runtime/answers';
import type { Hours } from '../../../runtime/records';
import type { VenueWorkspace } from '../../../runtime/records/venue';
import { BusinessActionRow, BusinessFactRow } from '../../../ui/business/presentation';
import { Blockers } from '../../../ui/controls/Blockers';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import { useLanguage } from '../../../ui/words/language';
import { BusinessAdvanced, BusinessPrimaryAction, useMenuSeen } from '../../../ui/page/BusinessFrame';
import type { Desk } from '../../desk';
import { type VenueText, venueText } from './texts';
import type { AtVenue } from './useVenue';

type Props = {
  desk: Desk;
  at: AtVenue;
  venue: VenueWorkspace;
  /** Its seller sees what buyers see, and no more. */
  asBuyer: boolean;
  /**
   * Takes the view that is wanted, not a toggle, so the button passes the opposite of the current
   * `asBuyer`.
   */
  look: (asBuyer: boolean) => void;
  /**
   * The summary can lead to these two sections; the way back to it is given by the page around
   * them.
   */
  show: (section: 'correction' | 'payment') => void;
};

/** What buyers are told: in the page's menu, or on the page as they see it. */
export function Summary({ desk, at, venue: seen, asBuyer, look, show }: Props) {
  const { t, language } = desk.work;
  const { venue, pickup } = seen;
  const say = (key: VenueText) => venueText(language, key);
  // Stands as the detail of the first row, and as its title too when the point has no label or an
  // empty one.
  const market = nameIn(venue, language);
  return (
    <>
      <BusinessFactRow icon="store" title={desk.point?.label || market} detail={market} />
      <BusinessFactRow icon="map-pin" title={say('address')} detail={venue.address?.trim() || say('noAddress')} />
      <BusinessFactRow icon="package" title={say('collection')} detail={pickup?.instructions?.trim() || say('noInstructions')} />
      {!asBuyer && (
        <>
          <BusinessActionRow icon="clock" title={say('arrangements')} detail={say('arrangementsHelp')} onPress={() => show('correction')} />
          {at.mayPay && (
            <BusinessActionRow icon="wallet" title={say('payment')} detail={say('paymentHelp')} onPress={() => show('payment')} />
          )}
          <Button secondary title={t('tolvar.store.proposeCorrection')} onPress={() => show('correction')} />
        </>
      )}
      <BusinessAdvanced active={!asBuyer}>
        <Public desk={desk} seen={seen} inSight={asBuyer} />
      </BusinessAdvanced>
      <BusinessPrimaryAction intent={identity(at.key, asBuyer, venue.revision)}>
        <Button title={t(asBuyer ? 'tolvar.store.myVenue' : 'tolvar.store.viewAsBuyer')} onPress={() => look(!asBuyer)} />
      </BusinessPrimaryAction>
    </>
  );
}

/**
 * `inSight` decides whether the map may be drawn at once or has to wait until the menu was seen.
 */
type PublicProps = { desk: Desk; seen: VenueWorkspace; /** On the page, not in its menu. */ inSight: boolean };

function Public({ desk, seen, inSight }: PublicProps) {
  const { t, language } = desk.work;
  // The default covers a list that is left out, but not one that is null. That is why the list is
  // still read with `?.` below, where null and an empty list both end in the unknown notice.
  const { venue, pickup, availability, public_payment_methods: methods = [] } = seen;
  // Without venue facts all four are undefined: the map gets no venues, the opening hours read as
  // unknown, and the card for fulfilment hours is left out.
  const { physical_location: position, access_facts, operating_hours, fulfillment_hours } = venue.venue_facts ?? {};
  // A map is heavy: one that nobody looks at isn't drawn.
  const menuSeen = useMenuSeen(venue.id);
  // Narrows the state to the three that are named here, because it becomes part of a text key. A
  // missing state turns into '' and then UNKNOWN, and so does a state other than OPEN or CLOSED.
  const state = ['OPEN', 'CLOSED'].includes(availability?.state ?? '') ? availability?.state : 'UNKNOWN';
  return (
    <>
      {(inSight || menuSeen) && (
        <BusinessCommerceMap
          country={desk.business?.country_code ?? venue.country_code}
          venues={position ? [{ venue_id: venue.id, name: nameIn(venue, language), position }] : []}
          selected={venue.id}
          t={t}
        />
      )}
      <Notice text={t(`tolvar.map.open.${state}`)} />
      <Blockers values={availability?.blockers ?? []} t={t} language={language} />
      <Value userText title={t('tolvar.partner.pickup')} value={pickup?.label} />
      <Value userText title={t('tolvar.store.access')} value={access_facts} />
      <Card title={t('tolvar.map.hours')}>
        <Week hours={operating_hours} />
      </Card>
      {fulfillment_hours && (
        <Card title={t('tolvar.store.fulfillmentHours')}>
          <Week hours={fulfillment_hours} />
        </Card>
      )}
      <Card title={t('tolvar.store.publicPayment')}>
        {methods?.map(({ method }) => <Notice key={method} text={t(`tolvar.map.filter.${method}`)} />)}
        {!methods?.length && <Notice text={t('tolvar.map.open.UNKNOWN')} />}
        <Notice text={t('tolvar.store.paymentHelp')} />
      </Card>
    </>
  );
}

function Week({ hours }: { hours: Hours }) {
  const { t } = useLanguage();
  // Missing hours and an empty list say the same: unknown, not closed.
  if (!hours?.length) return <Notice text={t('tolvar.map.open.UNKNOWN')} />;
  // Each spell is a row of its own, keyed by day and opening time. A day with 09:00–13:00 and
  // 14:00–18:00 gives two rows with different keys, so the keys count on no day opening twice at
  // the same time.
  return hours.map(({ day, opens, closes }) => (
    <Value key={identity(day, opens)} title={t(`tolvar.map.day.${day}`)} value={`${opens}–${closes}`} />
  ));
}

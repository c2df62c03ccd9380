/*
 * Shows the live state of one order, short or with a map. `TrackingCard` follows the order through
 * `useTracking` and picks the view: with a map value it hands over to `InShort` or `OnMap`, and
 * without one it shows a loading or unavailable text. Both views get the same `Tracked` object, in
 * which the server's value sits beside facts that age with the clock, so they change between two
 * reads as well. An old value is still drawn, with a notice that the connection is lost.
 */
import { waitingClock } from '../../base/dates';
import type { OrderCommerceMap, TrackedPlace } from '../../runtime/records/delivery';
import { BusinessCommerceMap } from '../../maps/views';
import { Blockers } from '../../ui/controls/Blockers';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import type { Translate } from '../../ui/words/language';
import type { OrderCardProps } from '../desk';
import { codeText } from '../words';
import { trackingText } from './texts';
import { useTracking } from './useTracking';

/** How far a place is with the goods. */
export const humanGroupState = (state: string, t: Translate): string =>
  codeText(t, `tolvar.map.group.${state}`, 'tolvar.map.group.AWAITING_REQUIRED_ACTION');

/**
 * The title takes the name in the reader's language first, then the plain name, then an empty
 * string. Missing availability counts as no blockers.
 */
const Place = ({ place, t, language }: { place: TrackedPlace; t: Translate; language: string }) => (
  <Card userText title={place.names?.[language] ?? place.name ?? ''}>
    <Notice text={humanGroupState(place.state, t)} />
    <Blockers values={place.current_availability?.blockers ?? []} t={t} />
  </Card>
);

/**
 * What the hook returns once it has heard something, with `value` made mandatory, so both views
 * can read the map without testing for it again.
 */
type Tracked = NonNullable<ReturnType<typeof useTracking>> & { readonly value: OrderCommerceMap };

/** How long the courier waits for the recipient yet. */
const waitingText = ({ value, left }: Tracked, language: string): string | undefined =>
  value.recipient_wait?.state === 'FREE_WAIT' && left ? trackingText(language, 'wait').replace('{time}', waitingClock(left)) : undefined;

/** Where an order is right now: in a line or two, and among the details on the map. */
export function TrackingCard({ desk, at }: OrderCardProps) {
  const { language } = desk.present;
  const tracked = useTracking(desk, at.order);
  const say = (key: string) => trackingText(language, key);
  const { details } = desk.view;
  // There is no value before the first answer, after a first read that failed, and after a denied
  // one. A later network failure keeps the last value and so still goes this way.
  if (tracked?.value) {
    const Shown = details ? OnMap : InShort;
    // Testing `tracked.value` narrows that property but not the type of `tracked` itself, so the
    // value is put in again to satisfy `Tracked`.
    return <Shown desk={desk} at={at} tracked={{ ...tracked, value: tracked.value }} />;
  }
  // No state at all also counts as loading: that is the case before the watcher's first call, and
  // while the page is inactive or has no actor.
  const isLoading = !tracked || tracked.loading;
  // The short form stays empty while loading, and speaks only when a read has ended without a
  // value.
  if (!details) return isLoading ? null : <Notice text={say('unavailable')} />;
  return (
    <Card title={say('title')}>
      <Notice text={say(isLoading ? 'loading' : 'unavailable')} />
    </Card>
  );
}

type Props = Pick<OrderCardProps, 'desk' | 'at'> & { tracked: Tracked };

function InShort({ desk, at, tracked }: Props) {
  const { language } = desk.present;
  const say = (key: string) => trackingText(language, key);
  // Once stale, the short form says only that, since neither arrival nor the countdown is
  // confirmed any more.
  if (tracked.isStale) return <Notice text={say('stale')} />;
  const { hasArrived, value } = tracked;
  const waiting = waitingText(tracked, language);
  // Arrival wins over "not departed yet", which needs both no active tracking and no assignment.
  // With a courier assigned and nobody at the door, this can render nothing.
  return (
    <>
      {(hasArrived || (!value.tracking_active && !at.assignment)) && <Notice text={say(hasArrived ? 'arrived' : 'before')} />}
      {waiting && <Notice text={waiting} />}
    </>
  );
}

function OnMap({ desk, at: { order }, tracked }: Props) {
  const { t, language } = desk.present;
  const say = (key: string) => trackingText(language, key);
  // `minutes`, `courier` and `left` come from the aging facts, not straight from the server's
  // value, so a position past its validity is already gone here.
  const { value, isStale, courier, minutes, hasArrived, left } = tracked;
  const { recipient_wait, tracking_active: isMoving, groups, destination, next_stop: next, current_route: route } = value;
  const wait = recipient_wait?.state;
  // True when there is no arrival, no completed handover and no travel time to tell, so that a
  // general line about the courier fills the gap.
  const isQuiet = !hasArrived && wait !== 'COMPLETED' && minutes === undefined;
  // Conditions that fail leave false or undefined, which the rendering below skips. With FREE_WAIT
  // and 62 seconds left the countdown is told; when `left` reaches 0 the countdown text vanishes
  // and `expired` takes its place, without waiting for the server to send FREE_WAIT_EXPIRED. An
  // unknown `left` gives neither. The text itself serves as the React key, so two entries must not
  // yield the same text.
  const told = [
    minutes !== undefined && say('eta').replace('{n}', String(minutes)),
    minutes !== undefined && say('estimate'),
    hasArrived && say('arrived'),
    waitingText(tracked, language),
    (wait === 'FREE_WAIT_EXPIRED' || (wait === 'FREE_WAIT' && left === 0)) && say('expired'),
    wait === 'UNKNOWN' && say('unknown'),
    wait === 'COMPLETED' && say('complete'),
    isQuiet && say(isMoving ? 'position' : 'before'),
  ];
  // A place without a venue id borrows its group id, and the name is settled here in the reader's
  // language.
  const venues = (groups ?? []).map(place => ({ ...place, venue_id: place.venue_id ?? place.group_id, name: place.names?.[language] ?? place.name ?? '' }));
  // When stale, the route and all lines of `told` are withheld, while the venues, the destination
  // and the collected count of the last answer stay. The note that an expired timer creates no
  // charge depends on arrival alone, so it remains too.
  return (
    <Card title={say('title')}>
      {isStale && <Notice text={say('stale')} />}
      <BusinessCommerceMap
        country={order.data.delivery?.country_code ?? ''}
        venues={venues}
        route={isStale || !route?.source ? null : { source: route.source, ...(route.polyline && { polyline: route.polyline }) }}
        destination={destination ?? null}
        courier={courier?.status ? { status: courier.status, position: courier.position ?? null } : null}
        t={t}
      />
      {!isStale && told.map(text => text && <Notice key={text} text={text} />)}
      {hasArrived && <Notice text={say('noFee')} />}
      <Value userText title={t('tolvar.recipient')} value={destination?.address} />
      {next?.label && <Value userText title={t('tolvar.map.nextStop')} value={next.label} />}
      <Notice
        text={t('tolvar.map.collected')
          .replace('{collected}', String(value.collected_venue_count ?? 0))
          .replace('{total}', String(groups?.length ?? 0))}
      />
      {groups?.map(place => (
        <Place key={place.group_id} place={place} t={t} language={language} />
      ))}
    </Card>
  );
}

import { waitingClock } from '../../base/dates';
import type { TrackedPlace } from '../../runtime/records/delivery';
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

const Place = ({ place, t, language }: { place: TrackedPlace; t: Translate; language: string }) => (
  <Card userText title={place.names?.[language] ?? place.name ?? ''}>
    <Notice text={humanGroupState(place.state, t)} />
    <Blockers values={place.current_availability?.blockers ?? []} t={t} />
  </Card>
);

/** Where an order is right now: in a line or two, and among the details on the map. */
export function TrackingCard(props: OrderCardProps) {
  const { present, view } = props.desk;
  const { t, language } = present;
  const { order, assignment } = props.at;
  const tracked = useTracking(props.desk, order);
  const say = (key: string) => trackingText(language, key);
  const isWide = view.details;

  if (!tracked?.value) {
    const isLoading = !tracked || tracked.loading;
    if (!isWide) return isLoading ? null : <Notice text={say('unavailable')} />;
    return (
      <Card title={say('title')}>
        <Notice text={say(isLoading ? 'loading' : 'unavailable')} />
      </Card>
    );
  }
  const { value, isStale, courier, minutes, hasArrived, left } = tracked;
  const { recipient_wait, tracking_active: isMoving, groups, destination, next_stop: next, current_route: route } = value;
  const wait = recipient_wait?.state;
  const isWaiting = wait === 'FREE_WAIT' && left !== undefined && left > 0;
  const waiting = isWaiting && say('wait').replace('{time}', waitingClock(left));
  if (!isWide)
    return (
      <>
        {isStale && <Notice text={say('stale')} />}
        {!isStale && (hasArrived || (!isMoving && !assignment)) && <Notice text={say(hasArrived ? 'arrived' : 'before')} />}
        {!isStale && waiting && <Notice text={waiting} />}
      </>
    );
  const isQuiet = !hasArrived && wait !== 'COMPLETED' && minutes === undefined;
  const told = [
    minutes !== undefined && say('eta').replace('{n}', String(minutes)),
    minutes !== undefined && say('estimate'),
    hasArrived && say('arrived'),
    waiting,
    (wait === 'FREE_WAIT_EXPIRED' || (wait === 'FREE_WAIT' && left === 0)) && say('expired'),
    wait === 'UNKNOWN' && say('unknown'),
    wait === 'COMPLETED' && say('complete'),
    isQuiet && say(isMoving ? 'position' : 'before'),
  ];
  const venues = (groups ?? []).map(place => ({ ...place, venue_id: place.venue_id ?? place.group_id, name: place.names?.[language] ?? place.name ?? '' }));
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

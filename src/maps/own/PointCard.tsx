/*
 * Shows one point's names, address and opening state, with a button to find it on the map and one
 * to open it. The parent decides whether opening is possible: without `onOpen` the button stays
 * but is disabled.
 */
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import type { Translate } from '../../ui/words/language';
import type { OwnCommercePoint } from './points';

type Props = {
  point: OwnCommercePoint;
  /** Nothing current is known of it. */
  stale: boolean;
  t: Translate;
  onShow: () => void;
  onOpen: (() => void) | undefined;
};

const states = ['OPEN', 'CLOSED'];

/** All that is known of a point. */
export function PointCard({ point, stale, t, onShow, onOpen }: Props) {
  const { availability, publication } = point;
  // The state becomes part of a translation key, so a value outside `states` must not get through.
  // `OPEN` stays `OPEN` on a current page but turns to `UNKNOWN` on a stale one, as does a missing
  // availability.
  const state = !stale && states.includes(availability?.state ?? '') ? availability?.state : 'UNKNOWN';
  return (
    <Card userText title={point.point_label}>
      <Value userText title={t('tolvar.businessName')} value={point.business_name} />
      <Value userText title={t('tolvar.map.shoppingLocation')} value={point.venue_name} />
      <Value userText title={t('tolvar.address')} value={point.location_description || point.address} />
      <Notice text={t('tolvar.scope.parentAnchor')} />
      {publication === 'OWN_PRIVATE' && <Notice text={t('tolvar.scope.ownPrivate')} />}
      <Notice text={t(`tolvar.map.open.${state}`)} />
      <Button secondary title={t('tolvar.map.focus')} onPress={onShow} />
      <Button title={t('tolvar.open')} disabled={!onOpen} onPress={onOpen} />
    </Card>
  );
}

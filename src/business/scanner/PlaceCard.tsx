/*
 * Shows a public place by name, address and the time the server gave for it, with a button that
 * calls onClose. It keeps no state, so whoever draws it decides when it goes away.
 */
import { deviceTimeZone } from '../../platform/clock';
import type { PublicLocationGuidance } from '../../runtime/publicLocation';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useLanguage } from '../../ui/words/language';
import { publicLocationText } from '../../ui/words/publicLocation';

/** A public place whose label was read: it only shows the way. */
export function PlaceCard({ place, onClose }: { place: PublicLocationGuidance; onClose: () => void }) {
  // An empty address is shown as a dash, while the market name gives way to the general title just
  // when it is null or undefined. The time is written in the zone of the device.
  const { language, t } = useLanguage();
  return (
    <Card title={place.name}>
      <Value userText title={place.market_name ?? t('tolvar.point')} value={place.address_text || '—'} />
      <Value date timeZone={deviceTimeZone()} title={publicLocationText(language, 'asof')} value={place.server_as_of} />
      <Notice text={publicLocationText(language, 'stale')} />
      <Notice text={publicLocationText(language, 'guidance')} />
      <Button secondary title={publicLocationText(language, 'clear')} onPress={onClose} />
    </Card>
  );
}

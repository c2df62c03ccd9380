/*
 * Shows and saves a point's permission for couriers to pick goods. The stored record is read
 * first, the seller's turn of the switch is laid over it, and saving sends the result with the
 * revision it was based on. The answer then becomes the newest record, against which the next
 * change is compared.
 */
import { identity } from '../../base/ids';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Toggle } from '../../ui/controls/Toggle';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useNewest } from '../../ui/hooks/useNewest';
import { AutomaticRead } from '../../ui/page/AutomaticRead';
import { useRead } from '../../ui/page/useRead';
import { executorOfferText } from '../../ui/words/executorOffer';
import { useLanguage } from '../../ui/words/language';
import type { OfferDesk } from './useOfferDesk';

type Props = { desk: OfferDesk; point: string };

/** Lets the seller say whether couriers may collect the goods of the point themselves. */
export function CourierPickingPermission({ desk, point }: Props) {
  const { t, language } = useLanguage();
  const { key, session, place, run } = desk;
  const business = place.business.id;
  const read = useRead(key, session, api => api.courierPickingPermission(business, point));
  const [latest, keep] = useNewest(key, read.value);
  // A record that names another business or point is ignored, so its switch is never shown or
  // saved under this one.
  const permission = latest?.business_id === business && latest.point_id === point ? latest : undefined;

  // The switch stays as the seller left it for as long as what it switches stands.
  const [turned, turn] = useKeyed<boolean | undefined>(identity(key, permission?.revision), undefined);
  // The seller's own turn comes first, and false counts as one, hence ?? and not ||. If the record
  // says false and the seller turns it on, saving opens; turning it back makes both equal and
  // closes it again.
  const allowed = turned ?? permission?.allowed ?? false;
  const disabled = desk.disabled || desk.dirty || permission?.schema_ready !== true;
  // The revision is the one shown at the press. An answer is kept with schema_ready set, since the
  // switch stays disabled without it; with no answer the record is read again.
  const save = (expected_revision: number) =>
    run(async api => {
      const reason = 'SELLER_EXPLICIT_POINT_COURIER_PICKING_PERMISSION';
      const answer = await api.setCourierPickingPermission(business, point, { expected_revision, allowed, reason });
      if (answer) keep({ ...answer, schema_ready: true });
      else read.reload();
    });
  const say = (text: 'courierCollect' | 'pickingBlocked' | 'subsidyBlocked' | 'unavailable' | 'permission') =>
    executorOfferText(language, text);
  return (
    <Card title={say('courierCollect')}>
      <Notice text={say('pickingBlocked')} />
      <Notice text={say('subsidyBlocked')} />
      {read.failure !== undefined && <Notice tone="problem" text={say('unavailable')} />}
      <AutomaticRead onRead={read.reload} />
      {permission && (
        <>
          <Toggle title={say('permission')} value={allowed} disabled={disabled} onChange={turn} />
          <Button
            title={t('tolvar.save')}
            disabled={disabled || allowed === permission.allowed}
            onPress={() => void save(permission.revision)}
          />
        </>
      )}
    </Card>
  );
}

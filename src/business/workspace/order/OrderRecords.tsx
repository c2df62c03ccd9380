/*
 * Lists the recorded states of an order with their times, inside a BusinessAdvanced block. Once
 * the order's stage is 'done', the same history is also given to BusinessPortionHistory.
 */
import { View } from 'react-native';
import { deviceTimeZone } from '../../../platform/clock';
import { Card } from '../../../ui/controls/Card';
import { Status } from '../../../ui/controls/Status';
import { Value } from '../../../ui/controls/Value';
import { BusinessAdvanced } from '../../../ui/page/BusinessFrame';
import { useLanguage } from '../../../ui/words/language';
import { BusinessPortionHistory, portionStage } from '../../portions';
import type { OrderAtHand } from './useOrder';

type Props = { at: OrderAtHand };

/** The states that an order has had. */
export function OrderRecords({ at }: Props) {
  const { t, language } = useLanguage();
  // The list needs only history, so it is drawn even while order is undefined. Revisions serve as
  // React keys and must be unique within one history. Times are shown in the time zone of the
  // device.
  const { order, history } = at;
  return (
    <>
      <BusinessAdvanced>
        <Card title={t('tolvar.history')}>
          {history.map(({ revision, state, created_at }) => (
            <View key={revision}>
              <Status value={state} t={t} />
              <Value date timeZone={deviceTimeZone()} title={t('tolvar.created')} value={created_at} />
            </View>
          ))}
        </Card>
      </BusinessAdvanced>
      {order && portionStage(order.status) === 'done' && <BusinessPortionHistory items={history} language={language} t={t} />}
    </>
  );
}

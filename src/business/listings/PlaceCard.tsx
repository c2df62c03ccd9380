import { identity } from '../../base/ids';
import { fieldsOf } from '../../base/json';
import { label } from '../../runtime/answers';
import type { TradingPoint } from '../../runtime/records';
import { subjectPoint } from '../../runtime/rights';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useRecorded } from '../../ui/page/useCommand';
import { useRead } from '../../ui/page/useRead';
import { useLanguage } from '../../ui/words/language';
import type { SellerOffer } from '../../runtime/records/offers';
import { readPlaces } from './reads';
import { Trouble } from './Trouble';
import type { OfferDesk } from './useOfferDesk';

type Props = { desk: OfferDesk; offer: SellerOffer; assisted: boolean; onPlaced?: (point: TradingPoint) => void };

/** Gives an offer that was prepared for a market its approved place there. */
export function PlaceCard({ desk, offer, assisted, onPlaced }: Props) {
  const { t } = useLanguage();
  const { place, session, run, act } = desk;
  const disabled = desk.disabled || desk.dirty;
  const key = identity(desk.key, offer.id);
  const [opened, open] = useKeyed(key, false);
  const places = useRead(key, session, opened && (api => readPlaces(api, place)));
  const choosePlace = () => {
    open(true);
    places.reload();
  };
  // The same once a lost answer is known.
  useRecorded((_result, { path, body }) => {
    const given = path.endsWith(`/offers/${offer.id}/initial-place`) && fieldsOf(body)['trading_point_id'];
    const point = places.value?.find(each => subjectPoint(each) === given);
    if (point) onPlaced?.(point);
  });
  const bind = async (point: TradingPoint) => {
    const bound = await run(api => act(api, 'bindInitialOfferPlace', { trading_point_id: subjectPoint(point) }));
    if (bound) onPlaced?.(point);
  };
  return (
    <Card title={t('tolvar.unplaced.title')}>
      <Notice text={t('tolvar.unplaced.help')} />
      {!assisted && (
        <Button title={t('tolvar.unplaced.choosePlace')} disabled={disabled} onPress={choosePlace} />
      )}
      {places.loading && <Notice text={t('tolvar.loading')} />}
      <Trouble failure={places.failure} />
      {places.value?.length === 0 && <Notice text={t('tolvar.empty')} />}
      {places.value?.map(point => (
        <Button
          key={point.id}
          literal
          secondary
          title={`${t('tolvar.unplaced.bind')} · ${label(point)}`}
          disabled={disabled}
          onPress={() => void bind(point)}
        />
      ))}
    </Card>
  );
}

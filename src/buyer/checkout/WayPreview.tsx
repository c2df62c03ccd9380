/*
 * Asks, when the buyer presses, for a preview of the route to the chosen address, and shows it on
 * a map with distance and time. The request is made up only once the address is complete, and goes
 * through useChecked together with the command. The card draws on the answer and not on the form,
 * so blockers, route and address belong to one another.
 */
import { identity } from '../../base/ids';
import { quoteDestination } from '../../runtime/bindings';
import { mapCoordinate } from '../../runtime/commerceMap';
import type { Basket } from '../../runtime/records/baskets';
import { BusinessCommerceMap } from '../../maps/views';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useChecked } from '../../ui/page/useChecked';
import { quantityNumber } from '../../ui/words/units';
import type { DeliveryDestination } from '../delivery';
import type { BuyerDesk } from '../desk';
import { buyerGoodsContext } from '../facts';

type Props = { desk: BuyerDesk; basket: Basket; to: DeliveryDestination };

/** How the goods would come to the chosen door. */
export function WayPreview({ desk: { present, command, disabled }, basket, to }: Props) {
  const { t, language } = present;
  const { country_code, city_id } = to;
  // Needs a country, a city, an address that isn't blank and a place on the map; an address of
  // mere spaces is trimmed to nothing and fails. Without any one of these next is undefined, which
  // also disables the button.
  const next = country_code && city_id && to.address.trim() && mapCoordinate(to) ? quoteDestination(to, country_code, city_id) : undefined;
  // The key joins the session's key, the basket and its revision, so a preview asked for at
  // revision 7 isn't filed under the same key as one at revision 8.
  const preview = useChecked(identity(present.key, basket.id, basket.current_revision), command, next, (api, destination) =>
    api.routePreview(basket.id, destination),
  );
  // Before the first answer this unpacks an empty object, so all three are undefined and no card
  // appears.
  const { route, blockers, destination } = preview.current?.answer ?? {};
  // The destination in the answer decides whether there is a card, the route whether there is a
  // map. An answer without a route can therefore still show its blockers.
  return (
    <>
      <Button secondary title={t('tolvar.map.previewRoute')} disabled={disabled || !next} onPress={() => void preview.ask()} />
      {destination && (
        <Card title={t('tolvar.map.previewRoute')}>
          <Blockers values={blockers ?? []} t={t} />
          <Notice text={t('tolvar.map.routeEstimateOnly')} />
          {route && (
            <>
              <BusinessCommerceMap country={buyerGoodsContext(basket)?.country ?? ''} venues={route.ordered_venues} route={route} destination={destination} t={t} />
              <Value title={t('tolvar.map.distance')} value={`${quantityNumber(route.distance_km, language)} ${t('tolvar.map.km')}`} />
              <Value title={t('tolvar.map.roadEstimate')} value={`${route.duration_min} ${t('tolvar.map.minutes')}`} />
              <Value userText title={t('tolvar.recipient')} value={destination.address} />
            </>
          )}
          <Notice text={t('tolvar.map.preparationUnknown')} />
        </Card>
      )}
    </>
  );
}

/*
 * Lets somebody point out an address on a map that also marks the markets of its city. A picked
 * point isn't kept here: it goes to onPlace, and the marker moves once the caller passes it back
 * within the address.
 */
import { identity } from '../../base/ids';
import { BusinessCommerceMap } from '../../maps/views';
import type { SavedAddress } from '../../runtime/records/person';
import { Notice } from '../../ui/controls/Notice';
import type { Present } from '../../ui/page/Presence';
import { useRead } from '../../ui/page/useRead';
import { nameIn, rows } from '../../runtime/answers';
import { buyerFormText } from './texts';

type Props = {
  present: Present;
  address: SavedAddress;
  /**
   * Both are text with six decimals. The map gives longitude first, so [68.78, 38.56] arrives as
   * lat '38.560000' and lon '68.780000'.
   */
  onPlace: (point: { lat: string; lon: string }) => void;
};

/** The map on which somebody shows where they live. The markets of the city tell them where they are on it. */
export function AddressMap({ present, address, onPlace }: Props) {
  const { t, language } = present;
  // If either lat or lon is missing, the map gets no destination at all.
  const { country_code, city_id, lat, lon } = address;
  // Nothing is read until the address has both a city and a country. A single page of up to 20
  // markets is asked for, so a larger city isn't marked in full.
  const markets = useRead(identity(present.key, city_id, 'markets'), present, city_id && country_code && (api => api.markets({ country_code, city_id, limit: 20, offset: 0 })));
  const venues = rows(markets.value).map(market => ({ venue_id: market.id, name: nameIn(market, language), position: market.venue_facts?.physical_location }));
  return (
    <>
      <Notice text={buyerFormText(language, 'choose')} />
      <BusinessCommerceMap
        country={country_code ?? ''}
        venues={venues}
        destination={lat && lon ? { lat, lon } : null}
        preserveReadViewport
        viewportBinding={identity(city_id)}
        placePicker
        onPlace={([longitude, latitude]) => onPlace({ lat: latitude.toFixed(6), lon: longitude.toFixed(6) })}
        t={t}
      />
    </>
  );
}

/*
 * Shows up to six places of the buyer's city under a heading, beside a press that opens everything
 * sold in that city. The page is fetched by usePlaces, and PlaceList draws and turns it. Without a
 * city nothing is drawn.
 */
import { View } from 'react-native';
import { Press } from '../../ui/controls/Press';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { buyerCityName } from '../../ui/words/territories';
import type { BuyerTabProps } from '../desk';
import { bs } from '../kit';
import { buyerPlacesHeading, placeText } from '../words';
import { openCatalogue, PlaceList } from './PlaceList';
import { usePlaces } from './usePlaces';

const everywhere = { search_mode: 'PLACES', query: '' };

/** The first places of the city, and the way to everything that is sold there. */
export function HomePlaces({ desk }: BuyerTabProps) {
  const { language } = desk.present;
  const { country, city } = desk.view;
  // Country and city come after the spread, so they win over fields of the same name in the desk.
  // The hook stands before the check for a city because hooks must run on every render.
  const places = usePlaces({ ...desk, country, city: city?.id }, 6, everywhere);
  if (!city) return null;
  const catalogue = placeText(language, 'catalogue');
  return (
    <>
      <View style={[bs.row, { justifyContent: 'space-between' }]}>
        <ZunaText role="heading" style={[bs.heading, { flex: 1 }]}>
          {buyerPlacesHeading(language, buyerCityName(city, country, language))}
        </ZunaText>
        <Press onPress={() => openCatalogue(desk)} style={bs.iconButton}>
          <ZunaText style={[bs.body, { textDecorationLine: 'underline' }]}>{catalogue}</ZunaText>
        </Press>
      </View>
      <PlaceList desk={desk} places={places} />
    </>
  );
}

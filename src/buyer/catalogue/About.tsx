/*
 * Shows what is known of the market in view, or of one seller there, inside a disclosure. Names of
 * a seller and its point come from the scope, while photo and facts come from the venue, which may
 * not have been read yet. The scope's market decides whether there is anything to show, and it
 * also feeds the directory at the end.
 */
import { StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import { venueName } from '../../runtime/commerceMap';
import type { CatalogueVenue } from '../../runtime/records/places';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { Value } from '../../ui/controls/Value';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { businessName } from '../../ui/words/labels';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { shoppingLabel } from '../../ui/words/shoppingLabel';
import type { BuyerDesk, CatalogueScope } from '../desk';
import { bs } from '../kit';
import { PlaceFacts, PlacePhoto, unsure } from '../places';
import { MarketDirectory } from './MarketDirectory';

/**
 * The venue may be null or undefined. A storefront still has its heading then, but a market loses
 * its photo and heading, and both lose the facts.
 */
type Props = { desk: BuyerDesk; scope: CatalogueScope; venue: CatalogueVenue | null | undefined; /** It is saved information. */ stale: boolean };

/** What is known of a place, or of one seller there, and how to find one's way. */
export function About({ desk, scope, venue: known, stale }: Props) {
  // Saved information passes through unsure before anything below uses it; a missing venue stays
  // as it is.
  const venue = known && stale ? unsure(known) : known;
  const { language, t } = desk.present;
  const { venue: market, venueName: place, sellerName, pointName } = scope;
  // A scope without a market has no place to tell of, and MarketDirectory needs one.
  if (!market) return null;
  return (
    <DetailDisclosure title={shoppingCopy(language, 'about')} identity={identity(desk.present.key, desk.about)} keepMounted={false}>
      <View style={styles.about}>
        {scope.kind === 'STOREFRONT' ? (
          <>
            <ZunaText role="heading" style={bs.heading}>
              {businessName(sellerName, language) || t('tolvar.seller')}
            </ZunaText>
            <ZunaText style={bs.muted}>{[pointName, venue ? venueName(venue, language) : place].filter(Boolean).join(' · ')}</ZunaText>
          </>
        ) : (
          venue && (
            <>
              <PlacePhoto hero venue={venue} language={language} />
              <ZunaText role="heading" style={bs.heading}>
                {shoppingLabel(venueName(venue, language), language, shoppingCopy(language, 'markets'), 'market')}
              </ZunaText>
            </>
          )
        )}
        {venue && <PlaceFacts venue={venue} language={language} t={t} />}
        <Value title={shoppingCopy(language, 'reviews')} value={shoppingCopy(language, 'noReviews')} />
        <MarketDirectory desk={desk} market={market} />
      </View>
    </DetailDisclosure>
  );
}

/**
 * It may stand below About, which reads it only while rendering, when the whole module has run.
 */
const styles = StyleSheet.create({ about: { gap: 12 } });

/*
 * Draws places for the buyer: a card with photo, opening hours and distance for one that was
 * picked, and a short row for lists. PlaceCard puts PlacePhoto and PlaceFacts together, and the
 * plain look decides whether the photo stands large above the texts or small beside them. PlaceRow
 * has no photo, only an icon with words for the kind and the city. The one thing remembered here
 * is the address of a picture that failed to load.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { openLink } from '../../platform/links';
import { venueName } from '../../runtime/commerceMap';
import { type CommerceVenue, type Place, placeKind } from '../../runtime/records/places';
import { Press } from '../../ui/controls/Press';
import { useIsPlain } from '../../ui/look/useLook';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import type { IconName } from '../../ui/tokens/zunaIcons';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Translate } from '../../ui/words/language';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { buyerCityName } from '../../ui/words/territories';
import { bs, ListRow } from '../kit';
import { placeRefineText, placeText } from '../words';
import { hoursToday } from './placeFacts';

const isSecure = (address: string | null | undefined): address is string => address?.startsWith('https://') === true;

/**
 * The titles are functions because the language is known only when a row is drawn.
 */
const kinds: Readonly<Record<string, readonly [IconName, (language: string) => string]>> = {
  MARKET: ['store', language => placeText(language, 'markets')],
  SHOPPING_CENTER: ['building2', language => placeText(language, 'malls')],
  SUPERMARKET: ['shopping-basket', language => placeRefineText(language, 'supermarkets')],
};
const other = ['shopping-basket', (language: string) => placeText(language, 'stores')] as const;
/**
 * A place without a kind, or with one that has no entry above, such as STORE, is shown as a shop.
 */
const kindOf = (place: Place) => kinds[placeKind(place) ?? ''] ?? other;

/** Where a place has no photo. */
export const PlacePlaceholder = ({ language }: { language: string }) => (
  <View accessible role="img" aria-label={shoppingCopy(language, 'photo')} style={bs.placePhoto}>
    <ZunaIcon name="image-off" size={28} color={colors.muted} />
    <ZunaText style={[bs.small, { textAlign: 'center' }]}>{shoppingCopy(language, 'photo')}</ZunaText>
  </View>
);

type PhotoProps = { venue: Place; language: string; hero?: boolean };

/** How a place looks, with whoever took the picture. */
export function PlacePhoto({ venue, language, hero = false }: PhotoProps) {
  // Holds the address that failed and not a mere flag. If a.jpg breaks, the placeholder stands in;
  // when the place later comes with b.jpg, that differs from the broken address and is tried
  // without any reset.
  const [broken, breakDown] = useState<string>();
  // The place's own photo goes before the one in its facts. The record is taken whole from one of
  // them, so a picture is never credited with the other's attribution or license.
  const { image_url, source_url, attribution, license } = venue.presentation_photo ?? venue.venue_facts?.presentation_photo ?? {};
  const shown = isSecure(image_url) && image_url !== broken ? image_url : undefined;
  // The credit is drawn only under a large picture that is really shown. Pressing it does nothing
  // unless the source is an https address, and a link that can't be opened is passed over
  // silently.
  return (
    <View style={hero && { gap: 4 }}>
      <View style={hero ? styles.hero : styles.thumbnail}>
        {shown ? (
          <Image source={{ uri: shown }} alt={venueName(venue, language)} style={styles.photo} onError={() => breakDown(shown)} />
        ) : (
          <PlacePlaceholder language={language} />
        )}
      </View>
      {hero && shown && (
        <Press role="link" label={placeText(language, 'photoSource')} onPress={() => isSecure(source_url) && void openLink(source_url).catch(() => undefined)}>
          <ZunaText style={bs.small}>{[attribution, license].filter(Boolean).join(' · ')}</ZunaText>
        </Press>
      )}
    </View>
  );
}

type FactsProps = { venue: Place; language: string; t: Translate };

/** Where a place is, whether it is open, and how far it is. */
export function PlaceFacts({ venue, language, t }: FactsProps) {
  const { availability, address, description, distance_km } = venue;
  const state = availability?.state ?? 'UNKNOWN';
  // Only these two states are put into words. Any other becomes false here and is filtered out of
  // the line below.
  const isKnown = state === 'OPEN' || state === 'CLOSED';
  const hours = hoursToday(venue);
  // An open place with two spans reads as the word for open, then 08:00–13:00 · 14:00–18:00. With
  // an unknown state and no hours the line is empty, and the text for missing hours takes its
  // place.
  const opening = [isKnown && t(`tolvar.map.open.${state}`), ...hours].filter(Boolean).join(' · ');
  // The distance is compared with null, so a place 0 km away still shows it.
  return (
    <View>
      {(address || description) && (
        <ZunaText numberOfLines={2} style={bs.muted}>
          {address || description}
        </ZunaText>
      )}
      <ZunaText style={[bs.muted, state === 'OPEN' && { color: colors.success }]}>{opening || placeText(language, 'noHours')}</ZunaText>
      {distance_km != null && <ZunaText style={bs.muted}>{distance_km} km</ZunaText>}
    </View>
  );
}

type CardProps = { venue: CommerceVenue; language: string; t: Translate; disabled: boolean; onOpen: () => void; openLabel?: string };

/** A place that somebody has picked on the map. */
export function PlaceCard({ venue, language, t, disabled, onOpen, openLabel }: CardProps) {
  const isPlain = useIsPlain();
  const name = venueName(venue, language);
  return (
    <Press disabled={disabled} onPress={onOpen} style={[styles.card, !isPlain && styles.beside]}>
      <PlacePhoto hero={isPlain} venue={venue} language={language} />
      <View style={!isPlain && styles.texts}>
        <View style={bs.row}>
          <ZunaText numberOfLines={2} style={[bs.heading, styles.name]}>
            {name}
          </ZunaText>
          <View style={bs.basketArrow}>
            <ZunaIcon name="arrow-right" size={18} />
          </View>
        </View>
        <PlaceFacts venue={venue} language={language} t={t} />
        {openLabel && <ZunaText style={bs.small}>{openLabel}</ZunaText>}
      </View>
    </Press>
  );
}

/** The same in a list. */
export function PlaceRow({ venue, language, disabled, onOpen }: Omit<CardProps, 't' | 'openLabel'>) {
  const [icon, kind] = kindOf(venue);
  const { country_code = '', city_name, city_code } = venue;
  // Country and city may be undefined or null: the default above covers only undefined, so null is
  // caught here. With neither a code nor a name for the city, the detail is the kind alone.
  const city = (city_code || city_name) && buyerCityName({ city_code, city_name }, country_code ?? '', language);
  const detail = [kind(language), city].filter(Boolean).join(' · ');
  return <ListRow icon={icon} title={venueName(venue, language)} detail={detail} disabled={disabled} onPress={onOpen} />;
}

/**
 * The hidden overflow cuts the photo to the rounded corners of its frame. In texts, minWidth 0
 * lets long names shrink into the width left beside the thumbnail.
 */
const styles = StyleSheet.create({
  hero: { height: 108, borderRadius: 14, overflow: 'hidden' },
  thumbnail: { width: 74, height: 76, borderRadius: 12, overflow: 'hidden' },
  photo: { width: '100%', height: '100%' },
  beside: { flexDirection: 'row' },
  card: { gap: 12, padding: 12, borderWidth: 1, borderRadius: 14, borderColor: colors.border, backgroundColor: colors.surface },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  name: { flex: 1, fontSize: 15 },
});

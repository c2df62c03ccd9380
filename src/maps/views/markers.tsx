/*
 * Turns the people, the destination and the courier of a map into markers, each with an id, a
 * coordinate and a small view. Positions go through the shared coordinate helper, and whatever
 * yields no coordinate gets no marker. It keeps no state, so a new position needs a new call.
 */
import { StyleSheet, View } from 'react-native';
import type { MapMarker } from '../../platform/mapView';
import { colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Translate } from '../../ui/words/language';
import { coordinateOf, type MapVenue } from './geometry';
import { walkingBlue } from './layers';

type MapParticipant = {
  readonly id: string;
  readonly lat: number;
  readonly lon: number;
  readonly label: string;
  readonly own: boolean;
};

/** Who and what moves on the map, each where it is now. */
export type Moving = {
  participants?: readonly MapParticipant[];
  destination?: MapVenue['position'];
  /**
   * Null and absent both mean that there is no courier to draw.
   */
  courier?: { readonly status: string; readonly position?: MapVenue['position'] } | null;
};

/**
 * The prefix keeps a participant's id apart from the fixed ids of recipient and courier. The
 * coordinate is longitude first, the reverse of how the two are usually spoken.
 */
const participantMarker = ({ id, lat, lon, label, own }: MapParticipant): MapMarker => ({
  id: `pair-${id}`,
  at: [lon, lat],
  view: (
    <View role="img" aria-label={label} style={styles.participant}>
      <View style={[styles.person, own && styles.own]} />
      <ZunaText style={styles.label}>{label}</ZunaText>
    </View>
  ),
});

/**
 * Participants come first, then the recipient, then the courier. Participants default to an empty
 * list, so a map with only a destination gives one marker.
 */
export function markersOf({ participants = [], destination, courier }: Moving, t: Translate): readonly MapMarker[] {
  const recipient = coordinateOf(destination);
  // A courier with any status but CURRENT is left out, even when a position is there.
  const current = courier?.status === 'CURRENT' ? coordinateOf(courier.position) : null;
  return [
    ...participants.map(participantMarker),
    ...(recipient
      ? [{ id: 'tolvar-recipient', at: recipient, view: <View role="img" aria-label={t('tolvar.recipient')} style={styles.recipient} /> }]
      : []),
    ...(current
      ? [{ id: 'tolvar-current-courier', at: current, view: <View role="img" aria-label={t('tolvar.map.courier')} style={styles.courier} /> }]
      : []),
  ];
}

/**
 * People and courier are circles, with a radius of half their width; the recipient is a rounded
 * square. The own style must follow the person style in the array, since the later background
 * wins.
 */
const styles = StyleSheet.create({
  participant: { alignItems: 'center' },
  person: {
    width: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 2,
    borderColor: colors.surface,
    backgroundColor: colors.accent,
  },
  own: { backgroundColor: '#111111' },
  label: { marginTop: 2, paddingHorizontal: 4, fontSize: 12, color: '#111111', backgroundColor: colors.surface },
  recipient: {
    width: 18,
    height: 18,
    borderRadius: 5,
    borderWidth: 2,
    borderColor: colors.surface,
    backgroundColor: colors.text,
  },
  courier: {
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 2,
    borderColor: colors.text,
    backgroundColor: walkingBlue,
  },
});

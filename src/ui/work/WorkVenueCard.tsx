/*
 * Shows one market with its place, a single line on whether the person may work there, and a
 * control to open it. The list of reasons is split: its first entry is that line, and the rest go
 * into a disclosure together with the statistics. What is missing is either replaced by a general
 * word or left out, so a sparse venue still makes a whole card.
 */
import { StyleSheet, View } from 'react-native';
import { DetailDisclosure } from '../business/BusinessDetails';
import { Press } from '../controls/Press';
import { colors } from '../tokens/colors';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { ZunaText } from '../tokens/ZunaText';
import { uxText } from '../words/uxText';
import { workLabel } from '../words/workLabel';
import { workText } from '../words/workText';
import { w } from './styles';

type Venue = {
  readonly venue_id?: string | number;
  readonly venue_name?: string | null;
  readonly name?: string | null;
  readonly city_name?: string | null;
  /** Whether the person may work there. */
  readonly eligible?: boolean;
  readonly statistics?: { readonly completed_count?: number | null; readonly rating?: number | string | null } | null;
};

type Props = {
  venue: Venue;
  language: string;
  disabled?: boolean;
  onOpen: () => void;
  /**
   * Told through aria-selected only; the card looks the same.
   */
  selected?: boolean;
  /** Why the person may not work there. */
  reason: readonly string[];
};

/** A market where a person may or may not work. */
export function WorkVenueCard({ venue, language, disabled = false, onOpen, selected = false, reason }: Props) {
  // An empty venue_name is passed over like a missing one. With no name at all, the card uses the
  // general word for markets.
  const given = venue.venue_name || venue.name;
  const name = given ? workLabel(given, language) : workText(language, 'markets');
  // The same word is shown on the control and begins its label, so what is seen and what is
  // announced agree.
  const open = disabled ? uxText(language, 'review') : workText(language, 'open');
  // Given two reasons, the card shows the first and the disclosure the second. The default works
  // only without a reason, and a venue that doesn't tell whether it is eligible then reads as
  // unavailable.
  const [first = workText(language, venue.eligible ? 'available' : 'unavailable'), ...others] = reason;
  const { completed_count, rating } = venue.statistics ?? {};
  // Null becomes undefined, so one comparison rules out both and 0 still counts: no completed work
  // yet gives a line ending in "· 0", which a plain truth test would drop.
  const facts = [
    ...others,
    (completed_count ?? undefined) !== undefined && `${workText(language, 'complete')} · ${completed_count}`,
    (rating ?? undefined) !== undefined && `★ ${rating}`,
  ];
  return (
    <View style={[w.roleCard, styles.card]}>
      <View style={[w.roleIcon, styles.icon]}>
        <ZunaIcon name="store" size={22} />
      </View>
      <View style={styles.texts}>
        <ZunaText role="heading" style={[w.sectionTitle, styles.name]}>
          {name}
        </ZunaText>
        {Boolean(venue.city_name) && <ZunaText style={w.secondary}>{venue.city_name}</ZunaText>}
        <ZunaText style={w.secondary}>{first}</ZunaText>
        <Press
          label={`${open} · ${name}`}
          aria-selected={selected}
          disabled={disabled}
          onPress={onOpen}
          style={styles.open}
        >
          <ZunaText style={styles.openText}>{open}</ZunaText>
          <ZunaIcon name={disabled ? 'lock-keyhole' : 'arrow-right'} size={18} color={colors.muted} />
        </Press>
        <DetailDisclosure title={uxText(language, 'details')} identity={String(venue.venue_id)}>
          {facts.map(fact => fact && <ZunaText key={fact} style={w.secondary}>{fact}</ZunaText>)}
        </DetailDisclosure>
      </View>
    </View>
  );
}

/**
 * card, icon and name follow a shared style in their arrays, so what they set wins over it.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'flex-start', padding: 10, marginBottom: 6, minHeight: 0 },
  icon: { width: 40, height: 40 },
  texts: { flex: 1 },
  name: { marginBottom: 3 },
  open: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
  openText: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
});

/*
 * Draws a market runner in two ways: as a card that can be pressed in a list, and as a head above
 * their finds. Both share the avatar and the styles, and neither keeps state or loads anything.
 * The caller hands over the finished line of facts and decides when the card can be pressed.
 */
import { StyleSheet, View } from 'react-native';
import type { RunnerProfile } from '../../runtime/records/runners';
import { Press } from '../../ui/controls/Press';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { bs } from '../kit';
import { collectorText } from './words';

/**
 * Two fields are enough to draw somebody, and either may be missing: without a specialization its
 * line is left out.
 */
type Person = Pick<RunnerProfile, 'public_name' | 'specialization'>;

/**
 * Half the size as radius makes a circle, and the letter grows with it: 44 gives a letter of 20,
 * 56 one of about 25. The name is trimmed first, so a leading space doesn't become the initial,
 * and a missing name leaves the circle empty. It is hidden from screen readers because the name
 * stands beside it.
 */
const Avatar = ({ person, size }: { person: Person; size: number }) => (
  <View aria-hidden style={[styles.avatar, { width: size, height: size, borderRadius: size / 2 }]}>
    <ZunaText style={{ fontSize: size / 2.2, fontWeight: '700' }}>{person.public_name?.trim().charAt(0)}</ZunaText>
  </View>
);

type CardProps = { person: Person; language: string; facts: string; disabled: boolean; onOpen: () => void };

/** A market runner among the others of their market. */
export const CollectorCard = ({ person, language, facts, disabled, onOpen }: CardProps) => (
  <Press disabled={disabled} onPress={onOpen} style={styles.card}>
    <View style={[bs.row, styles.who]}>
      <Avatar person={person} size={44} />
      <View style={styles.texts}>
        <ZunaText style={bs.heading}>{person.public_name}</ZunaText>
        {person.specialization && <ZunaText style={bs.muted}>{person.specialization}</ZunaText>}
        <ZunaText style={[bs.small, { color: colors.muted }]}>{facts}</ZunaText>
      </View>
    </View>
    <View style={[bs.row, styles.more]}>
      <ZunaText style={bs.body}>{collectorText(language, 'details')}</ZunaText>
      <ZunaIcon name="chevron-right" size={20} />
    </View>
  </Press>
);

/** The same over what they have found. */
export const CollectorHead = ({ person }: { person: Person }) => (
  <View style={[bs.row, styles.who]}>
    <Avatar person={person} size={56} />
    <View style={styles.texts}>
      <ZunaText style={[bs.heading, styles.name]}>{person.public_name}</ZunaText>
      {person.specialization && <ZunaText style={bs.muted}>{person.specialization}</ZunaText>}
    </View>
  </View>
);

/**
 * `minWidth: 0` lets a long name wrap inside its row instead of pushing past it. `name` comes
 * after the shared heading style in the head, so its size wins.
 */
const styles = StyleSheet.create({
  avatar: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.soft },
  card: { minHeight: 137, padding: 14, gap: 8, borderWidth: 1, borderRadius: 14, borderColor: colors.border, backgroundColor: colors.surface },
  who: { gap: 12 },
  texts: { flex: 1, minWidth: 0 },
  name: { fontSize: 20, lineHeight: 28 },
  more: { minHeight: 44, justifyContent: 'space-between', borderTopWidth: 1, borderColor: colors.border },
});

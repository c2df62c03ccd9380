import { StyleSheet, View } from 'react-native';
import type { PersonCard } from '../../runtime/records/handoff';
import { colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { Portrait } from '../people/Portrait';
import type { ReadPickup } from './usePickup';

type Props = { at: ReadPickup; card: PersonCard | null | undefined; party: 'SELLER' | 'RECIPIENT' | 'CASHIER'; role: string };

/** Somebody to be recognised: their face, their name, and what they are here. Nobody known is shown as such. */
export function Person({ at, card, party, role }: Props) {
  const { t } = useLanguage();
  const name = card?.display_name || t('tolvar.pending');
  return (
    <View style={styles.person}>
      <Portrait
        session={at.session}
        sitter={{ id: card?.user_id ?? '', revision: card?.portrait_revision }}
        read={card ? at.portrait(party) : false}
        label={name}
      />
      <View style={styles.texts}>
        <ZunaText style={styles.name}>{name}</ZunaText>
        <ZunaText style={styles.role}>{role}</ZunaText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  person: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingVertical: 6 },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 17, lineHeight: 24, fontWeight: '600' },
  role: { fontSize: 14, lineHeight: 20, color: colors.muted },
});

/*
 * Shows a portrait beside a name and a role, for somebody who has to be recognised in person. The
 * card supplies the name and the picture's identity, while the caller supplies the role and the
 * way to read the picture.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PersonCard } from '../../runtime/records/handoff';
import { colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { Portrait } from './Portrait';

type Props = Pick<ComponentProps<typeof Portrait>, 'session' | 'read' | 'size' | 'onRefused'> & { card: PersonCard | null | undefined; role: string };

/** Somebody to be recognised: their face, their name, and what they are here. Nobody known is shown as such. */
export function MetPerson({ card, role, read, ...portrait }: Props) {
  const { t } = useLanguage();
  // An empty name falls back to the pending text as well, and the result also labels the portrait.
  const name = card?.display_name || t('tolvar.pending');
  // Without a card, read becomes false, so Portrait gets no function to fetch a picture of
  // somebody unknown.
  return (
    <View style={styles.person}>
      <Portrait {...portrait} sitter={{ id: card?.user_id ?? '', revision: card?.portrait_revision }} read={card ? read : false} label={name} />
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

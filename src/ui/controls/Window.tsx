import type { ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet, View } from 'react-native';
import { SafeAreaView } from '../../platform/safeArea';
import { colors } from '../tokens/colors';
import { s } from '../tokens/styles';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { ZunaText } from '../tokens/ZunaText';
import { Foot } from './Foot';
import { Overlay } from './Overlay';
import { Press } from './Press';

type Props = {
  title: string;
  onClose: () => void;
  /** The name of the control that closes; without one only the system's back action does. */
  closeLabel?: string;
  /** Comes up from below for one task, and closes with a cross. */
  sheet?: boolean;
  closing?: boolean;
  toolbar?: ReactNode;
  footer?: ReactNode;
  children: ReactNode;
};

/** A window over the whole screen. It is there while it is drawn. */
export const Window = ({ title, onClose, closeLabel, sheet, closing = true, toolbar, footer, children }: Props) => (
  <Overlay aria-label={title} animationType={sheet ? 'slide' : 'none'} closing={closing} onClose={onClose}>
    <SafeAreaView style={s.page}>
      <KeyboardAvoidingView behavior="height" style={styles.fill}>
        <View style={[styles.header, sheet && styles.reverse]}>
          {closeLabel && (
            <Press label={closeLabel} disabled={!closing} onPress={onClose} style={[styles.back, sheet && styles.cross]}>
              <ZunaIcon name={sheet ? 'x' : 'arrow-left'} />
            </Press>
          )}
          <ZunaText role="heading" aria-level={1} style={styles.title}>
            {title}
          </ZunaText>
          {toolbar}
        </View>
        <ScrollView keyboardShouldPersistTaps="handled" style={styles.fill} contentContainerStyle={[s.content, styles.grow]}>
          {children}
        </ScrollView>
        <Foot>{footer && <View style={styles.footer}>{footer}</View>}</Foot>
      </KeyboardAvoidingView>
    </SafeAreaView>
  </Overlay>
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  grow: { flexGrow: 1 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 60, paddingHorizontal: 20, paddingVertical: 6 },
  reverse: { flexDirection: 'row-reverse' },
  back: { minWidth: 44, minHeight: 48, alignItems: 'center', justifyContent: 'center', marginLeft: -10 },
  cross: { marginLeft: 0, marginRight: -10 },
  title: { flex: 1, fontSize: 22, lineHeight: 31, fontWeight: '700' },
  footer: {
    paddingHorizontal: 20,
    paddingVertical: 12,
    borderTopWidth: 1,
    borderColor: colors.border,
    backgroundColor: colors.canvas,
  },
});

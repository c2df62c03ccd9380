/*
 * Shows a message that screen readers announce politely, worded by the current look. With a tone
 * it stands in a coloured box beside an icon, without one it is a bare line.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLook } from '../look/useLook';
import { colors } from '../tokens/colors';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { ZunaText } from '../tokens/ZunaText';

export type NoticeProps = {
  text: string;
  /** What went wrong, or well; without it, a hint. */
  tone?: 'problem' | 'success' | undefined;
};

export function Notice({ text, tone, children }: PropsWithChildren<NoticeProps>) {
  const { styles: look, words } = useLook();
  const line = (
    <ZunaText accessibilityLiveRegion="polite" style={[look.notice, tone && styles.text]}>
      {words.notice(text)}
    </ZunaText>
  );
  // `children` are left out here: whatever is passed inside a notice appears only when a tone is
  // given.
  if (!tone) return line;
  return (
    <View style={[styles.box, styles[tone]]}>
      <ZunaIcon name={tone === 'problem' ? 'triangle-alert' : 'circle-check'} color={tone === 'problem' ? colors.danger : colors.success} size={22} />
      {line}
      {children}
    </View>
  );
}

/**
 * `problem` and `success` must be named like the tones, since `styles[tone]` picks the ground by
 * that name.
 */
const styles = StyleSheet.create({
  box: { flexDirection: 'row', gap: 12, padding: 12, borderRadius: 12, marginVertical: 4 },
  problem: { backgroundColor: '#FBEBE8' },
  success: { backgroundColor: '#E6F2EA' },
  text: { flex: 1, marginVertical: 0, fontSize: 15, lineHeight: 22, fontWeight: '600', color: colors.text },
});

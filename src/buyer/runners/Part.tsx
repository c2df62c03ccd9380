import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { os } from '../kit';

/** A part of a card, under a line and a heading of its own. */
export const Part = ({ title, children }: PropsWithChildren<{ title: string }>) => (
  <View style={styles.part}>
    <ZunaText role="heading" style={os.heading}>
      {title}
    </ZunaText>
    {children}
  </View>
);

const styles = StyleSheet.create({ part: { gap: 8, marginTop: 8, paddingTop: 14, borderTopWidth: 1, borderColor: colors.border } });

import type { PropsWithChildren, ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { Press } from './Press';

type Props = PropsWithChildren<{ back?: () => void; backLabel: string; toolbar?: ReactNode; style: StyleProp<ViewStyle> }>;

/** The top of a page: the way back, then what the page is, then its tools. */
export const HeaderBar = ({ back, backLabel, toolbar, style, children }: Props) => (
  <View style={style}>
    {back && (
      <Press label={backLabel} onPress={back} style={styles.back}>
        <ZunaIcon name="arrow-left" size={22} />
      </Press>
    )}
    <View style={styles.title}>{children}</View>
    {toolbar}
  </View>
);

const styles = StyleSheet.create({
  // The arrow stands in line with the page below, and can be touched all around.
  back: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center', marginLeft: -11 },
  title: { flex: 1 },
});

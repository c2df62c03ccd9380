import type { Ref } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

/** Its content stays mounted while it is hidden, with all that was typed and opened in it. */
export const Hidden = ({ when, style, ...view }: ViewProps & { ref?: Ref<View>; when: boolean }) => (
  <View {...view} aria-hidden={when} style={[style, when && styles.none]} />
);

const styles = StyleSheet.create({ none: { display: 'none' } });

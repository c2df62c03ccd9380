import type { Ref } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { Questions } from '../hooks/questions';

/** Its content stays mounted while it is hidden, with all that was typed and opened in it. */
export const Hidden = ({ when, style, children, ...view }: ViewProps & { ref?: Ref<View>; when: boolean }) => (
  <View {...view} aria-hidden={when} style={[style, when && styles.none]}>
    <Questions>{children}</Questions>
  </View>
);

const styles = StyleSheet.create({ none: { display: 'none' } });

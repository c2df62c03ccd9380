import { createContext, type Ref, use } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { Questions } from '../hooks/questions';

const HiddenContext = createContext(false);

/** Whether a place around is hidden: a camera rests meanwhile. */
export const useHidden = (): boolean => use(HiddenContext);

/** Its content stays mounted while it is hidden, with all that was typed and opened in it. */
export const Hidden = ({ when, style, children, ...view }: ViewProps & { ref?: Ref<View>; when: boolean }) => (
  <View {...view} aria-hidden={when} style={[style, when && styles.none]}>
    <HiddenContext value={useHidden() || when}>
      <Questions>{children}</Questions>
    </HiddenContext>
  </View>
);

const styles = StyleSheet.create({ none: { display: 'none' } });

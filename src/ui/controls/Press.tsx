import { createContext, type ReactNode } from 'react';
import { Pressable, type PressableProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { pressHints } from '../../platform/pressHints';

type Props = Omit<PressableProps, 'style' | 'disabled' | 'children'> & {
  children?: ReactNode;
  /** Its name, where it has no text of its own. Several texts are its name together. */
  label?: string | undefined;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  /** The `id` of what it folds out, while that is there. */
  controls?: string | undefined;
  /** In place of dimming what can't be pressed. */
  whenDisabled?: StyleProp<ViewStyle>;
};

/** Whether all this can be pressed as one: nothing in it has buttons of its own. */
export const PressContext = createContext(false);

/** Whatever can be pressed: it tells its role, its name and its state, and answers to the finger. */
export const Press = ({ label, role = 'button', disabled = false, controls, style, whenDisabled = styles.dim, children, ...press }: Props) => (
  <Pressable
    role={role}
    aria-label={label}
    aria-disabled={disabled}
    {...press}
    {...pressHints(role, { selected: press['aria-selected'], controls })}
    disabled={disabled}
    style={({ pressed }) => [style, disabled && whenDisabled, pressed && styles.pressed]}
  >
    <PressContext value>{children}</PressContext>
  </Pressable>
);

const styles = StyleSheet.create({
  dim: { opacity: 0.45 },
  pressed: { opacity: 0.7 },
});

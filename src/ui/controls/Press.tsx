import { Pressable, type PressableProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { pressHints } from '../../platform/pressHints';

type Props = Omit<PressableProps, 'style' | 'disabled'> & {
  label: string;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  /** In place of dimming what can't be pressed. */
  whenDisabled?: StyleProp<ViewStyle>;
};

/** Whatever can be pressed: it tells its role, its name and its state, and answers to the finger. */
export const Press = ({ label, role = 'button', disabled = false, style, whenDisabled = styles.dim, ...press }: Props) => (
  <Pressable
    role={role}
    aria-label={label}
    aria-disabled={disabled}
    {...pressHints(role, press['aria-selected'])}
    {...press}
    disabled={disabled}
    style={({ pressed }) => [style, disabled && whenDisabled, pressed && styles.pressed]}
  />
);

const styles = StyleSheet.create({
  dim: { opacity: 0.45 },
  pressed: { opacity: 0.7 },
});

import { View, type ViewProps } from 'react-native';
import { Drawing } from '../../platform/drawing';
import { zunaColors } from './colors';
import { type IconName, zunaIcons } from './zunaIcons';

type Props = ViewProps & { name: IconName; size?: number; color?: string };

/** A drawing of one colour. With a label it is a picture to a screen reader, without one it is decoration. */
export function ZunaIcon({ name, size = 24, color = zunaColors.text, style, accessibilityLabel, ...view }: Props) {
  const spoken = accessibilityLabel
    ? ({ accessible: true, role: 'img', 'aria-label': accessibilityLabel } as const)
    : { 'aria-hidden': true };
  return (
    <View {...view} {...spoken} style={[{ width: size, height: size }, style]}>
      {Object.hasOwn(zunaIcons, name) && <Drawing path={zunaIcons[name]} size={size} color={color} />}
    </View>
  );
}

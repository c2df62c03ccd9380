import { View, type ViewProps } from 'react-native';
import { Drawing } from '../../platform/drawing';
import { zunaColors } from './colors';
import { type IconName, zunaIcons } from './zunaIcons';

type Props = ViewProps & { size?: number; color?: string };

/** A drawing of one colour. With a label it is a picture to a screen reader, without one it is decoration. */
export function PathIcon({
  path,
  size = 24,
  color = zunaColors.text,
  style,
  accessibilityLabel,
  ...view
}: Props & { path: string | undefined }) {
  const spoken = accessibilityLabel
    ? ({ accessible: true, role: 'img', 'aria-label': accessibilityLabel } as const)
    : { 'aria-hidden': true };
  return (
    <View {...view} {...spoken} style={[{ width: size, height: size }, style]}>
      {path && <Drawing path={path} size={size} color={color} />}
    </View>
  );
}

/** An icon of the brand. */
export const ZunaIcon = ({ name, ...icon }: Props & { name: IconName }) => (
  <PathIcon {...icon} path={Object.hasOwn(zunaIcons, name) ? zunaIcons[name] : undefined} />
);

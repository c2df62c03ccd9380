/*
 * Looks up a path by icon name and hands it to PathIcon, with a text style made fit for a view.
 */
import type { ComponentProps } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { type MaterialName, materialPaths } from './materialIcons';
import { PathIcon } from './ZunaIcon';

export type MaterialIconProps = Omit<ComponentProps<typeof PathIcon>, 'path' | 'style'> & {
  name: MaterialName;
  style?: StyleProp<TextStyle>;
};

/** An icon by its Material name, drawn as the brand draws it. */
export function ZunaMaterialIcons({ name, style, ...icon }: MaterialIconProps) {
  // Of `overflow` only 'hidden' is passed on; other values are dropped.
  const { overflow, ...look } = StyleSheet.flatten(style) ?? {};
  return <PathIcon {...icon} path={materialPaths.get(name)} style={[look, overflow === 'hidden' && { overflow }]} />;
}

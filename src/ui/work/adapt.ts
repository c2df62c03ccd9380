import { useMemo } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useWorkVisual } from '../look/work';
import { workColors as colors } from '../tokens/colors';
import { zunaFont } from '../tokens/font';
import { workTokens } from './styles';

/** Lays the work look over screens drawn for another one: dark, with green for what can be pressed. */

type Style = StyleProp<TextStyle>;

/** One record of all that a style says. */
export const flattenWorkStyle = (style: Style): TextStyle => StyleSheet.flatten(style) ?? {};

const lower = (color: unknown): string => (typeof color === 'string' ? color.toLowerCase() : '');

/** Red, green and blue of "#rgb" and "#rrggbb", 0 to 255 each. */
function channels(color: string): readonly number[] | undefined {
  const digits = /^#(?:[0-9a-f]{3}|[0-9a-f]{6})$/i.test(color) ? color.slice(1) : '';
  const pairs = digits.length === 3 ? [...digits].map(digit => digit + digit) : digits.match(/../g);
  return pairs?.map(pair => parseInt(pair, 16));
}

function isDark(color: string): boolean {
  const [red = 255, green = 255, blue = 255] = channels(color) ?? [];
  return red + green + blue < 250;
}

const linear = (channel: number) => {
  const part = channel / 255;
  return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
};

/** White, where it reads better than black on the background of a style. */
export function foreground(style: Style): string | undefined {
  const background = lower(flattenWorkStyle(style).backgroundColor);
  const [red, green, blue] = (background.length === 7 && channels(background)) || [];
  if (red === undefined) return undefined;
  const luminance = 0.2126 * linear(red) + 0.7152 * linear(green!) + 0.0722 * linear(blue!);
  return 1.05 / (luminance + 0.05) > (luminance + 0.05) / 0.05 ? '#FFFFFF' : undefined;
}

const greens = ['#00d26a', '#19f59a', '#00a65a'];
const translucentWhite = /rgba\(255,\s*255,\s*255/;

function fill(background: string, key: string): string | undefined {
  if (isDark(background) || translucentWhite.test(background)) {
    const leads = /button|primary|submit|confirm|accept/.test(key) && !/secondary|tertiary|cancel|decline|danger/.test(key);
    if (leads) return colors.accent;
    return /screen|container|root|page|safe/.test(key) ? colors.canvas : colors.surface;
  }
  return greens.includes(background) ? colors.accent : undefined;
}

const inks: Readonly<Record<string, string>> = {
  '#fff': colors.text,
  '#ffffff': colors.text,
  '#f4fff9': colors.text,
  '#00d26a': colors.text,
  '#19f59a': colors.text,
  '#a7b3ad': colors.muted,
  '#6f7c76': colors.muted,
};

const edges = ['borderColor', 'borderTopColor', 'borderBottomColor'] as const;
const strongEdge = /rgba|#333|#222|#00d26a|#19f59a/;

const isControl = (key: string) =>
  /button|pressable|action|tab|input/.test(key) && !/text|label|title|icon|row|container|bar/.test(key);

const above = (value: unknown, limit: number): boolean => typeof value === 'number' && value > limit;
const atLeast = (value: unknown, least: number): number => (typeof value === 'number' ? Math.max(value, least) : least);

const weights = ['400', '500', '600', '700'] as const;

/** What changes in a style, one thing after another. A key tells what the style is for. */
const changes: readonly ((style: TextStyle, key: string) => TextStyle | false | undefined)[] = [
  // A face that the table gave already stands for its weight.
  ({ fontFamily, fontWeight }) =>
    fontWeight === 'normal' && { fontWeight: weights.find(weight => zunaFont(weight) === fontFamily) ?? fontWeight },
  ({ backgroundColor }, key) => {
    const color = fill(lower(backgroundColor), key);
    return color !== undefined && { backgroundColor: color };
  },
  ({ color }) => Object.hasOwn(inks, lower(color)) && { color: inks[lower(color)] },
  style => Object.fromEntries(edges.filter(edge => strongEdge.test(lower(style[edge]))).map(edge => [edge, colors.border])),
  ({ borderWidth }) => above(borderWidth, 1) && { borderWidth: 1 },
  ({ minHeight, minWidth }, key) =>
    isControl(key) && { minHeight: atLeast(minHeight, workTokens.touch), minWidth: atLeast(minWidth, 44) },
  ({ paddingVertical }, key) => isControl(key) && above(paddingVertical, 12) && { paddingVertical: 10 },
  ({ borderRadius }, key) => isControl(key) && borderRadius !== undefined && { borderRadius: workTokens.fieldRadius },
  ({ fontSize, lineHeight }, key) =>
    /title|heading/.test(key) && above(fontSize, 26) && { fontSize: 24, ...(lineHeight !== undefined && { lineHeight: 30 }) },
  ({ padding }, key) => /card|panel|box|section/.test(key) && above(padding, 16) && { padding: workTokens.spacing },
  ({ shadowOpacity }) =>
    above(shadowOpacity, 0.15) && { shadowOpacity: 0.05, shadowRadius: 6, shadowColor: '#000000', elevation: 2 },
];

/** A style as the work look has it, for a text that finds its face by its weight. */
export const adapted = (name: string, style: Style): TextStyle =>
  changes.reduce((latest, change) => ({ ...latest, ...change(latest, name.toLowerCase()) }), flattenWorkStyle(style));

/** The same for the platform's texts, which know faces only. */
function withFace(style: TextStyle): TextStyle {
  const { fontSize, fontWeight } = style;
  return (fontSize ?? fontWeight) === undefined ? style : { ...style, fontFamily: zunaFont(fontWeight), fontWeight: 'normal' };
}

type Table<Key extends string> = Readonly<Record<Key, Style>>;

const overlay = /drawer|menu|modal|dialog|language|profile|help|info|sheettitle|sheettext|notification/;

/** A table of styles as the work look has it: all of it or what lies over the page only, and without some keys. */
export function workStyleSheet<Key extends string>(
  table: Table<Key>,
  enabled: boolean,
  overlaysOnly = false,
  keep: readonly string[] = [],
): Table<Key> {
  if (!enabled) return table;
  const changed = (key: string) => !keep.includes(key) && (!overlaysOnly || overlay.test(key.toLowerCase()));
  const entries = Object.entries<Style>(table).map(([key, style]) => [
    key,
    changed(key) ? withFace(adapted(key, style)) : style,
  ]);
  return Object.fromEntries(entries) as Table<Key>;
}

function useAdapted<Key extends string>(table: Table<Key>, overlaysOnly: boolean, keep?: readonly string[]): Table<Key> {
  const enabled = useWorkVisual() !== undefined;
  return useMemo(() => workStyleSheet(table, enabled, overlaysOnly, keep), [table, enabled, overlaysOnly, keep]);
}

/** A table of styles for the place where it is used. */
export const useWorkStyles = <Key extends string>(table: Table<Key>, overlaysOnly = false): Table<Key> =>
  useAdapted(table, overlaysOnly);

const decor = [
  'fixedDecorLayer', 'backgroundImage', 'globalFallbackBackground', 'backgroundOverlay',
  'brandHeader', 'logoImage', 'carImage', 'copyBlock', 'title', 'titleScript', 'subtitle', 'quotation', 'quotationImage',
];

/** The same for a sign-in, which keeps its decor. */
export const useWorkAuthStyles = <Key extends string>(table: Table<Key>): Table<Key> => useAdapted(table, false, decor);

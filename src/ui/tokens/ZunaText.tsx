import { type ComponentProps, createContext, use } from 'react';
import { StyleSheet, Text, TextInput, type TextProps } from 'react-native';
import { zunaColors } from './colors';
import { zunaFont } from './font';

type Weight = string | number | undefined;

/** The weight of the text around: a text inside a text keeps it unless it has one of its own. */
const InheritedWeight = createContext<Weight>(undefined);

const faces = StyleSheet.create({
  NotoSansRegular: { fontFamily: 'NotoSansRegular', fontWeight: 'normal' },
  NotoSansMedium: { fontFamily: 'NotoSansMedium', fontWeight: 'normal' },
  NotoSansSemiBold: { fontFamily: 'NotoSansSemiBold', fontWeight: 'normal' },
  NotoSansBold: { fontFamily: 'NotoSansBold', fontWeight: 'normal' },
});
const { ink } = StyleSheet.create({ ink: { color: zunaColors.text } });

/** What a phone marks in a field: the text has to stay readable on it. */
const marking = {
  cursorColor: zunaColors.text,
  selectionHandleColor: zunaColors.text,
  selectionColor: zunaColors.accent,
} as const;

/** A browser reads an alert out by itself, a phone only when it is told to. */
const announced = (role: TextProps['role']) => role === 'alert' && ({ accessibilityLiveRegion: 'assertive' } as const);

/** The page's own title is the first heading; all others stand below it. */
const ranked = (role: TextProps['role']) => role === 'heading' && ({ 'aria-level': 2 } as const);

/** Every text of the app. */
export function ZunaText({ style, ...text }: ComponentProps<typeof Text>) {
  const inherited = use(InheritedWeight);
  const weight = StyleSheet.flatten(style)?.fontWeight ?? inherited;
  return (
    <InheritedWeight value={weight}>
      <Text {...announced(text.role)} {...ranked(text.role)} {...text} style={[ink, style, faces[zunaFont(weight)]]} />
    </InheritedWeight>
  );
}

/** Every text field of the app. */
export const ZunaTextInput = ({ style, ...input }: ComponentProps<typeof TextInput>) => (
  <TextInput {...marking} {...input} style={[style, faces[zunaFont(StyleSheet.flatten(style)?.fontWeight)]]} />
);

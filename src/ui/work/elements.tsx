/*
 * Wraps the platform's text, view, press and input elements so that each one asks `useWorkVisual`
 * whether a work look is in force, and hands its props through unchanged when none is. Under the
 * look, styles go through `adapted`, and text standing directly in an element is put through the
 * look's `label`. Containers also pass the result of `foreground` for their own style down a
 * context, where texts and icons below read it in place of their own colour. The nearest container
 * decides, because each one provides the context anew.
 */
import { Children, type ComponentProps, createContext, type ReactNode, use } from 'react';
import { Pressable, type PressableStateCallbackType, Text, TextInput, type TextStyle, TouchableOpacity, View } from 'react-native';
import { useWorkVisual, type WorkVisual } from '../look/work';
import { workColors as colors } from '../tokens/colors';
import { materialPaths } from '../tokens/materialIcons';
import { type MaterialIconProps, ZunaMaterialIcons } from '../tokens/ZunaMaterialIcons';
import { ZunaText, ZunaTextInput } from '../tokens/ZunaText';
import { adapted, foreground } from './adapt';
import { workTokens } from './styles';

/** The platform's own elements, which take on the work look where a screen stands in it. */

/** The colour of what is written and drawn on a dark ground. */
const ForegroundContext = createContext<string | undefined>(undefined);

/**
 * Numbers count as text too, so a bare 0 is labelled and shown; elements pass through untouched,
 * and their own text is left to them.
 */
const isText = (child: unknown): child is string | number => typeof child === 'string' || typeof child === 'number';
const bare = { color: colors.text, fontSize: workTokens.body, lineHeight: 21 };

type InsideProps = { of: TextStyle; visual: WorkVisual; children?: ReactNode };

/** What stands in an element of that style. */
const Inside = ({ of, visual, children }: InsideProps) => (
  <ForegroundContext value={foreground(of)}>
    {Children.map(children, child =>
      isText(child) ? <ZunaText style={bare}>{visual.look.words.label(child)}</ZunaText> : child,
    )}
  </ForegroundContext>
);

/**
 * The inherited colour comes last in the style list, so it beats a colour in `text.style`; when it
 * is undefined, the adapted style stands alone.
 */
export function WorkText(text: ComponentProps<typeof Text>) {
  const visual = useWorkVisual();
  const color = use(ForegroundContext);
  if (!visual) return <Text {...text} />;
  return (
    <ZunaText {...text} style={[adapted('inline', text.style), color !== undefined && { color }]}>
      {Children.map(text.children, child => (isText(child) ? visual.look.words.label(child) : child))}
    </ZunaText>
  );
}

export function WorkView(view: ComponentProps<typeof View>) {
  const visual = useWorkVisual();
  if (!visual) return <View {...view} />;
  const style = adapted('inline', view.style);
  return (
    <View {...view} style={style}>
      <Inside of={style} visual={visual}>
        {view.children}
      </Inside>
    </View>
  );
}

export function WorkPressable(press: ComponentProps<typeof Pressable>) {
  const visual = useWorkVisual();
  if (!visual) return <Pressable {...press} />;
  const { style, children } = press;
  // The style may depend on the press, so it is worked out afresh for each state. `Inside` gets it
  // too, to find the matching foreground. Children that are not a function are given the colour
  // for `pressed: false`, so it stays the same during a press.
  const styleIn = (state: PressableStateCallbackType) =>
    adapted('primaryButton', typeof style === 'function' ? style(state) : style);
  return (
    <Pressable {...press} style={styleIn}>
      {state => (
        <Inside of={styleIn(typeof children === 'function' ? state : { ...state, pressed: false })} visual={visual}>
          {typeof children === 'function' ? children(state) : children}
        </Inside>
      )}
    </Pressable>
  );
}

export function WorkTouchable(touch: ComponentProps<typeof TouchableOpacity>) {
  const visual = useWorkVisual();
  if (!visual) return <TouchableOpacity {...touch} />;
  const style = adapted('primaryButton', touch.style);
  return (
    <TouchableOpacity {...touch} style={style}>
      <Inside of={style} visual={visual}>
        {touch.children}
      </Inside>
    </TouchableOpacity>
  );
}

export function WorkTextInput(input: ComponentProps<typeof TextInput>) {
  if (!useWorkVisual()) return <TextInput {...input} />;
  // This goes after the adapted style, so the caller can change neither the text colour nor the
  // minimum height of 48.
  const own = { color: colors.text, minHeight: workTokens.touch };
  return <ZunaTextInput {...input} placeholderTextColor={colors.muted} style={[adapted('input', input.style), own]} />;
}

export function WorkMaterialIcons({ color, ...icon }: MaterialIconProps) {
  const visual = useWorkVisual();
  const onDark = use(ForegroundContext);
  // `#fff` and `#FFFFFF` both become the normal text colour, since white would vanish on a light
  // ground; `#ffff`, `white` or no colour at all stay as they are.
  const onLight = /^#(fff){1,2}$/i.test(color ?? '') ? colors.text : color;
  return <ZunaMaterialIcons {...icon} color={visual ? (onDark ?? onLight) : color} />;
}

/** The names that it knows. */
WorkMaterialIcons.glyphMap = materialPaths;

/*
 * Builds the account pages out of a scrolling frame, labelled fields, buttons and a choice between
 * two kinds of account. Nothing here keeps state: the caller passes the current values in and
 * learns of typing and presses through callbacks. Words come in as props too, except for the phone
 * hint, which takes its sentence from the account texts in the current language.
 */
import type { ComponentProps, ReactNode } from 'react';
import { ActivityIndicator, KeyboardAvoidingView, Pressable, ScrollView, type StyleProp, View, type ViewStyle } from 'react-native';
import { SafeAreaView } from '../../platform/safeArea';
import type { IdentityRole } from '../../session/account';
import { useBackKey } from '../../ui/hooks/useBackKey';
import { zunaColors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText, ZunaTextInput } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { a } from './authStyles';
import { buyerAuthText } from './texts';

type PageProps = {
  title: string;
  brandLabel?: string;
  /**
   * Left out, no arrow is drawn and the back key hook gets nothing to call.
   */
  back?: () => void;
  /**
   * Names the arrow for screen readers, as it has no visible text.
   */
  backLabel?: string;
  toolbar?: ReactNode;
  children: ReactNode;
};

/**
 * The brand row lies outside the scrolling part, so it stays in place while the content moves. The
 * page title is the level 1 heading although the brand comes before it. Taps are handled while the
 * keyboard is open, so a button in the content acts on the first press instead of merely closing
 * the keyboard.
 */
export function BuyerAuthPage({ title, brandLabel = 'ZUNA Tolvar', back, backLabel, toolbar, children }: PageProps) {
  useBackKey(back);
  return (
    <SafeAreaView style={a.page}>
      <KeyboardAvoidingView behavior="height" style={a.page}>
        <View style={a.brand}>
          <ZunaText role="heading" aria-level={2} style={a.brandText}>
            {brandLabel}
          </ZunaText>
          {toolbar}
        </View>
        <ScrollView role="main" keyboardShouldPersistTaps="handled" contentContainerStyle={a.content}>
          <View style={a.heading}>
            {back && (
              <Pressable role="button" aria-label={backLabel} onPress={back} style={a.back}>
                <ZunaIcon name="arrow-left" size={24} />
              </Pressable>
            )}
            <ZunaText role="heading" aria-level={1} style={a.title}>
              {title}
            </ZunaText>
          </View>
          {children}
        </ScrollView>
      </KeyboardAvoidingView>
    </SafeAreaView>
  );
}

type FieldProps = ComponentProps<typeof ZunaTextInput> & {
  label: string;
  prefix?: string;
  /** Whether the typed secret is shown; the caller masks the input itself. */
  show?: boolean;
  /**
   * The spoken name of the eye, whose state is announced as a switch.
   */
  showLabel?: string;
  /**
   * Its presence is what draws the eye; a field without it has no switch.
   */
  onShow?: () => void;
};

/**
 * The remaining props are spread after the label and placeholder colour, so the caller can replace
 * those, and the caller's style wins over the shared one. Showing or hiding changes just the icon
 * and the switch state here.
 */
export const BuyerAuthField = ({ label, prefix, show = false, showLabel, onShow, style, ...input }: FieldProps) => (
  <View style={a.field}>
    <ZunaText style={a.label}>{label}</ZunaText>
    <View style={a.inputRow}>
      {prefix && <ZunaText style={a.inputText}>{prefix}</ZunaText>}
      <ZunaTextInput aria-label={label} placeholderTextColor={zunaColors.muted} {...input} style={[a.input, style]} />
      {onShow && (
        <Pressable role="switch" aria-label={showLabel} aria-checked={show} onPress={onShow} style={a.eye}>
          <ZunaIcon name={show ? 'eye' : 'eye-off'} size={20} color={zunaColors.muted} />
        </Pressable>
      )}
    </View>
  </View>
);

/** Says what a phone number lacks without which nobody is found by it. */
export function PhoneHint({ phone }: { phone: string }) {
  const { language } = useLanguage();
  // An empty or blank field gets no hint, since nothing has been typed yet. Spaces in front do not
  // count: ' +992' passes, while '90 123 45 67' brings the hint.
  if (!phone.trim() || phone.trim().startsWith('+')) return null;
  return (
    <ZunaText accessibilityLiveRegion="polite" style={a.hint}>
      {buyerAuthText(language, 'phoneCode')}
    </ZunaText>
  );
}

type ButtonProps = {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  busy?: boolean;
  /**
   * Draws text without a filled background; a disabled link looks the same as an enabled one.
   */
  link?: boolean;
  style?: StyleProp<ViewStyle>;
};

/**
 * Being busy adds a spinner and tells screen readers, but does not block presses; that takes
 * disabled.
 */
export function BuyerAuthButton({ label, onPress, disabled = false, busy = false, link = false, style }: ButtonProps) {
  // The disabled background must follow the primary style to replace its accent colour.
  const look = link ? a.link : [a.primary, disabled && a.disabled];
  const faded = disabled && !link && { color: zunaColors.muted };
  return (
    <Pressable role="button" aria-label={label} aria-busy={busy} disabled={disabled} onPress={onPress} style={[look, style]}>
      {busy && <ActivityIndicator color={zunaColors.text} />}
      <ZunaText style={[link ? a.linkText : a.buttonText, faded]}>{label}</ZunaText>
    </Pressable>
  );
}

type ChoiceProps = {
  label: string;
  personal: string;
  work: string;
  /**
   * 'passenger' stands for the personal account and 'driver' for the work one.
   */
  value: IdentityRole;
  onChange: (role: IdentityRole) => void;
  disabled?: boolean;
};

/**
 * Both options come from one list of role and name, so the order there is the order on screen. The
 * component does not remember a press: the mark moves once the caller passes the new value back.
 * Pressing the role already chosen calls onChange again.
 */
export const BuyerAuthAccountChoice = ({ label, personal, work, value, onChange, disabled = false }: ChoiceProps) => (
  <View role="radiogroup" aria-label={label} style={a.field}>
    <ZunaText style={a.label}>{label}</ZunaText>
    <View style={a.chips}>
      {([['passenger', personal], ['driver', work]] as const).map(([role, name]) => (
        <Pressable
          key={role}
          role="radio"
          aria-label={name}
          aria-checked={value === role}
          disabled={disabled}
          onPress={() => onChange(role)}
          style={a.chipTouch}
        >
          <View style={[a.chip, value === role && a.chosen]}>
            <ZunaText style={[a.chipText, value === role && { color: zunaColors.surface }]}>{name}</ZunaText>
          </View>
        </Pressable>
      ))}
    </View>
  </View>
);

/*
 * Holds the controls of the checkout page: a row for a choice already made, a pill for one option
 * among several, and a box for consent. None of them keeps state; what is chosen or ticked comes
 * in as props, and a press only calls the page's handler. A control therefore changes its looks
 * only once the page passes the new value back.
 */
import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { Press } from '../../ui/controls/Press';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import type { IconName } from '../../ui/tokens/zunaIcons';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { cp } from './styles';

type ActionProps = PropsWithChildren<{
  icon: IconName;
  title: string;
  detail: string;
  /**
   * Read only when the row can be pressed.
   */
  actionLabel?: string;
  /** Without one the row only tells. */
  onPress?: (() => void) | undefined;
}>;

/** What was chosen for an order so far, and the way to choose it anew. */
export function CheckoutAction({ icon, title, detail, actionLabel, onPress, children }: ActionProps) {
  // Built once so that the pressable and the plain row look alike but for the chevron. Children
  // are placed after the row, outside the Press, so touching them doesn't set off the row's
  // action.
  const row = (
    <>
      <View style={cp.icon}>
        <ZunaIcon name={icon} size={24} />
      </View>
      <View style={{ flex: 1 }}>
        <ZunaText style={cp.heading}>{title}</ZunaText>
        <ZunaText style={cp.muted}>{detail}</ZunaText>
      </View>
      {onPress && <ZunaIcon name="chevron-right" size={20} color={colors.muted} />}
    </>
  );
  return (
    <>
      {onPress ? (
        <Press label={actionLabel} onPress={onPress} style={cp.action}>
          {row}
        </Press>
      ) : (
        <View style={cp.action}>{row}</View>
      )}
      {children}
    </>
  );
}

type PillProps = {
  label: string;
  selected: boolean;
  disabled?: boolean;
  /** All in a row share its width. */
  even?: boolean;
  onPress: () => void;
};

/**
 * The selected pill swaps its colours, dark fill with light text. In an even row the side padding
 * goes to 0, since the width comes from flex and the label is centred. The hitSlop takes touches
 * up to 5 beyond each edge.
 */
export const CheckoutPill = ({ label, selected, disabled = false, even = false, onPress }: PillProps) => (
  <Press
    aria-selected={selected}
    disabled={disabled}
    hitSlop={5}
    onPress={onPress}
    style={[cp.pill, even && { flex: 1, alignItems: 'center', paddingHorizontal: 0 }, selected && { backgroundColor: colors.text, borderColor: colors.text }]}
    whenDisabled={{ opacity: 0.4 }}
  >
    <ZunaText style={[cp.pillText, selected && { color: colors.surface }]}>{label}</ZunaText>
  </Press>
);

/**
 * onChange receives the value wanted next, the opposite of given, and not an event.
 */
type ConsentProps = { text: string; given: boolean; disabled?: boolean; onChange: (given: boolean) => void };

/** A box to tick under exactly what is agreed to. */
export const ConsentBox = ({ text, given, disabled = false, onChange }: ConsentProps) => (
  <Press role="checkbox" label={text} aria-checked={given} disabled={disabled} onPress={() => onChange(!given)} style={cp.consent}>
    <View style={[cp.checkbox, given && { backgroundColor: colors.accent, borderColor: colors.accent }]}>
      {given && <ZunaIcon name="check" size={18} />}
    </View>
    <ZunaText style={[cp.body, { flex: 1 }]}>{text}</ZunaText>
  </Press>
);

/*
 * Lets a buyer type a quantity or change it by steps. The text is owned by the parent: typing goes
 * out through onType and must come back as `text`, while a step, leaving the field or submitting
 * goes through onCommit. Submitting can be followed by leaving, so onCommit has to bear the same
 * text twice. Typed text isn't checked here; only the step buttons ask whether a quantity can be
 * ordered.
 */
import { StyleSheet, View } from 'react-native';
import { Press } from '../../ui/controls/Press';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaText, ZunaTextInput } from '../../ui/tokens/ZunaText';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { quantityNumber, quantityUnit } from '../../ui/words/units';
import { type PricedItem, stepCartQuantity } from '../facts';
import { cartCopy } from '../words';
import { bs } from './styles';

/**
 * `to` is the quantity after the step, worked out before any press; undefined means there is none,
 * which disables the button. With minimum and step 0.5, a text of 1 offers 0.5 and 1.5, and at 0.5
 * the minus is disabled. A typed 0.7 is off that grid, so both are.
 */
type StepProps = { sign: string; label: string; to: string | undefined; onStep: (text: string) => void };

const Step = ({ sign, label, to, onStep }: StepProps) => (
  <Press label={label} disabled={to === undefined} onPress={() => to !== undefined && onStep(to)} style={[bs.iconButton, styles.step]}>
    <ZunaText style={styles.sign}>{sign}</ZunaText>
  </Press>
);

type Props = {
  /** What decides which quantities there are. */
  item: PricedItem;
  unit: string | null | undefined;
  /** With a point before its decimals, whatever was typed there. */
  text: string;
  language: string;
  /**
   * Called on each change with the first comma turned into a point, even while the text is
   * unfinished or empty.
   */
  onType: (text: string) => void;
  /** It stands as typed, or a step further. */
  onCommit: (text: string) => void;
};

/** How much of some goods: typed, or step by step. */
export const QuantityField = ({ item, unit, text, language, onType, onCommit }: Props) => (
  <View style={styles.quantity}>
    <Step sign="−" label={cartCopy(language, 'less')} to={stepCartQuantity(item, text, -1)} onStep={onCommit} />
    <ZunaTextInput
      aria-label={shoppingCopy(language, 'quantity')}
      inputMode="decimal"
      selectTextOnFocus
      value={quantityNumber(text, language)}
      onChangeText={typed => onType(typed.replace(',', '.'))}
      onBlur={() => onCommit(text)}
      onSubmitEditing={() => onCommit(text)}
      style={styles.input}
    />
    <ZunaText style={bs.muted}>{quantityUnit(text, unit, language)}</ZunaText>
    <Step sign="+" label={cartCopy(language, 'more')} to={stepCartQuantity(item, text, 1)} onStep={onCommit} />
  </View>
);

const styles = StyleSheet.create({
  quantity: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 4 },
  step: { borderRadius: 12, backgroundColor: colors.pale },
  sign: { fontSize: 22, lineHeight: 28 },
  input: { flexShrink: 1, minWidth: 48, minHeight: 44, paddingHorizontal: 6, borderRadius: 10, fontSize: 17, textAlign: 'center', backgroundColor: colors.surface, borderWidth: 1, borderColor: colors.border },
});

/*
 * Lets one value be chosen from a list that unfolds in place, below the field. One number carries
 * the state: how many options may be shown, with 0 for a folded list. Chosen is the closed field
 * and keeps no state, so it also serves fields that open a list of their own. The chosen value
 * stays with the caller, who has to pass the new one back after onChange.
 */
import { use, useId } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { identity as identityOf } from '../../base/ids';
import { useKeyed } from '../hooks/useKeyed';
import { BuyerShoppingContext } from '../look/preview';
import { s } from '../tokens/styles';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { ZunaText } from '../tokens/ZunaText';
import { useLanguage } from '../words/language';
import { Chevron } from './Chevron';
import { Press } from './Press';

export type SelectProps<Value> = {
  /** What is being chosen: only spoken. */
  title: string;
  value: Value | null | undefined;
  /**
   * Found by ===, so an object as a value has to be the very object that stands in the options.
   */
  options: readonly { value: Value; label: string }[];
  onChange: (value: Value) => void;
  placeholder?: string;
  /** The scope of the choice: a list left open doesn't outlive it. */
  identity?: unknown;
  /**
   * When false, nothing can be pressed, but a list that is already open stays in sight.
   */
  enabled?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

export type ChosenProps = {
  /** What is being chosen: only spoken. */
  title: string;
  chosen: string;
  /** Whether the list is there, and its `id`. */
  open?: boolean;
  /**
   * Tells assistive technology which element the field opens.
   */
  list?: string;
  disabled?: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

/**
 * Outside a shopping context this is false, which a style array passes over.
 */
const useLookInShop = () => use(BuyerShoppingContext) !== undefined && styles.preview;

/** Shows what is chosen; a press leads to what else there is. */
export function Chosen({ title, chosen, open = false, list, disabled = false, onPress, style, textStyle }: ChosenProps) {
  const preview = useLookInShop();
  return (
    <Press
      role="combobox"
      label={`${title}: ${chosen}`}
      aria-expanded={open}
      controls={list}
      disabled={disabled}
      onPress={onPress}
      style={[s.button, s.secondary, styles.row, preview, style]}
    >
      <ZunaText style={[s.buttonText, styles.chosen, textStyle]}>{chosen}</ZunaText>
      <Chevron open={open} size={18} />
    </Press>
  );
}

/** How many options stand in the list at first, and how many more the last row brings. */
const portion = 30;

/** The chosen value; a press unfolds the others below it. */
export function CompactSelect<Value>({
  title,
  value,
  options,
  onChange,
  placeholder = '',
  identity,
  enabled = true,
  style,
  textStyle,
}: SelectProps<Value>) {
  const { t } = useLanguage();
  const preview = useLookInShop();
  const list = useId();
  // Starts again at 0 when the scope or the value changes, so a list opened for one offer isn't
  // still open for the next. New options alone leave it as it is.
  const [shown, show] = useKeyed(identityOf(identity, value), 0);
  // A value that isn't among the options shows the placeholder, and so does an option with an
  // empty label.
  const chosen = options.find(option => option.value === value)?.label || placeholder;
  // The number grows by 30 without regard to the length: for 61 options it goes 30, 60, 90, and
  // slice stops at 61. The last row leaves once the number reaches the length, so exactly 30
  // options never show it.
  return (
    <View>
      <Chosen
        title={title}
        chosen={chosen}
        open={shown > 0}
        list={list}
        disabled={!enabled}
        onPress={() => show(shown ? 0 : portion)}
        style={style}
        textStyle={textStyle}
      />
      <View id={list}>
        {options.slice(0, shown).map((option, index) => (
          <Press
            key={index}
            label={option.label}
            aria-selected={option.value === value}
            disabled={!enabled}
            onPress={() => {
              // Needed for a press on the value already chosen: the key doesn't change then, and
              // the list would stay open.
              show(0);
              onChange(option.value);
            }}
            style={[s.button, s.secondary, styles.row, preview, option.value === value && s.chosen]}
          >
            <ZunaText style={[s.buttonText, styles.option]}>{option.label}</ZunaText>
            {option.value === value && <ZunaIcon name="check" size={20} />}
          </Press>
        ))}
      </View>
      {shown > 0 && shown < options.length && (
        <Press label={t('tolvar.loadMore')} disabled={!enabled} onPress={() => show(shown + portion)} style={styles.more}>
          <ZunaText style={s.buttonText}>{t('tolvar.loadMore')}</ZunaText>
        </Press>
      )}
    </View>
  );
}

/**
 * The caller's style comes after row and preview in Chosen, so it can override both. The options
 * below don't get it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 10, paddingHorizontal: 14 },
  preview: { minHeight: 44, paddingVertical: 6, borderRadius: 12 },
  chosen: { flexShrink: 1 },
  option: { flex: 1 },
  more: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});

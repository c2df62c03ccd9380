/*
 * Folds a list of option buttons into one line that names the current choice. The open state is
 * kept per scope, made of `identity` and that of the business look, and each option's own press is
 * wrapped so that it also closes the list. Without a business look the children are returned as
 * they came.
 */
import { Children, cloneElement, isValidElement, type ReactElement, type ReactNode, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import { identity as identityOf } from '../../base/ids';
import type { ButtonProps } from '../controls/Button';
import { Chevron } from '../controls/Chevron';
import { Press } from '../controls/Press';
import { useKeyed } from '../hooks/useKeyed';
import { usePress } from '../hooks/usePress';
import { b } from '../look/business';
import { useBusinessVisual } from '../look/visual';
import { colors } from '../tokens/colors';
import { ZunaText } from '../tokens/ZunaText';
import { businessCopy, businessLabel, businessName } from '../words/labels';

type Props = {
  title: string;
  /** The options: kit buttons that say whether they are `chosen`. */
  children: ReactNode;
  /** For whom or what is being chosen. */
  identity: unknown;
  /** What is chosen, where the options don't tell. */
  summary?: string | null;
  /** Starts closed although nothing is chosen yet. */
  collapseUnselected?: boolean;
};

const isOption = (child: unknown): child is ReactElement<ButtonProps> => isValidElement(child);

/** Shows what is chosen; a press opens the options, and a choice closes them. */
export function BusinessChoices({ title, children, identity, summary, collapseUnselected = false }: Props) {
  const visual = useBusinessVisual();
  const list = useId();
  // `toArray` flattens nested lists, drops null and booleans and gives each element a key; the
  // filter then drops bare text.
  const options = Children.toArray(children).filter(isOption);
  const scope = identityOf(identity, visual?.identity);
  // `undefined` means that the person hasn't touched it yet, which the default for `open` relies
  // on.
  const [toggled, toggle] = useKeyed<boolean | undefined>(scope, undefined);
  const press = usePress(identityOf(scope, ...options.map(({ key, props }) => [key, props.disabled])));
  // Stands after the hooks, which have to run in the same order at every render.
  if (!visual) return children;

  const { language } = visual;
  const name = businessLabel(title, language);
  if (!options.length) return <ZunaText style={b.notice}>{`${name} · ${businessCopy(language, 'UNKNOWN')}`}</ZunaText>;

  // With `||` an empty summary counts as none, and the chosen option's title is taken.
  const current = summary || options.find(option => option.props.chosen)?.props.title;
  const shown = current ? businessName(current, language) : businessCopy(language, 'choose');
  // Untouched, it is open only if nothing is chosen and `collapseUnselected` is off. Once toggled,
  // the person's word counts: after `toggle(true)` it is open even with a choice made.
  const open = toggled ?? !(current || collapseUnselected);
  return (
    <View style={styles.group}>
      <Press
        role="combobox"
        label={`${name}: ${shown}`}
        aria-expanded={open}
        controls={list}
        onPress={() => toggle(!open)}
        style={b.choice}
      >
        <View style={styles.texts}>
          {title !== current && <ZunaText style={b.label}>{name}</ZunaText>}
          <ZunaText style={b.choiceText}>{shown}</ZunaText>
        </View>
        <Chevron open={open} color={colors.muted} />
      </Press>
      <View id={list}>
        {(open ? options : []).map(option => {
          const { onPress } = option.props;
          // An option without a press of its own stays as it is and closes nothing.
          if (!onPress) return option;
          // The option acts first, then the list closes; if `onPress` throws, it stays open.
          const choose = press(() => {
            onPress();
            toggle(false);
          });
          return cloneElement(option, { onPress: choose });
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ group: { marginVertical: 4 }, texts: { flex: 1 } });

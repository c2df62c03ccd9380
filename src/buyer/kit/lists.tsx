/*
 * Draws a search box and the message that accompanies a list. ListState reduces a list's value,
 * loading, failure and stale to at most one message, and ShoppingState draws it. The kit's index
 * takes the exports of these names from home.tsx, where the same logic stands, so a change to the
 * rules has to be made in both places to keep them alike.
 */
import { View } from 'react-native';
import { textIn, type Texts } from '../../base/texts';
import { isConnectionFailure } from '../../runtime/failure';
import { Button } from '../../ui/controls/Button';
import { SearchBox, type SearchProps } from '../../ui/controls/SearchBox';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { accessLost, recoveryMessage } from '../../ui/words/recovery';
import { bs } from './styles';

type InLanguage = { language: string };

type ShoppingSearchProps = InLanguage & Pick<SearchProps, 'value' | 'onChange' | 'onSearch' | 'disabled'> & { label?: string };

export const ShoppingSearch = ({ language, label, ...search }: ShoppingSearchProps) => (
  <SearchBox {...search} label={label || shoppingCopy(language, 'search')} loupeLabel={shoppingCopy(language, 'find')} />
);

/**
 * Used as the key for the heading as well as for the grey background, which only 'stale' gets.
 */
type StateProps = InLanguage & { state: 'loading' | 'empty' | 'stale' | 'error'; why?: string | undefined; retry?: (() => void) | undefined };

/** In place of a list: why there is nothing, or how old it is. */
const ShoppingState = ({ language, state, why, retry }: StateProps) => (
  <View aria-live="polite" style={[bs.state, state === 'stale' && { backgroundColor: colors.soft }]}>
    <ZunaText style={[bs.heading, { textAlign: 'center' }]}>{shoppingCopy(language, state)}</ZunaText>
    {why && <ZunaText style={[bs.body, { textAlign: 'center' }]}>{why}</ZunaText>}
    {retry && <Button secondary title={shoppingCopy(language, 'retry')} onPress={retry} />}
  </View>
);

const offline: Texts = [
  'No connection. This comes by itself as soon as there is one.',
  'Нет связи. Данные появятся сами, как только она вернётся.',
  'Алоқа нест. Баробари барқарор шуданаш маълумот худаш пайдо мешавад.',
  'Sin conexión. Los datos aparecerán solos en cuanto vuelva.',
  'Aloqa yo‘q. U tiklanishi bilan ma’lumot o‘zi chiqadi.',
];

/**
 * An undefined result is normal: it means the failure is neither a lost connection nor lost
 * access, and only the heading is shown.
 */
function reasonOf(failure: unknown, language: string): string | undefined {
  if (isConnectionFailure(failure)) return textIn(offline, language);
  return accessLost(failure) ? recoveryMessage('privacy', language) : undefined;
}

/** A list as its reading leaves it. */
type Listed = {
  /**
   * What tells a list that couldn't be read from one that is empty: undefined against an array of
   * length 0.
   */
  readonly value: readonly unknown[] | undefined;
  readonly loading: boolean;
  readonly failure: unknown;
  readonly stale?: boolean;
  reload(): void;
};

type ListStateProps = InLanguage & { list: Listed; /** Nothing is in it, nor on the pages after this one. */ isEmpty?: boolean };

/** What a list says beside its rows: that they are on their way, how old they are, or why there are none. */
export function ListState({ language, list, isEmpty = list.value?.length === 0 }: ListStateProps) {
  // The default for stale reads failure, so failure has to come before it in this pattern.
  const { value, loading, failure, stale = failure !== undefined, reload } = list;
  // The order of these four checks is the rule: loading, then no rows, then old rows, then
  // emptiness. Three rows with a failure give 'stale'; the same rows while loading give 'loading'.
  if (loading) return <ShoppingState language={language} state="loading" />;
  if (!value) return failure === undefined ? null : <ShoppingState language={language} state="error" why={reasonOf(failure, language)} retry={reload} />;
  if (stale) return <ShoppingState language={language} state="stale" retry={reload} />;
  // A fresh list with rows ends here with false, which React draws as nothing.
  return isEmpty && <ShoppingState language={language} state="empty" why={shoppingCopy(language, 'emptyBody')} />;
}

/*
 * Supplies the parts of a buyer's home page, among them search, shortcuts to kinds of places, the
 * hero and a reminder of the basket, and also the messages that stand in for a list. ListState
 * looks at how the reading of a list went, picks at most one state and leaves the drawing to
 * ShoppingState. basketOriginLabel turns a basket into the line of text that says where its goods
 * are from. Nothing here loads data or keeps state; records and handlers come from the page.
 */
import { View } from 'react-native';
import { textIn, type Texts } from '../../base/texts';
import { isConnectionFailure } from '../../runtime/failure';
import type { Basket } from '../../runtime/records/baskets';
import { Button } from '../../ui/controls/Button';
import { Press } from '../../ui/controls/Press';
import { SearchBox, type SearchProps } from '../../ui/controls/SearchBox';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import type { IconName } from '../../ui/tokens/zunaIcons';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { accessLost, recoveryMessage } from '../../ui/words/recovery';
import { compactBuyerLabel } from '../../ui/words/shoppingLabel';
import { uxText } from '../../ui/words/uxText';
import { buyerHomeText, mallLabel, placeRefineText, placeText } from '../words';
import { bs } from './styles';

type InLanguage = { language: string };

/**
 * An empty label counts as none, and the general search wording is used.
 */
type ShoppingSearchProps = InLanguage & Pick<SearchProps, 'value' | 'onChange' | 'onSearch' | 'disabled'> & { label?: string };

export const ShoppingSearch = ({ language, label, ...search }: ShoppingSearchProps) => (
  <SearchBox {...search} label={label || shoppingCopy(language, 'search')} loupeLabel={shoppingCopy(language, 'find')} />
);

/**
 * The first entry is what onPlaces receives and also the React key, so it has to be unique. Labels
 * are functions because the language is known only when the shortcuts are drawn.
 */
const kinds: readonly (readonly [kind: string, icon: IconName, label: (language: string) => string])[] = [
  ['MARKET', 'store', language => placeText(language, 'markets')],
  ['STORE', 'shopping-bag', language => placeText(language, 'stores')],
  ['SUPERMARKET', 'shopping-basket', language => placeRefineText(language, 'supermarkets')],
  ['SHOPPING_CENTER', 'building2', mallLabel],
];

type ShortcutsProps = InLanguage & {
  onPlaces: (kind: string) => void;
  onCatalogue?: () => void;
  disabled?: boolean;
  /** The catalogue is offered elsewhere on the page. */
  catalogueInHeading?: boolean;
};

/** The kinds of places where one buys. */
export const ShoppingShortcuts = ({ language, onPlaces, onCatalogue, disabled = false, catalogueInHeading = false }: ShortcutsProps) => (
  <>
    <View style={bs.shortcuts}>
      {kinds.map(([kind, icon, label]) => (
        <Press
          key={kind}
          label={label(language)}
          disabled={disabled}
          onPress={() => onPlaces(kind)}
          style={bs.shortcut}
          whenDisabled={{ opacity: 0.4 }}
        >
          <ZunaIcon name={icon} size={24} />
          <ZunaText numberOfLines={2} style={bs.body}>
            {label(language)}
          </ZunaText>
        </Press>
      ))}
    </View>
    {!catalogueInHeading && <Button compact secondary title={placeText(language, 'catalogue')} disabled={disabled} onPress={() => onCatalogue?.()} />}
  </>
);

/**
 * The state's name is also the key of its heading in shoppingCopy, so a new state needs words
 * there too. The reason and the retry button appear independently, each only if given.
 */
type StateProps = InLanguage & { state: 'loading' | 'empty' | 'stale' | 'error'; why?: string | undefined; retry?: (() => void) | undefined };

/** In place of a list: why there is nothing, or how old it is. */
export const ShoppingState = ({ language, state, why, retry }: StateProps) => (
  <View aria-live="polite" style={[bs.state, state === 'stale' && { backgroundColor: colors.soft }]}>
    <ZunaText style={[bs.heading, { textAlign: 'center' }]}>{shoppingCopy(language, state)}</ZunaText>
    {why && <ZunaText style={[bs.body, { textAlign: 'center' }]}>{why}</ZunaText>}
    {retry && <Button secondary title={shoppingCopy(language, 'retry')} onPress={retry} />}
  </View>
);

/**
 * The languages stand in the same order as in the kit's other Texts; a translation put in another
 * position would be shown to the wrong readers.
 */
const offline: Texts = [
  'No connection. This comes by itself as soon as there is one.',
  'Нет связи. Данные появятся сами, как только она вернётся.',
  'Алоқа нест. Баробари барқарор шуданаш маълумот худаш пайдо мешавад.',
  'Sin conexión. Los datos aparecerán solos en cuanto vuelva.',
  'Aloqa yo‘q. U tiklanishi bilan ma’lumot o‘zi chiqadi.',
];

/**
 * Puts a failure into words a buyer can use. A lost connection is looked for first, then lost
 * access; for anything else there is no reason, and the error heading stands alone above the retry
 * button.
 */
function reasonOf(failure: unknown, language: string): string | undefined {
  if (isConnectionFailure(failure)) return textIn(offline, language);
  return accessLost(failure) ? recoveryMessage('privacy', language) : undefined;
}

/** A list as its reading leaves it. */
type Listed = {
  /**
   * Undefined means there is nothing to show from a reading, whereas an empty array is a list that
   * was read and holds nothing. ListState treats the two differently.
   */
  readonly value: readonly unknown[] | undefined;
  readonly loading: boolean;
  readonly failure: unknown;
  readonly stale?: boolean;
  reload(): void;
};

/**
 * Left out, it is worked out from the rows at hand. A list read page by page should pass false
 * while later pages may still hold something, or an empty first page would be announced as an
 * empty list.
 */
type ListStateProps = InLanguage & { list: Listed; /** Nothing is in it, nor on the pages after this one. */ isEmpty?: boolean };

/** What a list says beside its rows: that they are on their way, how old they are, or why there are none. */
export function ListState({ language, list, isEmpty = list.value?.length === 0 }: ListStateProps) {
  // Unless the list says otherwise, rows that are there along with a failure count as stale. The
  // default steps in only for undefined, so an explicit stale: false keeps the message away even
  // when failure is set.
  const { value, loading, failure, stale = failure !== undefined, reload } = list;
  // Comes first, so a reload shows the loading message even if older rows or an earlier failure
  // are still there.
  if (loading) return <ShoppingState language={language} state="loading" />;
  // With neither rows nor a failure nothing is drawn, as there is nothing to report yet.
  if (!value) return failure === undefined ? null : <ShoppingState language={language} state="error" why={reasonOf(failure, language)} retry={reload} />;
  // Asked before emptiness: an old list of no rows is called stale, with a way to reload it, and
  // not empty.
  if (stale) return <ShoppingState language={language} state="stale" retry={reload} />;
  return isEmpty && <ShoppingState language={language} state="empty" why={shoppingCopy(language, 'emptyBody')} />;
}

/** Where a place has no photo. */
export const PlacePlaceholder = ({ language }: InLanguage) => (
  <View accessible role="img" aria-label={shoppingCopy(language, 'photo')} style={bs.placePhoto}>
    <ZunaIcon name="image-off" size={28} color={colors.muted} />
    <ZunaText style={[bs.small, { textAlign: 'center' }]}>{shoppingCopy(language, 'photo')}</ZunaText>
  </View>
);

type HeroProps = InLanguage & { onBrowse: () => void; disabled?: boolean };

/**
 * The words take three fifths of the width and the picture two.
 */
export const HomeHero = ({ language, onBrowse, disabled = false }: HeroProps) => (
  <View style={bs.hero}>
    <View style={{ flex: 3, padding: 16, gap: 6 }}>
      <ZunaText role="heading" style={bs.heroTitle}>
        {shoppingCopy(language, 'hero')}
      </ZunaText>
      <ZunaText style={bs.heroText}>{shoppingCopy(language, 'heroBody')}</ZunaText>
      <Button compact title={shoppingCopy(language, 'browse')} disabled={disabled} onPress={onBrowse} />
    </View>
    <View style={{ flex: 2 }}>
      <PlacePlaceholder language={language} />
    </View>
  </View>
);

/** Where the goods of a basket are from. */
export function basketOriginLabel(basket: Pick<Basket, 'data' | 'validation'> | undefined, language: string): string {
  // The venue names found by validation are a fallback; a basket without validation gives an empty
  // list.
  const venues = basket?.validation?.venue_groups?.map(({ venue }) => venue?.name) ?? [];
  // Each line gives its best name: the venue's in the buyer's language, then its plain name, then
  // the market, then the country code. An empty string falls through to the next just as a missing
  // one does.
  const lines = basket?.data.lines?.map(({ snapshot: { venue, market_name, country_code } }) => venue?.names?.[language] || venue?.name || market_name || country_code) ?? [];
  // One named line is enough for the lines to win, and the validation names are then not mixed in.
  // Lines without a name are dropped.
  const names = (lines.some(Boolean) ? lines : venues).flatMap(name => (name ? compactBuyerLabel(name, language, 'market') : []));
  // The Set keeps the first of equal names in the order they came: three lines from A, A and B
  // give the origin word, then A · B. Duplicates are judged after shortening, so two long names
  // with the same short form appear once. A missing basket gives the origin word alone.
  return [...new Set([uxText(language, 'origin'), ...names])].join(' · ');
}

/**
 * The count is shown as it comes, 0 included, so the page decides whether there is a basket worth
 * a reminder.
 */
type NoticeProps = InLanguage & { count: number; origin: string };

/** Reminds a buyer at their home of what they have begun. */
export const BuyerHomeBasketNotice = ({ language, count, origin }: NoticeProps) => (
  <View style={[bs.row, { padding: 14, gap: 12, borderRadius: 14, backgroundColor: colors.soft }]}>
    <ZunaIcon name="shopping-basket" size={24} />
    <View style={{ flex: 1 }}>
      <ZunaText style={{ fontSize: 15, lineHeight: 21, fontWeight: '600' }}>{buyerHomeText(language, 'cartSaved')}</ZunaText>
      <ZunaText style={bs.muted}>
        {origin} · {count}
      </ZunaText>
    </View>
  </View>
);

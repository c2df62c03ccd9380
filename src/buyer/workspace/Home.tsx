/*
 * Draws the buyer's home, or the choice of a city in its place while `view.choosing` is set. The
 * ways on from here, which are the search, the shortcuts, the hero and the button at the foot, end
 * in `openPlaces` and differ only in what they ask for: a query, a kind or nothing. They are
 * disabled until the view has a city, and a notice asks for one where the places would be. The
 * basket comes from the desk and is only counted and named here.
 */
import { View } from 'react-native';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Press } from '../../ui/controls/Press';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useIsPlain } from '../../ui/look/useLook';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import type { IconName } from '../../ui/tokens/zunaIcons';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { BuyerPage, type BuyerTabProps } from '../desk';
import { basketOriginLabel, openBasket, shoppingBasketCount } from '../facts';
import { bs, ShoppingSearch } from '../kit';
import { CityChoice, HomePlaces, PlacePlaceholder } from '../places';
import { buyerHomeText, mallLabel, placeRefineText, placeText } from '../words';

/**
 * The first entry is both the React key and the filter that `openPlaces` gets, so it has to be
 * unique. Labels are functions because the language is known only when the shortcuts are drawn.
 */
const kinds: readonly (readonly [kind: string, icon: IconName, label: (language: string) => string])[] = [
  ['MARKET', 'store', language => placeText(language, 'markets')],
  ['STORE', 'shopping-bag', language => placeText(language, 'stores')],
  ['SUPERMARKET', 'shopping-basket', language => placeRefineText(language, 'supermarkets')],
  ['SHOPPING_CENTER', 'building2', mallLabel],
];

type ShortcutsProps = { language: string; disabled: boolean; onPlaces: (kind: string) => void };

/** The kinds of places where one buys. */
const ShoppingShortcuts = ({ language, disabled, onPlaces }: ShortcutsProps) => (
  <View style={bs.shortcuts}>
    {kinds.map(([kind, icon, label]) => (
      <Press key={kind} label={label(language)} disabled={disabled} onPress={() => onPlaces(kind)} style={bs.shortcut} whenDisabled={{ opacity: 0.4 }}>
        <ZunaIcon name={icon} size={24} />
        <ZunaText numberOfLines={2} style={bs.body}>
          {label(language)}
        </ZunaText>
      </Press>
    ))}
  </View>
);

type HeroProps = { language: string; disabled: boolean; onBrowse: () => void };

const HomeHero = ({ language, disabled, onBrowse }: HeroProps) => (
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

/**
 * `origin` comes as finished text, and `count` is at least 1, since the home leaves the notice out
 * otherwise.
 */
type NoticeProps = { language: string; count: number; origin: string };

/** Reminds a buyer at their home of what they have begun. */
const BuyerHomeBasketNotice = ({ language, count, origin }: NoticeProps) => (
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

/** Where a buyer begins: the places of their city, and what they have begun to buy. */
function ShoppingHome({ desk }: BuyerTabProps) {
  const { present, view, openPlaces, openProfile } = desk;
  const { language } = present;
  const isPlain = useIsPlain();
  const [typed, type] = useKeyed(present.key, '');
  const basket = openBasket(desk.basket.value);
  // Without a count the 0 keeps the notice away. The comparison below gives a boolean: a bare
  // `count &&` would leave a 0 among the children, which React Native doesn't accept outside a
  // text.
  const count = shoppingBasketCount(basket) ?? 0;
  // The handlers are wrapped in functions of their own, so that whatever a press passes along
  // isn't taken for the argument of `openProfile` or `openPlaces`. The search is trimmed on
  // sending and not while typing: ` milk ` stays in the field and `milk` is looked for.
  return (
    <BuyerPage
      desk={desk}
      header={{ locationPress: () => desk.look({ choosing: 'other' }), profile: openProfile && (() => openProfile()) }}
      action={{ title: buyerHomeText(language, 'goOn'), disabled: !view.city, onPress: () => openPlaces() }}
    >
      {desk.host.buyerStartupOffer}
      {isPlain && <HomeHero language={language} disabled={!view.city} onBrowse={() => openPlaces()} />}
      <ShoppingSearch
        language={language}
        label={placeText(language, 'search')}
        value={typed}
        disabled={!view.city}
        onChange={type}
        onSearch={() => openPlaces({ query: typed.trim() })}
      />
      <ShoppingShortcuts language={language} disabled={!view.city} onPlaces={kind => openPlaces({ kind })} />
      {view.city ? <HomePlaces desk={desk} /> : <Notice text={shoppingCopy(language, 'selectCity')} />}
      {count > 0 && <BuyerHomeBasketNotice language={language} count={count} origin={basketOriginLabel(basket, language)} />}
    </BuyerPage>
  );
}

/**
 * Pressing the location in the header sets `choosing` to `'other'`, which brings up the choice.
 * These are two components, so the hooks of the home don't run meanwhile.
 */
export const Home = ({ desk }: BuyerTabProps) => (desk.view.choosing ? <CityChoice desk={desk} /> : <ShoppingHome desk={desk} />);

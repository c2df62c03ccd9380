/*
 * Draws the bar at the foot of a buyer's page: five tabs built from one ordered table and, while
 * the buyer is choosing goods, a strip above them that leads to the basket. The page hands in a
 * handler for each way out, and a single lookup from tab id to handler decides both what a tab
 * does and whether it is enabled. Nothing about the basket is read or worked out here; count,
 * total and origin come in as props, ready to show.
 */
import { StyleSheet, View } from 'react-native';
import { textIn, type Texts } from '../../base/texts';
import { useTap } from '../../ui/controls/Foot';
import { Press } from '../../ui/controls/Press';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import type { IconName } from '../../ui/tokens/zunaIcons';
import { ZunaMaterialIcons } from '../../ui/tokens/ZunaMaterialIcons';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { type Tab, TabBar } from '../../ui/controls/TabBar';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { bs } from './styles';

type Item = 'home' | 'places' | 'basket' | 'orders' | 'profile';
/**
 * The last two are pages without a tab of their own; while either is open the places tab is lit
 * and the basket strip may show.
 */
export type ShoppingPlace = Item | 'catalogue' | 'product';

/**
 * The order here is the order on the screen. Each id also serves as the key for its label and its
 * handler, so a new tab needs an entry in all of them.
 */
const items: readonly (readonly [Item, IconName])[] = [
  ['home', 'house'],
  ['places', 'map-pin'],
  ['basket', 'shopping-basket'],
  ['orders', 'history'],
  ['profile', 'user-round'],
];

/** What is too long elsewhere for a fifth of a narrow phone. */
const short: Readonly<Partial<Record<Item, Texts>>> = {
  home: ['Home', 'Главная', 'Асосӣ', 'Inicio', 'Asosiy'],
  orders: ['Orders', 'Заказы', 'Фармоиш', 'Pedidos', 'Buyurtma'],
};

type ShoppingFooterProps = {
  language: string;
  active: ShoppingPlace;
  /** How many kinds of goods the basket holds, what they cost, and where they are from. */
  count?: number | undefined;
  total?: string | undefined;
  origin?: string | undefined;
  showBasketSummary?: boolean;
  disabled: boolean;
  onHome?: (() => void) | undefined;
  onPlaces?: (() => void) | undefined;
  onBasket?: (() => void) | undefined;
  onOrders?: (() => void) | undefined;
  onProfile?: (() => void) | undefined;
};

/** A buyer's five places, and above them the basket while they choose goods. */
export function ShoppingFooter({ language, active, count, total, origin, showBasketSummary = true, disabled, ...ways }: ShoppingFooterProps) {
  // A tab whose handler is left out stays in the bar but is disabled, so the five keep their
  // positions on every page.
  const go: Readonly<Record<Item, (() => void) | undefined>> = {
    home: ways.onHome,
    places: ways.onPlaces,
    basket: ways.onBasket,
    orders: ways.onOrders,
    profile: ways.onProfile,
  };
  const choosing = active === 'catalogue' || active === 'product';
  // With active 'product' this gives 'places'; with active 'orders' it stays 'orders'.
  const selected = choosing ? 'places' : active;
  const tabs = items.map(([id, icon]): Tab => {
    const color = id === selected ? colors.text : colors.muted;
    const label = short[id] ? textIn(short[id], language) : shoppingCopy(language, id);
    return { id, label, icon: <ZunaIcon name={icon} size={23} color={color} />, disabled: disabled || !go[id] };
  });
  // While early is true the strip refuses a press but isn't dimmed, because only the disabled prop
  // turns on the dim style.
  const { early, onPressIn } = useTap('basket');
  return (
    <View style={bs.footer}>
      {choosing && showBasketSummary && (
        <Press disabled={disabled || early} whenDisabled={disabled && styles.dim} onPressIn={onPressIn} onPress={() => ways.onBasket?.()} style={bs.basketBar}>
          <ZunaMaterialIcons name="shopping-cart" size={20} color={colors.surface} />
          <View style={styles.told}>
            <ZunaText numberOfLines={1} style={bs.basketText}>
              {origin || shoppingCopy(language, 'inBasket')}
            </ZunaText>
            {/* A long name leaves room for it. */}
            {count !== undefined && <ZunaText style={[bs.basketText, styles.whole]}> · {count}</ZunaText>}
          </View>
          {total && <ZunaText style={[bs.basketText, styles.whole]}>{total}</ZunaText>}
          <View style={bs.basketArrow}>
            <ZunaMaterialIcons name="arrow-forward" size={18} color={colors.text} />
          </View>
        </Press>
      )}
      <TabBar tabs={tabs} selected={selected} onSelect={id => go[id as Item]?.()} look={look} />
    </View>
  );
}

const styles = StyleSheet.create({
  dim: { opacity: 0.45 },
  told: { flex: 1, flexDirection: 'row' },
  whole: { flexShrink: 0 },
});
/**
 * Kept outside the component so that TabBar gets the same object on each render.
 */
const look = { bar: bs.nav, tab: bs.navItem, text: bs.navText };

/*
 * Draws the tab bar of the business screens from one of two tables: with onRoute the places of the
 * app, without it the sections of a single page. Each row of the chosen table becomes a tab
 * labelled in the current language, and a press is passed on to onRoute or onSelect. The selection
 * belongs to the caller; nothing is remembered here.
 */
import { textIn, type Texts } from '../../base/texts';
import { type Tab, TabBar } from '../controls/TabBar';
import { b } from '../look/business';
import { useBusinessVisual } from '../look/visual';
import { ZunaIcon } from '../tokens/ZunaIcon';
import type { IconName } from '../tokens/zunaIcons';
import { businessCopy, businessNavLabel } from '../words/labels';

type Route = { id: string; icon: IconName; texts: Texts; /** It leads to another screen. */ opens?: true };

/** The app's five places. */
const routes: readonly Route[] = [
  { id: 'home', icon: 'house', texts: ['Today', 'Сегодня', 'Имрӯз', 'Hoy', 'Bugun'] },
  { id: 'inbox', icon: 'package', texts: ['Orders', 'Заказы', 'Фармоишҳо', 'Pedidos', 'Buyurtmalar'] },
  { id: 'scan', icon: 'scan-line', texts: ['Scanner', 'Сканер', 'Сканер', 'Escáner', 'Skaner'], opens: true },
  { id: 'products', icon: 'tag', texts: ['Products', 'Товары', 'Молҳо', 'Productos', 'Mahsulotlar'], opens: true },
  { id: 'seller', icon: 'store', texts: ['Business', 'Бизнес', 'Бизнес', 'Negocio', 'Biznes'], opens: true },
];

/** The tabs of a home whose sections all stand on one page. */
const sections: readonly { id: string; icon: IconName; key: string }[] = [
  { id: 'home', icon: 'store', key: 'work' },
  { id: 'inbox', icon: 'receipt-text', key: 'orders' },
  { id: 'tools', icon: 'layout-grid', key: 'tools' },
  { id: 'profile', icon: 'user-round', key: 'profile' },
];

/**
 * With onRoute these ids have no tab of their own, so the seller tab lights up for them.
 */
const partsOfBusiness = ['tools', 'profile', 'businesses'];

type Props = {
  selected: string;
  onSelect: (tab: string) => void;
  /** Opens another screen; with it, the bar shows the app's five places. */
  onRoute?: (tab: string) => void;
  ordersEnabled: boolean;
  toolsEnabled: boolean;
  productsEnabled?: boolean;
  scannerEnabled?: boolean;
  disabled: boolean;
};

export function BusinessNav({
  selected,
  onSelect,
  onRoute,
  ordersEnabled,
  toolsEnabled,
  productsEnabled = true,
  scannerEnabled = true,
  disabled,
}: Props) {
  const visual = useBusinessVisual();
  if (!visual) return null;
  const { language } = visual;
  // Only an explicit false disables a tab: home and profile have no entry here, so nothing but the
  // common disabled flag turns them off. One right governs both seller and tools, which stand in
  // different tables.
  const enabled: Readonly<Record<string, boolean>> = {
    inbox: ordersEnabled,
    scan: scannerEnabled,
    products: productsEnabled,
    seller: toolsEnabled,
    tools: toolsEnabled,
  };
  const tabs: readonly (Omit<Tab, 'icon'> & { icon: IconName })[] = onRoute
    ? routes.map(({ texts, ...tab }) => ({ ...tab, label: textIn(texts, language) }))
    : sections.map(({ key, ...tab }) => ({
        ...tab,
        label: businessNavLabel(language, key),
        spoken: businessCopy(language, key),
      }));
  // With onRoute, 'profile' becomes 'seller'; without it, 'profile' stays as it is, because
  // sections has a tab by that id.
  const current = onRoute && partsOfBusiness.includes(selected) ? 'seller' : selected;
  // Being given onRoute isn't enough: 'scan' has opens and goes there, while 'inbox' has not and
  // still goes to onSelect.
  const press = (id: string) => (onRoute && routes.some(tab => tab.id === id && tab.opens) ? onRoute : onSelect)(id);
  return (
    <TabBar
      tabs={tabs.map(({ icon, ...tab }) => ({
        ...tab,
        icon: <ZunaIcon name={icon} size={23} />,
        disabled: disabled || enabled[tab.id] === false,
      }))}
      selected={current}
      onSelect={press}
      look={look}
    />
  );
}

// Long words reach a little over the edge of their tab.
const label = { fontSize: 11, lineHeight: 16, marginHorizontal: -5, maxWidth: '120%' } as const;
/**
 * The component above reads this only when it renders, after the module has run, so it may be
 * declared below it.
 */
const look = { bar: b.nav, tab: b.tab, text: [b.tabText, label] };

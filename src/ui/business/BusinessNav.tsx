import { StyleSheet, View } from 'react-native';
import { textIn, type Texts } from '../../base/texts';
import { Press } from '../controls/Press';
import { b, useBusinessVisual } from '../look/business';
import { colors } from '../tokens/colors';
import { ZunaIcon } from '../tokens/ZunaIcon';
import type { IconName } from '../tokens/zunaIcons';
import { ZunaText } from '../tokens/ZunaText';
import { businessCopy, businessNavLabel } from '../words/labels';

type Tab = { id: string; icon: IconName; label: string; /** Where the spoken name is longer. */ spoken?: string };

const routes: readonly { id: string; icon: IconName; texts: Texts; opens?: true }[] = [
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
  const enabled: Readonly<Record<string, boolean>> = {
    inbox: ordersEnabled,
    scan: scannerEnabled,
    products: productsEnabled,
    seller: toolsEnabled,
    tools: toolsEnabled,
  };
  const tabs: readonly Tab[] = onRoute
    ? routes.map(({ texts, ...tab }) => ({ ...tab, label: textIn(texts, language) }))
    : sections.map(({ key, ...tab }) => ({
        ...tab,
        label: businessNavLabel(language, key),
        spoken: businessCopy(language, key),
      }));
  const current = onRoute && partsOfBusiness.includes(selected) ? 'seller' : selected;
  const press = (id: string) => (onRoute && routes.some(tab => tab.id === id && tab.opens) ? onRoute : onSelect)(id);
  return (
    <View role="tablist" style={b.nav}>
      {tabs.map(({ id, icon, label, spoken = label }) => (
        <Press
          key={id}
          role="tab"
          label={spoken}
          aria-selected={id === current}
          disabled={disabled || enabled[id] === false}
          onPress={() => press(id)}
          style={b.tab}
        >
          <View style={[styles.pill, id === current && styles.selected]}>
            <ZunaIcon name={icon} size={23} />
          </View>
          <ZunaText numberOfLines={1} style={[b.tabText, styles.label, id === current && styles.strong]}>
            {label}
          </ZunaText>
        </Press>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  pill: { width: 44, height: 32, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  selected: { backgroundColor: colors.soft },
  // Long words reach a little over the edge of their tab.
  label: { fontSize: 11, lineHeight: 16, fontWeight: '400', marginHorizontal: -5, maxWidth: '120%' },
  strong: { fontWeight: '600' },
});

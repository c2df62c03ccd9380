/*
 * Turns a list of places into the tabs of a TabBar. Each tab carries two names: the full one is
 * given as the spoken name, while the visible one may be shorter. The selected id is kept by the
 * caller, which learns of a choice through onSelect.
 */
import { textIn, type Texts } from '../../base/texts';
import { TabBar } from '../controls/TabBar';
import type { MaterialName } from '../tokens/materialIcons';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { type IconName, zunaIcons } from '../tokens/zunaIcons';
import { ZunaMaterialIcons } from '../tokens/ZunaMaterialIcons';
import { workCorrectionText } from '../words/workCorrectionText';
import { type WorkKey, workText } from '../words/workText';
import { w } from './styles';

export type WorkNavItem = { id: string; label: WorkKey; icon: IconName | MaterialName };

type Props = {
  language: string;
  selected: string;
  items: readonly WorkNavItem[];
  onSelect: (id: string) => void;
  disabled?: boolean;
};

const products: Texts = ['Products', 'Товары', 'Молҳо', 'Productos', 'Tovarlar'];

/** What a tab is called where there is little room for it. */
function shortLabel(label: WorkKey, language: string, crowded: boolean): string {
  // This name is used at any number of tabs, while the two below need more than four: among five
  // tabs "earnings" shows navIncome, among four its usual text.
  if (label === 'observations') return textIn(products, language);
  if (crowded && label === 'earnings') return workCorrectionText(language, 'navIncome');
  if (crowded && label === 'settings') return workCorrectionText(language, 'navMore');
  return workText(language, label);
}

/**
 * Looks at own keys only, so a name inherited by every object isn't taken for an icon. What fails
 * here goes to the Material set.
 */
const isBrandIcon = (name: string): name is IconName => Object.hasOwn(zunaIcons, name);
const Icon = ({ name }: { name: WorkNavItem['icon'] }) =>
  isBrandIcon(name) ? <ZunaIcon name={name} size={23} /> : <ZunaMaterialIcons name={name} size={23} />;

const look = { bar: w.bottomNav, tab: w.navButton, text: w.navText };

/** The places of the work app. */
export const WorkNav = ({ language, selected, items, onSelect, disabled }: Props) => (
  <TabBar
    tabs={items.map(({ id, label, icon }) => ({
      id,
      icon: <Icon name={icon} />,
      label: shortLabel(label, language, items.length > 4),
      spoken: workText(language, label),
      disabled,
    }))}
    selected={selected}
    onSelect={onSelect}
    look={look}
  />
);

import { type ComponentType, createElement, Suspense, use, useEffect } from 'react';
import { fail } from '../base/failure';
import { loadWords, type Subject } from '../catalogue';
import { useLater } from '../ui/hooks/useLater';
import { BusinessFrame } from '../ui/page/BusinessFrame';
import type { ScreenProps } from '../ui/page/place';
import { useWorkplace } from '../ui/page/Workplace';
import { useLanguage } from '../ui/words/language';
import { Home } from './Home';

type Screen = ComponentType<ScreenProps>;

/**
 * Each screen by its name: what loads its code, and the subjects of the catalogue that it speaks of. In the browser
 * neither is there before the screen opens. A heavy package has an import() of its own, where it is used.
 */
const screens = {
  settings: [async () => (await import('./account/Settings')).Settings],
  accountSecurity: [async () => (await import('./account/AccountCredentials')).AccountCredentials],
  seller: [
    async () => (await import('../business/workspace')).SellerWorkspace,
    ...(['store', 'places', 'business', 'partner', 'onboarding', 'custody', 'map'] as const),
  ],
  ownMap: [async () => (await import('../maps/own')).OwnPoints, 'market', 'map'],
  personProfile: [async () => (await import('../onboarding')).PersonalProfile, 'onboarding', 'person', 'business', 'store'],
  representativeOnboarding: [async () => (await import('../onboarding')).RepresentativeApplication, 'onboarding', 'person', 'business', 'store'],
  staffOnboarding: [async () => (await import('../onboarding')).HelperApplication, 'onboarding', 'person', 'business', 'store'],
  // Counted goods come into the warehouse by its own rules.
  import: [async () => (await import('../backoffice/import')).ImportCenter, 'imports', 'warehouse'],
  sale: [async () => (await import('../backoffice/sales')).QuickSaleCenter, 'sales'],
  management: [async () => (await import('../backoffice/management')).ManagementCenter, 'management', 'report'],
  scan: [async () => (await import('../business/scanner')).ScannerCenter, 'scans', 'store', 'places'],
  scanCatalogue: [async () => (await import('../business/scanner')).ScannedCatalogue, 'scans', 'store', 'places'],
  scanPick: [async () => (await import('../business/scanner')).ScannedOrderPick, 'scans', 'store', 'places'],
  staff: [async () => (await import('../backoffice/staff')).StaffCenter, 'staff'],
  labels: [async () => (await import('../backoffice/labels')).LabelCenter, 'printing'],
  inventory: [async () => (await import('../backoffice/warehouse/stock')).InventoryCenter, 'warehouse', 'storage'],
  storage: [async () => (await import('../backoffice/warehouse/storage')).StorageCenter, 'storage', 'warehouse'],
} satisfies Readonly<Record<string, readonly [load: () => Promise<Screen>, ...words: Subject[]]>>;

type Name = keyof typeof screens;
const isScreen = (name: string): name is Name => Object.hasOwn(screens, name);

export const notLoaded = 'SCREEN_NOT_LOADED';

const asked = new Map<Name, Promise<Screen>>();
const missing = new Set<Name>();

function load(name: Name): Promise<Screen> {
  const known = asked.get(name);
  if (known) return known;
  const [code, ...words] = screens[name];
  const screen = Promise.all([code(), import('./shared'), loadWords(...words)]).then(
    ([found]) => found,
    () => {
      missing.add(name);
      return fail(notLoaded);
    },
  );
  asked.set(name, screen);
  return screen;
}

/** From here on, what couldn't be loaded is asked for anew. */
export function forgetMissing(): void {
  missing.forEach(name => asked.delete(name));
  missing.clear();
}

const Loaded = ({ name, ...props }: ScreenProps & { name: Name }) => createElement(use(load(name)), props);

/** Until a screen is there, the person can go back. */
function Opening({ back }: Pick<ScreenProps, 'back'>) {
  const { t } = useLanguage();
  return useLater() && <BusinessFrame busy t={t} title="ZUNA Business" back={back} />;
}

/** Orders come all day, and the line may be slow: their screen is fetched while the person looks at the home. */
function HomeWithOrders(props: ScreenProps) {
  const isAtWork = useWorkplace({ asks: true }).context !== undefined;
  useEffect(() => {
    if (!isAtWork) return;
    // Not before the home has what it shows. What can't be had now is asked for anew when it opens.
    const timer = setTimeout(() => load('seller').catch(forgetMissing), 2000);
    return () => clearTimeout(timer);
  }, [isAtWork]);
  return <Home {...props} />;
}

/** The screen of a place. A name without one shows the home. */
export function ScreenOf(props: ScreenProps) {
  const { screen } = props.place;
  if (!isScreen(screen)) return <HomeWithOrders {...props} />;
  return (
    <Suspense key={screen} fallback={<Opening back={props.back} />}>
      <Loaded name={screen} {...props} />
    </Suspense>
  );
}

/*
 * Decides what somebody sees after signing in: the work pages for a driver, and for others the
 * buyer's shopping or the page that the end of the address names. The words are loaded first, then
 * the role is asked for, and a waiting sign stands until it is known. For buyers, a host swaps
 * shopping, profile and account access for each other and holds the state that has to outlive each
 * swap. The seller's app in its plain look has an address of its own and goes before the role.
 */
import { type ComponentType, lazy, startTransition, use, useEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { rounds } from '../src/base/rounds';
import { loadWords, type Subject, subjects } from '../src/catalogue';
import { BuyerWorkspace } from '../src/buyer/workspace';
import type { BuyerViewState, ProfilePlace } from '../src/buyer/desk';
import { ShoppingFooter } from '../src/buyer/kit';
import { BuyerProfile } from '../src/buyer/profile';
import { buyerText } from '../src/buyer/words';
import { AccountCredentials } from '../src/shell/account/AccountCredentials';
import { Settings } from '../src/shell/account/Settings';
import { marketplaceOf } from '../src/shell/marketplace';
import { useApp } from '../src/shell/useApp';
import { Waiting } from '../src/shell/Waiting';
import { LanguagePicker } from '../src/ui/controls/LanguagePicker';
import { Notice } from '../src/ui/controls/Notice';
import { Window } from '../src/ui/controls/Window';
import { OnboardingOwnerContext, OwnerContext } from '../src/ui/hooks/useOwner';
import { BuyerShoppingContext } from '../src/ui/look/preview';
import { BusinessVisualContext } from '../src/ui/look/visual';
import type { ScreenProps } from '../src/ui/page/place';
import { Presence } from '../src/ui/page/Presence';
import { languages, useLanguage } from '../src/ui/words/language';
import { buyerCityName } from '../src/ui/words/territories';
import { Discovery, dushanbe } from './Discovery';
import { Work } from './work/Work';

export { StartPage } from '../src/shell/StartPage';
export { catalogues } from '../src/ui/words/overrides';

/** How somebody gets into their account, and out of it. */
function Access({ back, signOut }: Pick<ScreenProps, 'back' | 'signOut'>) {
  const { language } = useLanguage();
  // The credentials lead back to the settings; only the settings lead back out to the profile.
  const [isOpen, open] = useState(false);
  return (
    <BusinessVisualContext value={{ language, identity: '', toolbar: null }}>
      {isOpen ? <AccountCredentials back={() => open(false)} /> : <Settings open={() => open(true)} back={back} signOut={signOut} />}
    </BusinessVisualContext>
  );
}

type PageProps = { /** In the plain look of the kit. */ isPlain: boolean; signOut: () => void };

/** The host of a buyer: it shows their profile, and then their shopping as it was. */
function Buyer({ isPlain, signOut }: PageProps) {
  const { t, language, setLanguage } = useLanguage();
  // The workspace is taken down while the profile is shown, so what it looked like is kept here
  // and handed to the next one as its first view.
  const [view, show] = useState<BuyerViewState>();
  // Undefined means shopping. An object opens the profile even when its `at` is undefined, which
  // is why the place isn't held bare.
  const [profile, open] = useState<{ readonly at?: ProfilePlace | undefined }>();
  const [isAccess, openAccess] = useState(false);
  const [isAbout, openAbout] = useState(false);
  const picker = <LanguagePicker iconOnly language={language} languages={languages} onChange={setLanguage} />;
  // Asked before the profile, whose state stays set meanwhile: closing the access leads back to
  // the profile it was opened from.
  if (isAccess) return <Access back={() => openAccess(false)} signOut={signOut} />;
  if (profile) {
    const near = view?.city ? { country_code: view.country, city_id: view.city.id } : undefined;
    // As a transition, the profile stays on the screen until the shopping is ready to take its
    // place.
    const back = () => startTransition(() => open(undefined));
    const to = (tab: string) => () => {
      // Only the tab and what was open in it change; country and city stay. From an open order,
      // the basket button gives the tab `basket`, no order and an empty search. The view is set
      // before going back, since the workspace starts from it. With no view left behind it stays
      // undefined.
      show(view && { ...view, tab, orderID: null, places: { query: '' } });
      back();
    };
    // The places need a city: if shopping was left without one, their button leads to the markets
    // instead. The profile button does nothing, as the profile is already open.
    const footer = (
      <ShoppingFooter
        language={language}
        active="profile"
        disabled={false}
        onHome={to('markets')}
        onPlaces={to(near ? 'commerce' : 'markets')}
        onBasket={to('basket')}
        onOrders={to('orders')}
        onProfile={() => undefined}
      />
    );
    return <BuyerProfile at={profile.at} near={near} languageControl={picker} buyerNavigationFooter={footer} onAccess={() => openAccess(true)} back={back} />;
  }
  return (
    <BuyerShoppingContext value={isPlain ? undefined : language}>
      <BuyerWorkspace
        initialShoppingCountry="TJ"
        initialBuyerView={view}
        onBuyerProfile={(left, at) => {
          show(left);
          open({ at });
        }}
        onBuyerAbout={() => openAbout(true)}
        buyerLanguageControl={picker}
        // The demo market is where everybody is. In the plain look nobody knows that.
        shoppingLocation={isPlain ? undefined : { country_code: 'TJ', city_id: dushanbe.id, city_name: buyerCityName(dushanbe, 'TJ', language) }}
        exit={signOut}
      />
      {isAbout && (
        <Window title={buyerText(language, 'about')} closeLabel={t('tolvar.back')} onClose={() => openAbout(false)}>
          {(['shopping', 'orders', 'fields', 'delivery'] as const).map(each => (
            <Notice key={each} text={buyerText(language, each)} />
          ))}
        </Window>
      )}
    </BuyerShoppingContext>
  );
}

/**
 * `lazy` wants a default export, so the named one is wrapped. The code for the map and the routes
 * is fetched only when the page is first shown.
 */
const Road = lazy(async () => ({ default: (await import('./Road')).Road }));

/** What else can be looked at here, by the end of the address. */
const pages: Readonly<Record<string, ComponentType<PageProps> | undefined>> = { '#road': Road, '#map': Discovery, '#map-plain': Discovery };

/**
 * Stands outside the component to stay the same function between renders; a new one each time
 * would make React unsubscribe and subscribe again.
 */
function onAddress(tell: () => void): () => void {
  window.addEventListener('hashchange', tell);
  return () => window.removeEventListener('hashchange', tell);
}

/** Whoever has a work account works here; everybody else buys. That is asked until it is known. */
function useIsWorker(): boolean | undefined {
  const { session } = useApp();
  const [isWorker, know] = useState<boolean>();
  useEffect(() => {
    const asking = rounds(3000, async () => {
      const { role } = await session.currentUser();
      // Any role but `driver` gives false, which is not the same as undefined: false opens the
      // buyer's pages, undefined keeps the waiting sign.
      know(role === 'driver');
      // Comes after an `await`, so `asking` is assigned by now. If the question fails, neither
      // this nor the line above is reached, and the rounds aren't ended here.
      asking.end();
    });
    // Ends the rounds when the page goes or the session changes, so that no further question is
    // asked for the old one.
    return asking.end;
  }, [session]);
  return isWorker;
}

/** The seller's app, which has a look of its own wherever sellers get it. */
const Business = lazy(async () => ({ default: (await import('../src/shell/Inside')).Inside }));

/**
 * One promise for the whole module, begun when it loads. Made inside the component, it would be a
 * new one at each attempt to render, and `use` would wait again and again.
 */
const words = loadWords(...(Object.keys(subjects) as Subject[]));

/** The market for whoever signs in here. */
export function Inside({ signOut }: { signOut: () => void }) {
  use(words);
  const { onboardingOwner: owner } = marketplaceOf(useApp());
  const isWorker = useIsWorker();
  const end = useSyncExternalStore(onAddress, () => location.hash);
  // An unknown or empty end of the address leads to the buyer. `#map-plain` gives the map in the
  // plain look, `#plain` the buyer in it, and `#map` the map in colour.
  const Page = pages[end] ?? Buyer;
  const page = { isPlain: end.endsWith('plain'), signOut };
  // Returns only after all hooks have been called, because the address can change while this is
  // mounted and React needs the same hooks each time.
  if (end === '#business-plain')
    return (
      <BusinessVisualContext value={undefined}>
        <Business signOut={signOut} />
      </BusinessVisualContext>
    );
  // A worker gets the work pages whatever page the address names; it still decides whether they
  // are plain.
  return (
    <OwnerContext value={owner}>
      <OnboardingOwnerContext value={owner}>
        <BusinessVisualContext value={undefined}>
          <View style={styles.page}>
            {isWorker === undefined && <Waiting />}
            {isWorker && <Work {...page} />}
            {isWorker === false && (
              <Presence part="BUYER">
                <Page {...page} />
              </Presence>
            )}
          </View>
        </BusinessVisualContext>
      </OnboardingOwnerContext>
    </OwnerContext>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });

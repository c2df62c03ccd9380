/*
 * Builds the frame around the content of a buyer's tab: the header above, the actions and the five
 * places below. Each part is settled by precedence, from what the content has lodged, through what
 * the page passes, to the tab's row in `buyerTabs`. Content lodges its title and action through
 * `BuyerOrderSurfaceContext`, and `useBuyerOrderSurface` gives them back here as `presentation`.
 * `Places` draws the footer from the desk's basket and command, and `Missing` stands above an
 * action that can't be taken yet.
 */
import { Fragment, use } from 'react';
import { StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import { isEntering } from '../../runtime/tolvarSession';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Press } from '../../ui/controls/Press';
import { BuyerShoppingContext } from '../../ui/look/preview';
import { Frame } from '../../ui/page/Frame';
import { BuyerOrderSurfaceContext, useBuyerOrderSurface } from '../../ui/page/orderSurface';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { buyerAmount } from '../../ui/words/money';
import { buyerCityName, buyerCountryName } from '../../ui/words/territories';
import type { BuyerAction, BuyerDesk, BuyerPageProps } from '../desk';
import { basketMatchesBrowse, basketOriginLabel, openBasket, shoppingBasketCount } from '../facts';
import { bs, ShoppingFooter, ShoppingHeader } from '../kit';
import { buyerTabs } from './tabs';

/**
 * One shared array, so that a page without owners passes the same reference at each render; a
 * default of `[]` would be a new one every time.
 */
const none: readonly string[] = [];

/** A buyer's five places. */
function Places({ desk }: { desk: BuyerDesk }) {
  const { view, present, command } = desk;
  const { language } = present;
  const basket = openBasket(desk.basket.value);
  // Without a basket or its totals both are undefined, and the footer gets no amount.
  const { goods_subtotal: total, currency_code } = basket?.totals ?? {};
  // Whoever presses one of them straight from a quantity has just sent that: it needs nobody here.
  const isWaiting = desk.tab === 'basket' ? command.isLost : command.busy || command.pending;
  return (
    <ShoppingFooter
      language={language}
      active={buyerTabs[desk.tab]!.place}
      count={shoppingBasketCount(basket)}
      total={total ? buyerAmount(total, currency_code, language) : undefined}
      origin={basketOriginLabel(basket, language)}
      showBasketSummary={basketMatchesBrowse(basket, view.country, view.city?.id)}
      disabled={isWaiting || !present.active}
      onHome={() => desk.show('markets')}
      onPlaces={() => desk.openPlaces()}
      onBasket={() => desk.show('basket')}
      onOrders={() => desk.show('orders')}
      onProfile={desk.openProfile}
    />
  );
}

/** What is missing for an action, and the way there. */
function Missing({ why, onWhy }: Pick<BuyerAction, 'why' | 'onWhy'>) {
  if (!why) return null;
  const notice = <Notice text={why} />;
  if (!onWhy) return notice;
  // With somewhere to go, the whole notice can be pressed, and the chevron shows it.
  return (
    <Press onPress={onWhy} style={styles.missing}>
      <View style={styles.why}>{notice}</View>
      <ZunaIcon name="chevron-right" size={20} color={colors.muted} />
    </Press>
  );
}

/** The page of a buyer's tab: its content under the header, and at its foot what leads on. */
export function BuyerTabPage({ desk, reads = [], title, location, header, back, action, owners = none, places, pageKey, children }: BuyerPageProps) {
  const { present, command, host, tab, about, view } = desk;
  const { language, session } = present;
  const row = buyerTabs[tab]!;
  // A page's own way back comes first; the desk's is offered only where the row says that the tab
  // lies under another.
  const way = back ?? (row.under && desk.back);
  // Serves the surface and the frame alike, so both take a change of tab, order or `pageKey` for a
  // new page.
  const key = identity(present.key, tab, about, pageKey);
  const surface = useBuyerOrderSurface(key, owners, present.active);
  const lodged = surface.presentation;
  const city = view.city && buyerCityName(view.city, view.country, language);

  // The lodged action comes first and is also disabled whenever the desk is. The page's own
  // `action` isn't: it has to bring its own `disabled`. Titles are the keys below, so the two must
  // differ.
  const actions: readonly (BuyerAction | false | undefined)[] = [
    // Among the details, the next step stands there.
    lodged?.action && { ...lodged.action, secondary: view.details, disabled: lodged.action.disabled || desk.disabled },
    action,
  ];
  // In the header the page's props are spread last and win over the row's. `??` lets a `places` of
  // false stand, so a page can hide the footer that its row would show.
  return (
    <Frame
      {...present.frame(command, ...reads)}
      // Who types goes on typing while something is on its way: what can't be pressed meanwhile says so itself.
      busy={isEntering(session) || reads.some(({ loading }) => loading)}
      working={command.busy}
      title="ZUNA Tolvar"
      pageKey={key}
      back={way}
      shoppingLanguage={use(BuyerShoppingContext)}
      header={
        <ShoppingHeader
          language={language}
          title={lodged?.title ?? title ?? row.title?.(desk)}
          location={location ?? row.location?.(desk) ?? city ?? buyerCountryName(view.country, language)}
          back={way}
          about={host.onBuyerAbout}
          languageControl={host.buyerLanguageControl}
          {...row.header}
          {...header}
        />
      }
      footer={
        <>
          {actions.some(Boolean) && (
            <View style={styles.actions}>
              {actions.map(
                each =>
                  each && (
                    <Fragment key={each.title}>
                      {'why' in each && <Missing {...each} />}
                      <Button literal presentation="primary" title={each.title} disabled={each.disabled ?? false} secondary={each.secondary ?? false} onPress={each.onPress} />
                    </Fragment>
                  ),
              )}
            </View>
          )}
          {(places ?? row.places ?? true) && <Places desk={desk} />}
        </>
      }
    >
      <BuyerOrderSurfaceContext value={surface.context}>
        <View style={bs.page}>{children}</View>
      </BuyerOrderSurfaceContext>
    </Frame>
  );
}

/**
 * `flex: 1` gives the notice the width that the chevron leaves.
 */
const styles = StyleSheet.create({
  actions: { gap: 8, paddingHorizontal: 20, paddingVertical: 12, borderTopWidth: 1, borderColor: colors.border },
  missing: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
  why: { flex: 1 },
});

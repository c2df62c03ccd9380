/*
 * Shows a catalogue inside a buyer page and decides which of two views fills it. The scope is
 * derived from the desk, and the reading kept for that scope holds the arrival filter, the sources
 * and the seller-only choice. A venue opens in the unified view; a city, a storefront, or a venue
 * whose sellers were asked for gets the registered view. Opening a source stores it on the desk as
 * selected before the offer page is shown.
 */
import { useState } from 'react';
import { textIn, type Texts } from '../../base/texts';
import type { MarketSource } from '../../runtime/records/catalogue';
import { Notice } from '../../ui/controls/Notice';
import { compactBuyerLabel } from '../../ui/words/shoppingLabel';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { type BuyerDesk, BuyerPage, type BuyerTabProps, type CatalogueScope, scopeOf } from '../desk';
import { buyerCatalogueCityTitle, cataloguePresentationText } from '../words';
import { RegisteredCatalogue } from './RegisteredCatalogue';
import { UnifiedCatalogue } from './UnifiedCatalogue';
import { readingOf } from './useCatalogue';

const collected: Texts = ['Market collection', 'Найдено на рынке', 'Дар бозор ёфт шуд', 'Encontrado en el mercado', 'Bozordan topildi'];

/**
 * A city has its own wording. Otherwise a storefront takes the seller's name, or the venue's when
 * that is missing or empty, and a venue ignores sellerName. With no name at all the title is the
 * general word for offers.
 */
function titleOf({ present: { language } }: BuyerDesk, { kind, cityName = '', venueName, sellerName }: CatalogueScope): string {
  if (kind === 'CITY') return buyerCatalogueCityTitle(language, cityName);
  const name = (kind === 'STOREFRONT' && sellerName) || venueName;
  return name ? compactBuyerLabel(name, language, kind === 'STOREFRONT' ? 'seller' : 'market') : shoppingCopy(language, 'offers');
}

/** What is sold in a city, at a place or by one seller. */
export function CatalogueTab({ desk }: BuyerTabProps) {
  const { language, t } = desk.present;
  const scope = scopeOf(desk);
  // Whoever comes to a market anew sees its goods first.
  const [isAside, goAside] = useState(false);
  // The return without a scope stands below useState, since React needs its hooks to run in the
  // same order on each render.
  if (!scope) {
    return (
      <BuyerPage desk={desk}>
        <Notice text={t('tolvar.empty')} />
      </BuyerPage>
    );
  }
  const [{ arrival, sources, onlySellers }, keep] = readingOf(desk, scope);
  // The selection goes in before the page changes, so the offer page finds it on the desk.
  const open = (selected: MarketSource) => {
    desk.look({ selected });
    desk.show('offer', desk.about);
  };
  // The arrival filter outranks the kind of source, which outranks the scope: with an arrival set
  // over KARVO_OBSERVED the title speaks of new arrivals.
  const title = arrival ? cataloguePresentationText(language, 'newArrivals') : sources === 'KARVO_OBSERVED' ? textIn(collected, language) : titleOf(desk, scope);
  // Steps are undone one at a time: first the arrival filter, then the seller list that was opened
  // aside. With neither, the page gets no back handler from here.
  const back = arrival ? () => keep({ arrival: null }) : isAside ? () => goAside(false) : undefined;
  // 'chosen' sets only local state, so back returns to the unified view. 'only' is kept in the
  // reading as onlySellers and leaves isAside false, so there is no step back to that view. Both
  // clear the arrival filter.
  const toSellers = (why: 'chosen' | 'only') => {
    goAside(why === 'chosen');
    keep({ onlySellers: why === 'only', collection: 'SELLERS', arrival: null });
  };
  return (
    <BuyerPage
      desk={desk}
      title={title}
      header={{ titleFirst: scope.kind === 'CITY', hideLocation: scope.kind === 'CITY', dense: true }}
      back={back}
    >
      {scope.kind === 'VENUE' && !onlySellers && !isAside ? (
        <UnifiedCatalogue desk={desk} scope={scope} onSource={open} onSellers={toSellers} />
      ) : (
        <RegisteredCatalogue desk={desk} scope={scope} onOffer={open} onSource={open} />
      )}
    </BuyerPage>
  );
}

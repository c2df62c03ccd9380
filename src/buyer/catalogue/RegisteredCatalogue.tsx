/*
 * Shows the searchable list of registered offers or sellers for a scope, with price comparison,
 * arrival filters and ways on to other pages. useCatalogue supplies the pages, the choices and the
 * functions that change the search; the controls here call those functions, and the new answer
 * comes back through the same hook. Only three things are derived from the answer instead of the
 * request: the venue, the summary and what kind of rows to draw. Without onSource the same list
 * works as a picker, and the links leading elsewhere are left out.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { isOffer, type MarketSource } from '../../runtime/records/catalogue';
import type { PublicOffer } from '../../runtime/records/offers';
import { placeKind } from '../../runtime/records/places';
import { PageTurner } from '../../ui/business/PageTurner';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { presentationText } from '../../ui/words/presentation';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { uxText } from '../../ui/words/uxText';
import { aboutScope, type BuyerDesk, type CatalogueScope } from '../desk';
import { bs, BuyerCategoryPill, ListState } from '../kit';
import { cataloguePresentationText } from '../words';
import { About } from './About';
import { CatalogueSearchBox, PillRow } from './CatalogueSearch';
import { ComparisonChoice, PriceSummaryCard } from './Comparison';
import { BuyerCatalogueHeading } from './Heading';
import { OtherSources } from './OtherSources';
import { shelfOf, wholeCity, wholePlace } from './scopes';
import { SellerRow } from './SellerRow';
import { OfferTile, Tiles, useArrived } from './tiles';
import { useCatalogue } from './useCatalogue';

type Props = {
  desk: BuyerDesk;
  scope: CatalogueScope;
  onOffer: (offer: PublicOffer) => void;
  /** Leads to what others than registered sellers have there. Without it, an offer is chosen for another page: nothing leads away from here. */
  onSource?: (source: MarketSource) => void;
};

/** What stands in a shopping centre. */
const shop = { venue_kind: 'STORE' };

/** What registered sellers offer, in a city, at a place or at one stall. */
export function RegisteredCatalogue({ desk, scope, onOffer, onSource }: Props) {
  // The presence of the handler is the switch: it governs the collection pills, the venue details
  // and the buttons at the end, so a caller that passes it accepts that the buyer may go to
  // another page.
  const mayLeave = onSource !== undefined;
  const { language, t } = desk.present;
  // The search box changes the search through narrow, the pills and the comparison through change.
  // Choices feed the facets and comparison groups, apart from the pages that feed the list.
  const { pages, list, choices, search, narrow, change, arrival, showArrivals } = useCatalogue(desk, scope);
  // This only opens and closes the controls. A chosen comparison stays in the search after
  // closing, and its summary card stays on screen with it.
  const [comparing, compare] = useState(false);
  const [others, showOthers] = useState(false);
  // Before the first answer the list is empty and the time of asking is 0, so the lines below need
  // no checks of their own.
  const { answer, value: items = [], asked = 0, stale, turning } = pages;
  const { venue, partial } = answer ?? {};
  // The list counts as empty by what is shown, but the city's button to places looks at the
  // unfiltered items. If two offers were read and the arrival filter leaves neither, the list is
  // empty and yet that button stays away.
  const shown = useArrived(items, arrival, asked);
  // While an answer is stale or a page is turning, rows stay visible but can't be opened, and the
  // comparison and page turner are disabled.
  const isSettled = !stale && !turning;
  // Over offers a shopping centre is passed to the heading as a store, because its own kind would
  // give the words for choosing a shop. Those words appear over the list of sellers instead.
  const isCentre = placeKind(venue) === 'SHOPPING_CENTER';
  // The way to market runners needs a venue of kind MARKET in the answer, so it doesn't appear
  // before the first answer has come.
  const hasRunners = placeKind(venue) === 'MARKET' && mayLeave;
  // A stale summary is held back, since its prices may no longer stand. With the comparison open,
  // a notice takes its place: last known data if stale, no data otherwise.
  const summary = !stale && search.comparison ? answer?.price_summary?.value : undefined;
  // This is what the buyer has asked for, and it decides the selected pill and the heading. Rows
  // go by the answer instead: after a tap on sellers, offers still on screen remain tiles until
  // the sellers arrive.
  const { collection } = search;
  // What is still on screen may be of the other collection.
  const isOfSellers = answer?.query_binding.collection === 'SELLERS';
  // At most one of these two lists has rows, so tiles and seller rows don't mix.
  const offers = isOfSellers ? [] : shown.filter(isOffer);
  // Rows are keyed by business and trading point together, so one business with two points at a
  // place has two distinct rows.
  const sellers = isOfSellers ? shown : [];
  // Switching the collection also resets the sort to ID, because price orders are offered only for
  // compared offers. A storefront has no collection pills and its tiles omit the seller, who is
  // the same throughout. From a storefront the last buttons lead to the whole place and then the
  // whole city; from a venue, only the city remains.
  return (
    <>
      <CatalogueSearchBox desk={desk} scope={scope} search={search} onSearch={narrow} facets={choices?.facets} loading={!choices} />
      <PillRow>
        {scope.kind !== 'STOREFRONT' && mayLeave && (
          <>
            <BuyerCategoryPill title={t('tolvar.market.products')} selected={collection === 'OFFERS'} onPress={() => change({ collection: 'OFFERS', sort: 'ID' })} />
            <BuyerCategoryPill title={t('tolvar.market.sellers')} selected={collection === 'SELLERS'} onPress={() => change({ collection: 'SELLERS', sort: 'ID' })} />
          </>
        )}
        <BuyerCategoryPill title={presentationText(language, 'comparePrices')} selected={comparing} onPress={() => compare(!comparing)} />
      </PillRow>
      {comparing && <ComparisonChoice language={language} t={t} page={choices} search={search} disabled={!isSettled} onSearch={change} />}
      {summary && <PriceSummaryCard language={language} t={t} summary={summary} />}
      {comparing && search.comparison && answer && !summary && (
        <Notice text={t(stale ? 'tolvar.market.lastKnown' : 'tolvar.market.noComparisonData')} />
      )}
      {collection === 'OFFERS' && <BuyerCatalogueHeading language={language} venue={isCentre ? shop : venue} arrival={arrival} onArrival={showArrivals} />}
      {collection === 'SELLERS' && isCentre && (
        <ZunaText role="heading" style={bs.heading}>
          {cataloguePresentationText(language, 'chooseShop')}
        </ZunaText>
      )}

      <ListState language={language} list={pages} isEmpty={!shown.length && !answer?.partial} />
      {offers.length > 0 && (
        <Tiles>
          {offers.map(offer => (
            <OfferTile
              key={offer.id}
              offer={offer}
              scopeKey={list}
              stale={stale}
              enabled={isSettled}
              showSeller={scope.kind !== 'STOREFRONT'}
              onOpen={() => onOffer(offer)}
            />
          ))}
        </Tiles>
      )}
      {sellers.length > 0 && (
        <View>
          {sellers.map(seller => (
            <SellerRow
              key={`${seller.business_id} ${seller.trading_point_id}`}
              seller={seller}
              language={language}
              t={t}
              disabled={!isSettled}
              onOpen={() => desk.show('storefront', aboutScope(shelfOf(scope, seller)))}
            />
          ))}
        </View>
      )}
      {partial && <Notice text={t('tolvar.scope.partial')} />}
      <PageTurner page={pages} disabled={!isSettled} />

      {/* Market runners may have seen it. */}
      {scope.kind === 'CITY' && mayLeave && search.query && answer && !items.length && (
        <Button secondary userText title={`${shoppingCopy(language, 'places')} · ${search.query}`} onPress={() => desk.openPlaces({ query: search.query })} />
      )}
      {mayLeave && <About desk={desk} scope={scope} venue={venue} stale={stale} />}
      {scope.kind === 'VENUE' && onSource && (
        <>
          <Button secondary title={presentationText(language, 'otherSources')} onPress={() => showOthers(!others)} />
          {others && <OtherSources desk={desk} scope={scope} search={search} onSource={onSource} />}
        </>
      )}
      {hasRunners && <Button secondary title={uxText(language, 'karvo')} onPress={() => desk.show('karvoBrowse', aboutScope(wholePlace(scope)))} />}
      {scope.kind === 'STOREFRONT' && mayLeave && (
        <Button secondary title={t('tolvar.market.products')} onPress={() => desk.show('browse', aboutScope(wholePlace(scope)))} />
      )}
      {scope.kind !== 'CITY' && mayLeave && (
        <Button secondary title={t('tolvar.scope.otherPoints')} onPress={() => desk.show('browse', aboutScope(wholeCity(scope)))} />
      )}
    </>
  );
}

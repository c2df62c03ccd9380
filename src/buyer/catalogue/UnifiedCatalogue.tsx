/*
 * Shows the goods of one market, whatever their source, as a paged list with search, source pills,
 * an arrivals filter and ways on to sellers or the wider city. What the buyer has chosen lives in
 * the kept reading, and changing it changes the keys under which the reads run. One read tells
 * about the place, one brings the page of goods, and a third runs only when further categories are
 * asked for.
 */
import { useEffect, useEffectEvent } from 'react';
import { identity } from '../../base/ids';
import type { MarketSource } from '../../runtime/records/catalogue';
import { placeKind } from '../../runtime/records/places';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { PageTurner } from '../../ui/business/PageTurner';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { useRead } from '../../ui/page/useRead';
import { uxText } from '../../ui/words/uxText';
import { aboutScope, type BuyerDesk, type CatalogueScope, useMarketPages } from '../desk';
import { BuyerCategoryPill, ListState } from '../kit';
import { foodText } from '../words';
import { About } from './About';
import { CatalogueSearchBox, PillRow } from './CatalogueSearch';
import { BuyerCatalogueHeading } from './Heading';
import { everything, readCatalogue, readSources, type SourceKind, sourceKinds } from './read';
import { wholeCity } from './scopes';
import { SourceTiles } from './SourceTiles';
import { useArrived } from './tiles';
import { catalogueKey, readingOf, useChoices } from './useCatalogue';

type Props = { desk: BuyerDesk; scope: CatalogueScope; onSource: (source: MarketSource) => void; onSellers: (why: 'chosen' | 'only') => void };

/** Everything that can be had at a market: from its sellers, seen by runners, and to be looked for. */
export function UnifiedCatalogue({ desk, scope, onSource, onSellers }: Props) {
  const { present, market } = desk;
  const { language, t } = present;
  // `seek` drops the kept page and so starts again at the first one; `keep` leaves it as it is.
  // Changes that alter the list itself go through `seek`.
  const [{ query, category, facetAfter, arrival, sources, page: kept }, keep, seek] = readingOf(desk, scope);
  const names: Readonly<Record<SourceKind, string>> = {
    ALL: foodText(language, 'unified'),
    KARVO_OBSERVED: uxText(language, 'found'),
    FIND_FOR_ME: t('tolvar.source.FIND_FOR_ME'),
  };

  // A single item without any narrowing is enough here, as only the venue is used. The key leaves
  // out the buyer's choices, so a new search doesn't ask for the place again.
  const place = useRead(catalogueKey(desk, scope), market, present.actor && (api => readCatalogue(api, scope, everything, undefined, 1)));
  // `facetAfter` and `arrival` are left out on purpose: leafing through categories or filtering
  // for new goods must not throw away the loaded list.
  const list = identity(catalogueKey(desk, scope), sources, query, category);
  const search = { query, category, facetAfter };
  // `facetAfter` is cleared because `readSources` sends it instead of the cursor; left in, turning
  // the page would not move through the goods.
  const pages = useMarketPages(list, market, present.actor && ((api, cursor) => readSources(api, scope, { ...search, facetAfter: null }, sources, cursor)), {
    kept,
    keep: next => keep({ page: next }),
  });
  // With `facetAfter` set, this asks for one item just to get the next categories; otherwise the
  // choices come with the page of goods.
  const choices = useChoices(desk, identity(list, search), pages.answer, facetAfter && (api => readSources(api, scope, search, sources, undefined, 1)));
  const { answer, value: items = [], asked = 0, stale, turning } = pages;
  // The filter works on the loaded page only: if 3 of 20 goods on it are new, 3 are shown, and the
  // others may follow on later pages.
  const shown = useArrived(items, arrival, asked);
  // Until the list is settled, neither its goods can be opened nor its pages turned.
  const isSettled = !stale && !turning;
  const there = choices?.venue?.venue_facts?.source_types ?? [];
  // The chosen kind stays even when the venue doesn't list it, so the buyer can see and leave it.
  // With no listed kinds and `ALL` chosen, one entry is left and the row of pills is hidden.
  const offered = sourceKinds.filter(kind => kind === 'ALL' || kind === sources || there.includes(kind));
  const venue = place.value?.venue ?? answer?.venue;
  // There, one chooses a shop first.
  const isCentre = placeKind(venue) === 'SHOPPING_CENTER';
  // Calls the latest `onSellers` without making it a dependency; otherwise a new function from the
  // parent would send the buyer to the sellers again.
  const toSellers = useEffectEvent(onSellers);
  useEffect(() => {
    if (isCentre) toSellers('only');
  }, [isCentre]);
  const box = <CatalogueSearchBox desk={desk} scope={scope} search={search} onSearch={seek} facets={choices?.facets} loading={!choices} />;
  return (
    <>
      {/* Whoever looks at what is new, or was found, sees that first. What it is narrowed by stays in sight. */}
      {(arrival || sources === 'KARVO_OBSERVED') && !query && !category ? (
        <DetailDisclosure title={foodText(language, 'search')} identity={catalogueKey(desk, scope)}>
          {box}
        </DetailDisclosure>
      ) : (
        box
      )}
      {offered.length > 1 && (
        <PillRow>
          {offered.map(kind => (
            <BuyerCategoryPill key={kind} title={names[kind]} selected={kind === sources} onPress={() => seek({ sources: kind, arrival: null, facetAfter: null })} />
          ))}
        </PillRow>
      )}
      <BuyerCatalogueHeading
        language={language}
        observed={sources === 'KARVO_OBSERVED'}
        venue={venue}
        arrival={arrival}
        onArrival={next => keep({ arrival: next })}
      />
      <ListState language={language} list={pages} isEmpty={!shown.length && !answer?.partial} />
      <Blockers values={answer?.blockers ?? []} t={t} audience="BUYER" language={language} />
      <SourceTiles items={shown} scope={list} language={language} t={t} stale={stale} enabled={isSettled} onOpen={onSource} />
      {answer?.partial && <Notice text={t('tolvar.scope.partial')} />}
      <PageTurner page={pages} disabled={!isSettled} />

      <About desk={desk} scope={scope} venue={venue} stale={stale} />
      <Button secondary title={foodText(language, 'sellers')} onPress={() => onSellers('chosen')} />
      {there.includes('KARVO_OBSERVED') && (
        <Button secondary title={uxText(language, 'karvo')} onPress={() => desk.show('karvoBrowse', aboutScope(scope))} />
      )}
      <Button secondary title={t('tolvar.scope.otherPoints')} onPress={() => desk.show('browse', aboutScope(wholeCity(scope)))} />
    </>
  );
}

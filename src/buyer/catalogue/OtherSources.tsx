/*
 * Lists the sources at a place that are not registered offers, one kind at a time. Nothing is read
 * until the buyer picks a kind; the kind, the place and the outer search then make up the identity
 * under which pages are fetched. Wanted goods and observed goods get different cards, while
 * blockers, totals and the partial notice come from the shared answer.
 */
import { identity } from '../../base/ids';
import { deviceTimeZone } from '../../platform/clock';
import { isWanted, type MarketSource } from '../../runtime/records/catalogue';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { PageTurner } from '../../ui/business/PageTurner';
import { Blockers } from '../../ui/controls/Blockers';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { uxText } from '../../ui/words/uxText';
import { type BuyerDesk, type CatalogueScope, useMarketPages } from '../desk';
import { BuyerCategoryPill, ListState } from '../kit';
import { PillRow } from './CatalogueSearch';
import { type CatalogueSearch, readSources, type SourceKind } from './read';
import { SourceCard } from './SourceCard';
import { WantedCard } from './SourceTiles';
import { catalogueKey } from './useCatalogue';

/**
 * Only the query and category are taken from the surrounding search; its sort and comparison have
 * no effect on this list.
 */
type Props = { desk: BuyerDesk; scope: CatalogueScope; search: Pick<CatalogueSearch, 'query' | 'category'>; onSource: (source: MarketSource) => void };

/** What market runners have seen at a place, or could look for there, beside its registered sellers. */
export function OtherSources({ desk, scope, search: { query, category }, onSource }: Props) {
  const { present, market } = desk;
  const { language, t } = present;
  const place = catalogueKey(desk, scope);
  // The choice is tied to the key of the place and begins as null, which means that no kind has
  // been picked.
  const [kind, choose] = useKeyed<SourceKind | null>(place, null);
  // Everything that changes the question belongs in this identity. Were the category left out, two
  // categories would share one list key, and pages of one could pass for the other's.
  const list = identity(place, 'others', kind, query, category);
  // This view has no facets to page through, so that cursor stays null.
  const search = { query, category, facetAfter: null };
  // Until a kind is picked the third argument is false instead of a reader, so there is no request
  // to make.
  const pages = useMarketPages(list, market, kind !== null && ((api, cursor) => readSources(api, scope, search, kind, cursor)));
  const { answer, value = [], stale, turning } = pages;
  // Cards and the page turner are disabled while the list is stale or a page is turning, so
  // nothing is opened from an answer about to be replaced.
  const isSettled = !stale && !turning;
  const names = { KARVO_OBSERVED: uxText(language, 'found'), FIND_FOR_ME: t('tolvar.source.FIND_FOR_ME') } as const;
  // An empty but partial answer isn't reported as empty, since goods may exist that it doesn't
  // cover. Of several wanted cards only the first on the page is explained: with three, the second
  // and third go without. A missing total is shown as unknown, not as 0.
  return (
    <>
      <PillRow>
        {(['KARVO_OBSERVED', 'FIND_FOR_ME'] as const).map(each => (
          <BuyerCategoryPill key={each} title={names[each]} selected={each === kind} onPress={() => choose(each)} />
        ))}
      </PillRow>
      {kind && <ListState language={language} list={pages} isEmpty={!value.length && !answer?.partial} />}
      <Blockers values={answer?.blockers ?? []} t={t} audience="BUYER" language={language} />
      {value.map(source =>
        isWanted(source) ? (
          <WantedCard key={source.id} item={source} language={language} t={t} explained={source === value[0]} disabled={!isSettled} onOpen={() => onSource(source)} />
        ) : (
          <SourceCard key={source.id} full source={source} language={language} t={t} scope={list} enabled={isSettled} onPress={() => onSource(source)} />
        ),
      )}
      {answer && (
        <>
          <DetailDisclosure title={t('tolvar.map.updated')} identity={list}>
            <Notice text={t('tolvar.market.separateSources')} />
            <Value title={t('tolvar.market.observationCount')} value={answer.total_count ?? t('tolvar.unknown')} />
            <Value date timeZone={deviceTimeZone()} title={t('tolvar.map.updated')} value={answer.server_time} />
          </DetailDisclosure>
          {answer.partial && <Notice text={t('tolvar.scope.partial')} />}
        </>
      )}
      <PageTurner page={pages} disabled={!isSettled} />
    </>
  );
}

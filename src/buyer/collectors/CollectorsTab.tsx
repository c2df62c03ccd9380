import { identity } from '../../base/ids';
import { rows } from '../../runtime/answers';
import type { RunnerProfile } from '../../runtime/records/runners';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { PageTurner } from '../../ui/business/PageTurner';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { type PageKept, usePages } from '../../ui/page/usePages';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { type BuyerDesk, BuyerPage, type BuyerTabProps, keptView, ofMarket, scopeOf } from '../desk';
import { ObservedCard, Tile, Tiles } from '../catalogue';
import { bs, ListState, ShoppingSearch } from '../kit';
import { TrustedRunners } from '../runners';
import { completionText } from '../words';
import { CollectorCard, CollectorHead } from './CollectorCard';
import { collectorText } from './words';

/** Whose finds somebody looks through, and how far they have come. */
type Reading = { readonly runner?: RunnerProfile | undefined; readonly query: string; readonly page?: PageKept | undefined };
const first: Reading = { query: '' };
const readingAt = ({ present, view, look }: BuyerDesk, venue: string) => keptView(view, look, identity('runners', present.key, venue), first);

type FindsProps = { desk: BuyerDesk; venue: string; runner: RunnerProfile };

/** What one market runner has seen there, to be ordered like any goods. */
function Finds({ desk, venue, runner }: FindsProps) {
  const { present, market } = desk;
  const { language, t } = present;
  const key = identity(present.key, venue, runner.id);
  const [{ query: sought, page: kept }, keep] = readingAt(desk, venue);
  const pages = usePages(
    key,
    market,
    async (api, { query = '', ...page }) => {
      const { results, next_offset } = await api.karvoObservations(venue, { ...page, observer_id: runner.id, query });
      return { items: results.filter(find => find.venue_id === venue && find.observer_id === runner.id), has_more: next_offset != null };
    },
    { query: sought },
    { kept, keep: page => keep({ page }) },
  );
  const finds = ofMarket(market, pages);
  const [typed, type] = useKeyed(key, sought);
  const search = () => {
    finds.look({ query: typed.trim() });
    keep({ query: typed.trim(), page: undefined });
  };
  const { value: found, failure, turning } = finds;
  const isSettled = failure === undefined && !turning;
  return (
    <>
      <CollectorHead person={runner} />
      <ZunaText role="heading" style={bs.heading}>
        {collectorText(language, 'finds')}
      </ZunaText>
      <ShoppingSearch language={language} value={typed} onChange={type} onSearch={search} />
      <ListState language={language} list={finds} />
      <Tiles>
        {found?.map(find => (
          <Tile key={find.id}>
            <ObservedCard
              item={find}
              scope={key}
              enabled={isSettled}
              stale={failure !== undefined}
              language={language}
              t={t}
              onOpen={() => {
                desk.look({ selected: { ...find, market_id: venue } });
                desk.show('offer', desk.about);
              }}
            />
          </Tile>
        ))}
      </Tiles>
      <PageTurner page={finds} disabled={!isSettled} />
      <ZunaText style={bs.muted}>{t('tolvar.karvo.profileHonesty')}</ZunaText>
    </>
  );
}

/** The runners of a market, and what each of them has seen there. */
export function CollectorsTab({ desk }: BuyerTabProps) {
  const { present, market } = desk;
  const { language, t } = present;
  const scope = scopeOf(desk);
  const venue = scope?.venue ?? '';
  const [{ runner }, keep] = readingAt(desk, venue);
  const open = (next?: RunnerProfile) => keep({ ...first, runner: next, page: undefined });
  const pages = usePages(identity(present.key, venue), market, venue && (async (api, page) => {
    const answer = await api.karvoProfiles(venue, page);
    return { items: rows(answer).filter(profile => profile.venue_id === venue), has_more: 'has_more' in answer ? answer.has_more : undefined };
  }));
  const profiles = ofMarket(market, pages);
  const { value: found, failure, turning } = profiles;
  return (
    <BuyerPage
      desk={desk}
      title={collectorText(language, runner ? 'detailTitle' : 'title')}
      location={scope?.venueName}
      back={runner && (() => open(undefined))}
      pageKey={runner?.id ?? ''}
    >
      {runner ? (
        <Finds key={runner.id} desk={desk} venue={venue} runner={runner} />
      ) : (
        <>
          <ZunaText style={bs.muted}>{collectorText(language, 'intro')}</ZunaText>
          <ListState language={language} list={profiles} />
          {found?.map(profile => (
            <CollectorCard
              key={profile.id}
              person={profile}
              language={language}
              facts={[t('tolvar.karvo.completed'), profile.completed_collection_count ?? 0, t(`tolvar.karvo.${profile.available ? 'available' : 'unavailable'}`)].join(' · ')}
              disabled={turning || failure !== undefined}
              onOpen={() => open(profile)}
            />
          ))}
          <PageTurner page={profiles} disabled={turning} />
          <ZunaText style={bs.muted}>{completionText(language, 'collectorHelp')}</ZunaText>
          <DetailDisclosure title={collectorText(language, 'additional')} identity={identity(present.key, venue)} keepMounted={false}>
            <TrustedRunners present={present} venue={venue} />
          </DetailDisclosure>
        </>
      )}
    </BuyerPage>
  );
}

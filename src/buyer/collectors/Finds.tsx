/*
 * Shows what one runner has seen in a market, with a search and pages that continue from an
 * offset. The runner, the last search and the page reached are kept together in the desk's view,
 * so they outlast this component. `runnerAt` changes the runner and starts the rest afresh, while
 * `Finds` updates the search and the page. Opening a find selects it on the desk and then shows it
 * as an offer.
 */
import { identity } from '../../base/ids';
import type { MarketObservation } from '../../runtime/records/finds';
import type { RunnerProfile } from '../../runtime/records/runners';
import { productName } from '../../ui/business/goods';
import { PageTurner } from '../../ui/business/PageTurner';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Status } from '../../ui/controls/Status';
import { Value } from '../../ui/controls/Value';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useIsPlain } from '../../ui/look/useLook';
import { type PageKept, useCursorPages } from '../../ui/page/usePages';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { businessDate } from '../../ui/words/dates';
import type { TextKey, Translate } from '../../ui/words/language';
import { unitPrice } from '../../ui/words/money';
import { ObservedCard, Tile, Tiles } from '../catalogue';
import { type BuyerDesk, keptView, ofMarket } from '../desk';
import { bs, ListState, ShoppingSearch } from '../kit';
import { CollectorHead } from './CollectorCard';
import { collectorText } from './words';

/** Whose finds somebody looks through, and how far they have come. */
type Reading = { readonly runner?: RunnerProfile | undefined; readonly query: string; readonly page?: PageKept | undefined };
/**
 * The key holds the person and the market, so each market has its own reading. Before anything is
 * kept, there is no runner and the search is empty.
 */
const readingAt = ({ present, view, look }: BuyerDesk, venue: string) =>
  keptView<Reading>(view, look, identity('runners', present.key, venue), { query: '' });

/** The runner whose finds are on view, and the way to those of another one, or of none. */
export function runnerAt(desk: BuyerDesk, venue: string) {
  const [{ runner }, keep] = readingAt(desk, venue);
  // The search and the page belong to the finds of the former runner, so both are reset along with
  // the choice. Called without a runner, it leaves none chosen.
  return [runner, (next?: RunnerProfile) => keep({ runner: next, query: '', page: undefined })] as const;
}

type SeenProps = { find: MarketObservation; language: string; t: Translate; disabled: boolean; onOpen: () => void };

/** Something that a runner saw, in the plain look: also how sure they are of it, and what they say of it. */
const SeenCard = ({ find, language, t, disabled, onOpen }: SeenProps) => {
  // Moments are told in the time zone of the find where it names one, so they fit the hours of the
  // market rather than those of the reader.
  const date = (moment: string | null | undefined) => businessDate(moment, language, find.operating_timezone ?? undefined);
  // `disabled` speaks for the whole list; each find must also have a source that is expressly
  // usable. One that doesn't say can be read but not opened.
  return (
    <Card userText title={productName(find, language, t)}>
      <Value title={t('tolvar.price')} value={unitPrice(find.observed_price, find, language)} />
      <Status value={find.freshness} t={t} />
      <Value title={t('tolvar.created')} value={date(find.observed_at)} />
      <Value title={t('tolvar.expires')} value={date(find.expires_at)} />
      <Value title={t('tolvar.karvo.stockConfidence')} value={find.availability_confidence && t(`tolvar.karvo.confidence.${find.availability_confidence}` as TextKey)} />
      {find.recommendations?.map(tag => <Notice key={tag} text={t(`tolvar.karvo.tag.${tag}` as TextKey)} />)}
      <Button title={t('tolvar.details')} disabled={disabled || find.usable_source !== true} onPress={onOpen} />
    </Card>
  );
};

type Props = { desk: BuyerDesk; venue: string; runner: RunnerProfile };

/** What one market runner has seen there, to be ordered like any goods. */
export function Finds({ desk, venue, runner }: Props) {
  const { present, market } = desk;
  const { language, t } = present;
  // With the runner in the key, pages and typed text are never shared between two runners of the
  // same market.
  const key = identity(present.key, venue, runner.id);
  // `sought` is the search that was last sent, while `typed` below is what stands in the field.
  // Typing alone therefore loads nothing.
  const [{ query: sought, page: kept }, keep] = readingAt(desk, venue);
  // The cursor is a plain offset here, and the first page has none, so it starts at 0. The kept
  // page is handed in, and each new one is written back to the view.
  const pages = useCursorPages(
    key,
    market,
    async (api, { query = '', after: offset = 0, ...page }) => {
      const { results, next_offset } = await api.karvoObservations(venue, { ...page, offset, observer_id: runner.id, query });
      // The answer is held to this market and this runner once more. The next offset is passed on
      // as it came, not counted from the finds that are left, so dropped rows don't shift the
      // following page.
      return { items: results.filter(find => find.venue_id === venue && find.observer_id === runner.id), next_offset };
    },
    { query: sought },
    { kept, keep: page => keep({ page }) },
  );
  const finds = ofMarket(market, pages);
  // The field starts with the kept search, so somebody who comes back sees which words the finds
  // belong to.
  const [typed, type] = useKeyed(key, sought);
  // The trimmed text goes both to the list and to the view: `  figs ` is sought and kept as
  // `figs`. The kept page is cleared because its offset counted through the finds of the former
  // search.
  const search = () => {
    finds.look({ query: typed.trim() });
    keep({ query: typed.trim(), page: undefined });
  };
  const { value: found, stale, turning } = finds;
  // While the finds are stale or turning, they stay in view but can be neither opened nor turned
  // further.
  const isSettled = !stale && !turning;
  // The market is added under `market_id`, since a find itself carries it as `venue_id`. The find
  // is selected before the offer is shown, so that the offer has something to show.
  const open = (find: MarketObservation) => {
    desk.look({ selected: { ...find, market_id: venue } });
    desk.show('offer', desk.about);
  };
  if (useIsPlain()) {
    return (
      <Card userText title={runner.public_name ?? ''}>
        <Field title={t('tolvar.search')} value={typed} onChange={type} />
        <Button title={t('tolvar.search')} disabled={turning} onPress={search} />
        <ListState language={language} list={finds} />
        {found?.map(find => (
          <SeenCard key={find.id} find={find} language={language} t={t} disabled={!isSettled} onOpen={() => open(find)} />
        ))}
        <PageTurner page={finds} disabled={!isSettled} />
      </Card>
    );
  }
  // The tiles also learn whether the finds are stale, apart from whether they can be opened. The
  // note on how far profiles can be relied on comes last here, while the plain look has it above
  // the list of runners.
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
              stale={stale}
              language={language}
              t={t}
              onOpen={() => open(find)}
            />
          </Tile>
        ))}
      </Tiles>
      <PageTurner page={finds} disabled={!isSettled} />
      <ZunaText style={bs.muted}>{t('tolvar.karvo.profileHonesty')}</ZunaText>
    </>
  );
}

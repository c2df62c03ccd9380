/*
 * Reads the public places of one market so that labels can name them. For each page it fetches the
 * market and its map directory together, refuses the answer unless both agree, and turns the
 * features into choices with a title and a target. The target carries the directory revision, so a
 * choice stays tied to the state it was read from. Without a market there is nothing to read.
 */
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { flag, listOf, maybe, type Of, record, text, whole } from '../../base/schema';
import { nameIn, usable } from '../../runtime/answers';
import { Names } from '../../runtime/records';
import { useCursorPages } from '../../ui/page/usePages';
import type { Work } from '../../ui/page/Workplace';
import { marketMapKind } from '../../ui/words/marketMap';
import { publicLocationText } from '../../ui/words/publicLocation';

const Feature = record({ id: text, kind: text, label: text, display_names: maybe(Names), trading_point_id: maybe(text) });
const Directory = record({
  market_id: text,
  directory_revision: whole,
  server_as_of: maybe(text),
  items: listOf(Feature),
  has_more: maybe(flag),
  next_after: maybe(text),
});

/** A public place of a market that a label can name. */
type PublicPlace = {
  readonly id: string;
  readonly title: string;
  readonly target: {
    readonly market_id: string;
    readonly object_type: 'MARKET' | 'ZONE' | 'LOCATION';
    readonly object_id: string;
    readonly directory_revision: number;
  };
};

const pageSize = 30;
/**
 * Features of these kinds become a ZONE target; the rest become a LOCATION.
 */
const zones = ['PARKING_ZONE', 'LOADING_ZONE', 'WAITING_ZONE', 'HANDOFF_ZONE'];

/** Nobody's own stall stands on such labels. */
const isPublic = ({ kind, trading_point_id }: Of<typeof Feature>): boolean => kind !== 'TRADING_POINT' && !trading_point_id;

/** The market itself and its public places, a page at a time, and which of them were chosen. */
export function usePublicPlaces(key: string, work: Work, market: string | undefined) {
  const { language } = work;
  return useCursorPages(
    identity(key, market),
    work,
    market &&
      (async (api, page) => {
        // The two answers are fetched side by side, so the market may change between them. The
        // revision check below catches that.
        const [place, answer] = await Promise.all([api.market(market), api.marketMapFeatures(market, { ...page, limit: pageSize })]);
        const { items, directory_revision, market_id, ...more } = usable(Directory, answer);
        // Both answers must be about the market asked for and carry the same revision.
        const isCurrent = place.id === market && market_id === market && directory_revision === place.revision;
        // One stall among the items, or more items than were asked for, rejects the whole page
        // instead of being filtered out.
        const isWhole = place.venue_facts?.kind === 'MARKET' && items.length <= pageSize && items.every(isPublic);
        ensure(isCurrent && isWhole, 'PUBLIC_LABEL_DIRECTORY_SCOPE_CHANGED');

        // The type stands before the id, as in ZONE:17, so equal ids of different types don't
        // collide in the choice.
        const placeOf = (object_type: PublicPlace['target']['object_type'], object_id: string, title: string): PublicPlace => ({
          id: `${object_type}:${object_id}`,
          title,
          target: { market_id: market, object_type, object_id, directory_revision },
        });
        const itself = `${publicLocationText(language, 'marketLabel')} · ${nameIn(place, language)}`;
        const features = items.map(({ id, kind, label, display_names }) =>
          placeOf(zones.includes(kind) ? 'ZONE' : 'LOCATION', id, `${display_names?.[language] ?? label} · ${marketMapKind(language, kind)}`),
        );
        // The market leads the first page only, where there is no cursor yet. A full first page
        // therefore has 31 choices and later ones at most 30.
        return { ...more, market: nameIn(place, language), items: [...(page.after ? [] : [placeOf('MARKET', market, itself)]), ...features] };
      }),
  );
}

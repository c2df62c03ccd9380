import { useState } from 'react';
import { identity } from '../../base/ids';
import { randomUuid } from '../../platform/crypto';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwner } from '../../ui/hooks/useOwner';
import { useCommerceChanges } from '../../ui/page/useCommerceChanges';
import { useCursorPages, usePages } from '../../ui/page/usePages';
import { useUnfinished } from '../../ui/page/useUnfinished';
import type { Work } from '../../ui/page/Workplace';
import { createOwnPointsReader, type FoundPoints, isElsewhere, type OwnCityRow, readOwnCities, type Search } from './points';

const lookEverywhere: Search = { query: '' };

/** The cities in which a person has points, and what a search in one of them finds. */
export function useOwnPoints(work: Work) {
  const { actor, session } = work;
  const { generation } = session;
  const { api } = useOwner();
  const person = identity(actor);
  const [denied, setDenied] = useKeyed(identity(person, work.revision), false);

  const cities = usePages(person, work, !denied && actor && ((owner, page) => readOwnCities(owner, actor, page)));
  // Back on the map, also in a dead spot, they are where they looked last.
  const [last, keep] = useUnfinished<OwnCityRow | undefined>({ actor }, 'city of own points', undefined);
  const listed = cities.value?.find(({ id }) => id === last?.id);
  const isWhole = cities.value && !cities.next && !cities.previous;
  const city = denied ? undefined : (listed ?? (isWhole ? undefined : last));

  const there = identity(person, city?.id);
  const [search, look] = useKeyed(there, lookEverywhere);
  const [selected, select] = useKeyed<string | null>(there, null);
  const [read] = useState(() => createOwnPointsReader(randomUuid));
  const points = useCursorPages<FoundPoints>(
    identity(there, search),
    work,
    city && ((owner, { after }) => read(owner, actor, city, search, after === undefined ? undefined : String(after))),
  );

  const reload = () => {
    cities.reload();
    // A page of a search that has changed is refused for good: the search begins again.
    if (isElsewhere(points.failure)) points.look();
    else points.reload();
  };
  const watched = actor && generation !== null ? { projection: 'SELLER_OWN_ONLY' as const, actor, generation } : undefined;
  useCommerceChanges(api, watched, work.active, reload, () => setDenied(true));

  const { answer, failure } = points;
  return {
    denied,
    cities: {
      ...cities,
      chosen: city ? [city] : [],
      /** Chosen again, a city is looked at as a whole. */
      choose(row?: OwnCityRow) {
        if (row) keep(row);
        look(lookEverywhere);
        select(null);
      },
    },
    city,
    points,
    search,
    /** Looks from the first page on; for the same, it looks again. */
    look(next: Partial<Search>) {
      look(latest => ({ ...latest, ...next }));
      points.look();
    },
    selected,
    select,
    point: points.value?.find(({ trading_point_id }) => trading_point_id === selected),
    /** Whoever can't be asked may know more by now. */
    stale: answer !== undefined && (answer.last_known === true || failure !== undefined || Boolean(session.error)),
  };
}

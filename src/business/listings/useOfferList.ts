import { useState } from 'react';
import { identity } from '../../base/ids';
import { type Session, useRead } from '../../ui/page/useRead';
import type { OfferPlace } from './place';
import { allOffers, type OfferQuery, readOffers } from './reads';

/** The offers of a place as the seller looks through them. While they aren't `shown` nothing is asked. */
export function useOfferList(key: string, place: OfferPlace, session: Session, shown: boolean) {
  const [text, type] = useState('');
  const [query, look] = useState(allOffers);
  const read = useRead(identity(key, query), session, shown && (api => readOffers(api, place, query)));
  return {
    ...read,
    /** What stands in the search box. */
    text,
    type,
    query,
    /** Nothing but the first page was asked for yet. */
    isFresh: query === allOffers,
    /** Looks for other offers, from the first page on; for the same ones, it looks again. */
    ask(next: Partial<OfferQuery>) {
      look(latest => ({ ...latest, offset: 0, ...next }));
      read.reload();
    },
  };
}

export type OfferListing = ReturnType<typeof useOfferList>;

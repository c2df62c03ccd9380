import { useState } from 'react';
import { usePages } from '../../ui/page/usePages';
import type { Session } from '../../ui/page/useRead';
import type { OfferPlace } from './place';
import { readOffers } from './reads';

const allOffers = { q: '', status: null as string | null };

/** The offers of a place as the seller looks through them. While they aren't `shown` nothing is asked. */
export function useOfferList(key: string, place: OfferPlace, session: Session, shown: boolean) {
  const [text, type] = useState('');
  const pages = usePages(key, session, shown && ((api, page) => readOffers(api, place, page)), allOffers);
  return {
    ...pages,
    /** What stands in the search box. */
    text,
    type,
    /** Nothing else was looked for yet. */
    isFresh: pages.query === allOffers,
  };
}

export type OfferListing = ReturnType<typeof useOfferList>;

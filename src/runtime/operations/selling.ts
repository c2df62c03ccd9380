/*
 * Ties the calls about a business's offers, its portions of orders, offers of work and an order's
 * payment workspace to their server paths. Most entries are rows, and those under
 * `/businesses/{business}` take the business as their first argument. Three are functions: one
 * picks among several photo paths, one passes its reading through `clocked`, and one hands over to
 * a method of the runtime and checks the receipt it returns.
 */
import { as } from '../../base/schema';
import { usable } from '../answers';
import { Created, listed } from '../records';
import { OfferRevision, SellerOffer, SellerOfferPreview } from '../records/offers';
import { FulfillmentHistoryEntry, SellerPortion, SellerPortionRow } from '../records/portions';
import { VisibilityReceipt, WorkOffer } from '../records/workOffers';
import type { OfferStage } from '../runtime';
import { clocked, inList } from './clientClock';
import { at, get, getWithQuery, type Operations, post, put } from './row';

/** What a business offers, the portions of orders that it prepares, and the offers of work. */
export const selling = {
  sellerOffers: getWithQuery('/businesses/{business}/offers', listed(SellerOffer), { limit: 20, offset: 0 }),
  sellerOffer: get('/businesses/{business}/offers/{offer}', SellerOffer),
  sellerOfferHistory: get('/businesses/{business}/offers/{offer}/revisions', listed(OfferRevision)),
  sellerPreview: get('/businesses/{business}/offers/{offer}/preview', SellerOfferPreview),
  createOffer: post('/businesses/{business}/offers', Created),
  updateOffer: put('/businesses/{business}/offers/{offer}'),
  offerState: post('/businesses/{business}/offers/{offer}/state'),
  freshness: post('/businesses/{business}/offers/{offer}/freshness'),
  primaryPhoto: post('/businesses/{business}/offers/{offer}/primary-photo'),
  supplementalPhoto: post('/businesses/{business}/offers/{offer}/supplemental-photo'),
  duplicateOffer: post('/businesses/{business}/offers/{offer}/duplicate', Created),
  resubmitOffer: post('/businesses/{business}/offers/{offer}/resubmit'),
  bindInitialOfferPlace: post('/businesses/{business}/offers/{offer}/initial-place'),
  sourceThumbnail:
    runtime => (kind: string, source: string, revision: number, photo: string, presentation?: string) => {
      // The kind is tested first, so for a source that is no registered seller the presentation
      // has no say in the path. Each path is a whole template, because `at` would encode the
      // slashes of an inserted part.
      const path =
        kind !== 'REGISTERED_SELLER'
          ? at`/karvo/observations/${source}/photo/thumbnail`
          : presentation === 'SUPPLEMENTAL_PRESENTATION'
            ? at`/offers/${source}/supplemental-photos/${photo}/thumbnail`
            : at`/offers/${source}/primary-photo/thumbnail`;
      // `REGISTERED_SELLER`, `o1`, 3 and `p1` read `/offers/o1/primary-photo/thumbnail` with
      // `photo_id` `p1`. With `SUPPLEMENTAL_PRESENTATION` added, `p1` stands in the path, and the
      // query holds just the revision and the size.
      return runtime.read(path, presentation ? { revision, size: 256 } : { revision, photo_id: photo, size: 256 });
    },

  portions: getWithQuery('/businesses/{business}/fulfillment-portions', listed(SellerPortionRow)),
  fulfillment: get('/businesses/{business}/portions/{portion}/fulfillment', SellerPortion),
  fulfillmentHistory: get('/businesses/{business}/portions/{portion}/fulfillment/history', listed(FulfillmentHistoryEntry)),
  fulfill: post('/businesses/{business}/portions/{portion}/fulfillment/{action}'),
  sellerReoffer: post('/businesses/{business}/portions/{portion}/seller-work-offers'),
  employeeOffer: post('/businesses/{business}/portions/{portion}/merchant-staff-offers'),
  // The steps run from the inside out: `clocked` starts the reading and works on the answer with
  // `inList`, and only then does `usable` check the list. No query is sent.
  workOffers: (runtime, now) => async () =>
    usable(listed(WorkOffer), await clocked(now, () => runtime.read('/work-offers'), inList)),
  workDecision: post('/work-offers/{offer}/{decision}'),
  // This goes through the runtime's own `offerVisibility` rather than `read` or `mutate`. The
  // receipt is awaited before `as` sees it, so a failed call rejects with its own error.
  offerVisibility: runtime => async (kind: string, offer: string, generation: number, stage: OfferStage) =>
    as(VisibilityReceipt, await runtime.offerVisibility(kind, offer, generation, stage)),
  sellerPaymentWorkspace: get('/businesses/{business}/orders/{order}/payment-workspace'),
  sellerPaymentAction: post('/businesses/{business}/orders/{order}/payment-workspace/{action}'),
} satisfies Operations;

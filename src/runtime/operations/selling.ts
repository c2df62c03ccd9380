import { clocked, inList } from './clientClock';
import { at, get, list, type Operations, post, put } from './row';

/** What a business offers, the portions of orders that it prepares, and the offers of work. */
export const selling = {
  sellerOffers: list('/businesses/{business}/offers', { limit: 20, offset: 0 }),
  sellerOffer: get('/businesses/{business}/offers/{offer}'),
  sellerOfferHistory: get('/businesses/{business}/offers/{offer}/revisions'),
  sellerPreview: get('/businesses/{business}/offers/{offer}/preview'),
  createOffer: post('/businesses/{business}/offers'),
  updateOffer: put('/businesses/{business}/offers/{offer}'),
  offerState: post('/businesses/{business}/offers/{offer}/state'),
  freshness: post('/businesses/{business}/offers/{offer}/freshness'),
  primaryPhoto: post('/businesses/{business}/offers/{offer}/primary-photo'),
  supplementalPhoto: post('/businesses/{business}/offers/{offer}/supplemental-photo'),
  duplicateOffer: post('/businesses/{business}/offers/{offer}/duplicate'),
  resubmitOffer: post('/businesses/{business}/offers/{offer}/resubmit'),
  bindInitialOfferPlace: post('/businesses/{business}/offers/{offer}/initial-place'),
  sourceThumbnail:
    runtime => (kind: string, source: string, revision: number, photo: string, presentation?: string) => {
      const path =
        kind !== 'REGISTERED_SELLER'
          ? at`/karvo/observations/${source}/photo/thumbnail`
          : presentation === 'SUPPLEMENTAL_PRESENTATION'
            ? at`/offers/${source}/supplemental-photos/${photo}/thumbnail`
            : at`/offers/${source}/primary-photo/thumbnail`;
      return runtime.read(path, presentation ? { revision, size: 256 } : { revision, photo_id: photo, size: 256 });
    },

  portions: list('/businesses/{business}/fulfillment-portions'),
  fulfillment: get('/businesses/{business}/portions/{portion}/fulfillment'),
  fulfillmentHistory: get('/businesses/{business}/portions/{portion}/fulfillment/history'),
  fulfill: post('/businesses/{business}/portions/{portion}/fulfillment/{action}'),
  sellerReoffer: post('/businesses/{business}/portions/{portion}/seller-work-offers'),
  employeeOffer: post('/businesses/{business}/portions/{portion}/merchant-staff-offers'),
  workOffers: (runtime, now) => () => clocked(now, () => runtime.read('/work-offers'), inList),
  workDecision: post('/work-offers/{offer}/{decision}'),
  offerVisibility: runtime => runtime.offerVisibility,
  sellerPaymentWorkspace: get('/businesses/{business}/orders/{order}/payment-workspace'),
  sellerPaymentAction: post('/businesses/{business}/orders/{order}/payment-workspace/{action}'),
} satisfies Operations;

/*
 * Ties the calls about a business, its members, points, venues, profile drafts and market places
 * to their paths, one row per call. A row pairs a path template with the record its answer is read
 * as; rows such as `inviteMember` or `configureModules` name no record. Reading and changing a
 * draft share one record: `ProfileDraft` serves read, save, apply and withdraw,
 * `MarketPlaceRequest` serves read, save, submit and withdraw, and `MarketParticipation` serves
 * read, save and submit. A change to such a record therefore reaches its whole group. Receiving
 * instructions differ, since the read expects `maybe(ReceivingInstruction)` and the write
 * `ConfiguredInstruction`.
 */
import { maybe } from '../../base/schema';
import { Business, Created, listed, Membership, OperationsContext, TradingPoint } from '../records';
import { PickingPermission, PointSubscription } from '../records/offers';
import {
  AvailablePlace,
  ConfiguredInstruction,
  GrantFacility,
  History,
  MarketParticipation,
  MarketPlaceRequest,
  PartnerApplication,
  PointContactRecord,
  PreferredKarvoPage,
  ProfileDraft,
  ReceivingInstruction,
  Revision,
} from '../records/setup';
import { PaymentCapabilities, VenueWorkspace } from '../records/venue';
import { get, getWithQuery, post, put } from './row';

/**
 * One object given as the third argument to the rows for grant facilities, profile drafts, place
 * requests, market participations and the three histories read as `History`, so a new limit here
 * changes them together. Other query rows, such as `businesses`, `points` and `marketPlaces`, do
 * not get it. Unlike the object of the same name in the buyer's table it carries no offset.
 */
const page = { limit: 20 };

/** A business with its people, points, drafts and places in markets. */
export const business = {
  businesses: getWithQuery('/businesses', listed(Business)),
  business: get('/businesses/{business}', Business),
  createBusiness: post('/businesses', Created),
  memberships: get('/memberships', listed(Membership)),
  acceptMembership: post('/memberships/{membership}/accept'),
  operationsContext: get('/businesses/{business}/operations/context', OperationsContext),
  configureModules: put('/businesses/{business}/operations/modules'),
  points: getWithQuery('/businesses/{business}/trading-points', listed(TradingPoint)),

  businessMembers: getWithQuery('/businesses/{business}/members', listed(Membership)),
  inviteMember: post('/businesses/{business}/members'),
  updateMember: put('/businesses/{business}/members/{member}'),
  revokeMember: post('/businesses/{business}/members/{member}/revoke'),
  memberHistory: get('/businesses/{business}/members/{member}/revisions', listed(Revision)),
  grantFacilities: getWithQuery('/businesses/{business}/members/facility-options', listed(GrantFacility), page),

  receivingInstructions: get('/businesses/{business}/points/{point}/receiving-instructions', maybe(ReceivingInstruction)),
  configureReceiving: put('/businesses/{business}/points/{point}/receiving-instructions', ConfiguredInstruction),
  sellerSubscription: get('/businesses/{business}/points/{point}/subscription', PointSubscription),
  venueWorkspace: get('/businesses/{business}/points/{point}/venue-workspace', VenueWorkspace),
  venueCapabilities: get('/businesses/{business}/points/{point}/payment-capabilities', PaymentCapabilities),
  declareVenueCapabilities: put('/businesses/{business}/points/{point}/payment-capabilities'),
  proposeVenueCorrection: post('/businesses/{business}/points/{point}/venue-corrections'),
  onboarding: get('/businesses/{business}/venues/{venue}/onboarding', PartnerApplication),
  onboardingStep: put('/businesses/{business}/venues/{venue}/onboarding/steps/{step}', PartnerApplication),
  onboardingSubmit: post('/businesses/{business}/venues/{venue}/onboarding/submit', PartnerApplication),
  onboardingDocument: post('/businesses/{business}/venues/{venue}/onboarding/documents', Created),
  pointContact: get('/onboarding/businesses/{business}/points/{point}/contact', PointContactRecord),
  savePointContact: put('/onboarding/businesses/{business}/points/{point}/contact'),
  sellerPreferredKarvo: getWithQuery('/businesses/{business}/points/{point}/preferred-karvo', PreferredKarvoPage),
  setSellerPreferredKarvo: put('/businesses/{business}/points/{point}/preferred-karvo/{runner}'),
  courierPickingPermission: get('/courier/businesses/{business}/points/{point}/picking-permission', PickingPermission),
  setCourierPickingPermission: put('/courier/businesses/{business}/points/{point}/picking-permission', PickingPermission),

  profileDrafts: getWithQuery('/businesses/{business}/profile-drafts', listed(ProfileDraft), page),
  profileDraft: get('/businesses/{business}/profile-drafts/{draft}', ProfileDraft),
  profileDraftHistory: getWithQuery('/businesses/{business}/profile-drafts/{draft}/revisions', History, page),
  saveProfileDraft: put('/businesses/{business}/profile-drafts/{draft}/draft', ProfileDraft),
  applyProfileDraft: post('/businesses/{business}/profile-drafts/{draft}/apply', ProfileDraft),
  withdrawProfileDraft: post('/businesses/{business}/profile-drafts/{draft}/withdraw', ProfileDraft),

  marketPlaces: getWithQuery('/businesses/{business}/markets/{market}/available-places', listed(AvailablePlace)),
  placeRequests: getWithQuery('/businesses/{business}/market-place-requests', listed(MarketPlaceRequest), page),
  placeRequest: get('/businesses/{business}/market-place-requests/{request}', MarketPlaceRequest),
  placeRequestHistory: getWithQuery('/businesses/{business}/market-place-requests/{request}/revisions', History, page),
  savePlaceRequest: put('/businesses/{business}/market-place-requests/{request}/draft', MarketPlaceRequest),
  submitPlaceRequest: post('/businesses/{business}/market-place-requests/{request}/submit', MarketPlaceRequest),
  withdrawPlaceRequest: post('/businesses/{business}/market-place-requests/{request}/withdraw', MarketPlaceRequest),
  marketParticipations: getWithQuery('/businesses/{business}/market-participations', listed(MarketParticipation), page),
  marketAssociatedPlaces: getWithQuery('/businesses/{business}/market-participations/available-places', listed(AvailablePlace)),
  marketParticipation: get('/businesses/{business}/market-participations/{participation}', MarketParticipation),
  marketPlacementHistory: getWithQuery('/businesses/{business}/market-participations/{participation}/revisions', History, page),
  saveMarketPlacement: put('/businesses/{business}/market-participations/{participation}/draft', MarketParticipation),
  submitMarketPlacement: post('/businesses/{business}/market-participations/{participation}/submit', MarketParticipation),
};

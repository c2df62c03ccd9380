/*
 * Ties the calls about runners' tasks, payments and observations, and about choosing and
 * dispatching a runner for an order, to their server paths. Most entries are rows that only state
 * a method, a path and perhaps a schema and a default query. Four are functions: two pass their
 * reading through `clocked` before `usable` checks it, and two build a path or query from optional
 * arguments.
 */
import type { JsonObject } from '../../base/json';
import { usable } from '../answers';
import { listed } from '../records';
import { MarketObservation, ObservationPage } from '../records/finds';
import { CollectionFeedback, RunnerDispatch, RunnerDispatchPreview, RunnerProfile, RunnerSelection, RunnerTask, TrustedRunners, WorkSettings } from '../records/runners';
import { WorkOffer } from '../records/workOffers';
import type { Query } from '../runtime';
import { clocked, inList, inTasks } from './clientClock';
import { at, get, getWithQuery, type Operations, post, put } from './row';

/**
 * Shared by `karvoTasks` and `karvoProfiles`. A caller's query replaces it whole, so giving only
 * `{ offset: 20 }` sends no limit.
 */
const page = { limit: 20, offset: 0 };

/** A market runner's tasks, places and finds, and the service that buyers ask of runners. */
export const runner = {
  // The reading is handed over as a function, so `clocked` decides when it starts. `usable` gets
  // what `clocked` returns, not the raw answer.
  competingKarvoOffers: (runtime, now) => async () =>
    usable(listed(WorkOffer), await clocked(now, () => runtime.read('/karvo/competing-offers'), inList)),
  competingKarvoDecision: post('/karvo/competing-offers/{offer}/{decision}'),
  // Works like `competingKarvoOffers`, but with `inTasks` for this answer and with a query that
  // the caller may give.
  karvoTasks:
    (runtime, now) =>
    async (query: Query = page) =>
      usable(listed(RunnerTask), await clocked(now, () => runtime.read('/karvo/tasks', query), inTasks)),
  karvoTask: get('/karvo/tasks/{task}', RunnerTask),
  karvoPropose: post('/karvo/tasks/{task}/proposals'),
  karvoEta: post('/karvo/tasks/{task}/recalculate-eta'),
  karvoSourcing: post('/karvo/tasks/{task}/sourcing/{action}'),
  karvoPayments: get('/karvo/tasks/{task}/payments'),
  karvoPaymentAction: post('/karvo/tasks/{task}/payments/{action}'),
  karvoMe: get('/karvo/me?venue_id={venue?}', WorkSettings),
  karvoContext: put('/karvo/context', WorkSettings),
  karvoSubscription: get('/karvo/subscription?venue_id={venue}'),
  keldoraTabletopContext: get('/runtime-tabletop-context'),
  keldoraTabletopSelect: post('/runtime-tabletop-location'),

  karvoObservations: getWithQuery('/karvo/observations?venue_id={venue}', ObservationPage),
  karvoObservation: get('/karvo/observations/{observation}?venue_id={venue}', MarketObservation),
  // One function serves a new observation and the refresh of a known one; an empty id counts as
  // new. The readback test can't take these paths from the table and repeats both, so a change
  // here has to be made there too.
  karvoObserve: runtime => (body: JsonObject, observation?: string) =>
    runtime.mutate(observation ? at`/karvo/observations/${observation}/refresh` : '/karvo/observations', body),
  ownObservations: getWithQuery('/karvo/observations/mine'),
  observationPlaces: getWithQuery('/karvo/observation-places'),
  observationCategories: get('/karvo/observation-categories?venue_id={venue}'),
  observationProducts: getWithQuery('/karvo/observation-products'),
  observationFacts: post('/karvo/observations/{observation}/facts'),
  // The parameter's name is also the query key, so renaming it changes the request. Its 0 is sent
  // as well, whereas an optional place in a row's query is left out when it is 0.
  observationHistory:
    runtime =>
    (observation: string, after_revision = 0) =>
      runtime.read(at`/karvo/observations/${observation}/history`, { after_revision, limit: 20 }),
  observationDuplicates: get('/karvo/observations/{observation}/duplicates'),
  catalogProposal: post('/karvo/catalog-proposals'),
  catalogProposals: get('/karvo/catalog-proposals?venue_id={venue}&after={after}&limit=20'),

  karvoProfiles: getWithQuery('/karvo/profiles?venue_id={venue}', listed(RunnerProfile), page),
  karvoSelection: get('/orders/{order}/venue-groups/{group}/karvo-selection?driver_id={runner}', RunnerSelection),
  selectKarvo: post('/orders/{order}/venue-groups/{group}/primary-karvo'),
  karvoCandidate: post('/orders/{order}/karvo-candidates/{candidate}/{decision}'),
  trustedKarvo: get('/karvo/trusted?venue_id={venue}', TrustedRunners),
  trustKarvo: post('/karvo/trusted/{venue}/{runner}'),
  reviewKarvo: post('/karvo/reviews/{venue}/{runner}'),
  karvoFeedback: get('/orders/{order}/venue-groups/{group}/karvo-feedback', CollectionFeedback),
  karvoDispatch: get('/orders/{order}/venue-groups/{group}/karvo-dispatch', RunnerDispatch),
  karvoDispatchPreview: get('/orders/{order}/venue-groups/{group}/karvo-dispatch/preview', RunnerDispatchPreview),
  startKarvoDispatch: post('/orders/{order}/venue-groups/{group}/karvo-dispatch'),
} satisfies Operations;

/*
 * Covers a courier's settings, offers, current and past assignments and the way to a pickup. Plain
 * rows pair a path with a record. Offers and navigation are functions, the first because it needs
 * the clock, the second because its path varies.
 */
import { usable } from '../answers';
import { listed } from '../records';
import { CourierWork } from '../records/delivery';
import { WorkSettings } from '../records/runners';
import { WorkOffer } from '../records/workOffers';
import type { Query } from '../runtime';
import { clocked, inList } from './clientClock';
import { at, get, type Operations, post, put } from './row';

export const courier = {
  courier: get('/courier/me', WorkSettings),
  courierContext: put('/courier/context', WorkSettings),
  // Stamps before checking, so `usable` sees offers that already carry `client_clock`. Asked at
  // 1000 and received at 1250, an offer gets `received_monotonic_ms` 1250 and `round_trip_ms` 250.
  courierOffers: (runtime, now) => async () =>
    usable(listed(WorkOffer), await clocked(now, () => runtime.read('/courier/offers'), inList)),
  acceptOffer: post('/courier/offers/{offer}/accept'),
  declineOffer: post('/courier/offers/{offer}/decline'),
  assignment: get('/courier/assignment'),
  courierHistory: get('/courier/assignments/history', listed(CourierWork)),
  cancel: post('/courier/assignments/{assignment}/cancel-before-arrival'),
  // An empty `stage`, the default, reads the navigation as a whole; a given one is added as the
  // last path segment. `query` comes first, so a caller with only a stage passes `undefined`
  // before it.
  navigation:
    runtime =>
    (assignment: string, query?: Query, stage = '') =>
      runtime.read(
        stage
          ? at`/courier/assignments/${assignment}/pickup-navigation/${stage}`
          : at`/courier/assignments/${assignment}/pickup-navigation`,
        query,
      ),
  navigate: post('/courier/assignments/{assignment}/pickup-navigation/{stage}'),
} satisfies Operations;

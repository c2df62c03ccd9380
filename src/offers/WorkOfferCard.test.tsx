/*
 * Renders offer cards under fake timers and a faked position on screen, and checks the countdown,
 * which answers are possible, and which stages are reported to the server. The three callbacks are
 * shared mocks, cleared before each test. The card gets a translator that returns its key, so
 * texts and button names are looked up by key.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { monotonicNow } from '../platform/clock';
import { bringToFront } from '../testing/foreground';
import { MediaViewportContext } from '../ui/page/mediaViewport';
import { ExecutorOffer } from './executor/ExecutorOffer';
import { anOffer } from './testing';
import { type OfferContent, WorkOfferCard } from './WorkOfferCard';
import type { WorkOffer } from '../runtime/records/workOffers';

const onDecision = vi.fn<(kind: string, decision: object) => void>();
const onRefresh = vi.fn<() => void>();
const onVisibility = vi.fn<(stage: string) => Promise<{ stage?: string }>>();

/**
 * The reading is taken at this moment and without delay, so the countdown begins with its full
 * time. The given facts come last and can replace the clock too.
 */
const fresh = (facts: Partial<WorkOffer> = {}) =>
  anOffer({ client_clock: { received_monotonic_ms: monotonicNow(), round_trip_ms: 0 }, ...facts });

/**
 * The visible part of the page is 600 high and begins at `top`, which decides whether the card
 * counts as on screen.
 */
const card = (offer: WorkOffer, top = 0, busy = false, Content?: OfferContent) => (
  <MediaViewportContext value={{ top, bottom: top + 600, epoch: 1, enabled: true }}>
    <WorkOfferCard offer={offer} actor="seller" t={key => key} {...{ Content, busy, onDecision, onRefresh, onVisibility }} />
  </MediaViewportContext>
);

/**
 * The asynchronous advance also lets promises settle between timers, which the reports to the
 * server need.
 */
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const button = (name: string) => screen.getByRole('button', { name: `tolvar.work.${name}` });
const isOff = (name: string) => button(name).getAttribute('aria-disabled') === 'true';
const stages = () => onVisibility.mock.calls.map(([stage]) => stage);

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  // Unless a test says otherwise, the server confirms the very stage that it was told.
  onVisibility.mockImplementation(async stage => ({ stage }));
  // Every element lies between 100 and 300 from the top: inside the range 0 to 600, outside 1000
  // to 1600.
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, 100, 300, 200));
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test('the time runs down by the second, and asks once for a new reading when it is over', async () => {
  const offer = fresh();
  const { rerender } = render(card(offer));
  // After 25 seconds 1:05 is left, so the offer began with 90 seconds.
  await pass(25_000);
  screen.getByText('1:05');
  fireEvent.click(button('accept'));
  expect(onDecision.mock.calls).toEqual([['accept', { generation: 1, reason: 'EXECUTOR_EXPLICIT_ACCEPT' }]]);

  // Together 91 seconds have passed, one more than the offer had.
  await pass(66_000);
  screen.getByText('tolvar.work.deadlineReached');
  expect([isOff('accept'), isOff('decline')]).toEqual([true, true]);
  // Becoming busy and free again with the same offer must not ask for a second reading.
  rerender(card(offer, 0, true));
  rerender(card(offer));
  expect(onRefresh).toHaveBeenCalledTimes(1);
});

test('an offer can be answered only as far as it may, and never while its time is unknown', async () => {
  const { rerender } = render(card(fresh({ can_accept: false })));
  expect([isOff('accept'), isOff('decline')]).toEqual([true, false]);
  // The explicit undefined replaces the clock that fresh() has put in.
  rerender(card(fresh({ client_clock: undefined })));
  screen.getByText('tolvar.work.clockUncertain');
  // This click must have no effect; the last line of the test checks that no decision came of it.
  fireEvent.click(button('decline'));
  rerender(card(fresh({ state: 'EXPIRED' })));
  screen.getByText('tolvar.work.noPenalty');
  expect(screen.queryByRole('button')).toBeNull();
  expect(onDecision).not.toHaveBeenCalled();
});

test('a courier reads the terms first, and can only accept', async () => {
  const terms = { family: 'DELIVERY', executor_family: 'COURIER', executor_detail: { earnings: '14', currency: 'TJS' } };
  // The fourth argument puts the executor's content in the place of the seller's.
  const toCourier = (facts: Partial<WorkOffer>) => card(fresh({ ...terms, ...facts }), 0, false, ExecutorOffer);
  const { rerender } = render(toCourier({}));
  screen.getByText('14 TJS');
  // The list of all buttons is compared, so a button to decline would fail here.
  expect(screen.getAllByRole('button').map(each => each.textContent)).toEqual(['tolvar.work.accept']);
  rerender(toCourier({ state: 'ACCEPTED' }));
  screen.getByText('tolvar.work.acceptedDuty');
});

test("somebody else's offer shows nothing, and is not reported as seen", async () => {
  // The cards are rendered for the actor "seller", so any other id makes the offer foreign.
  render(card(fresh({ actor_user_id: 'other' })));
  await pass(1000);
  expect(screen.queryByText('A-17')).toBeNull();
  expect(stages()).toEqual([]);
});

test('an offer counts as shown once the server knows that it arrived and the card is on screen', async () => {
  const offer = fresh();
  // With the visible part beginning at 1000, the card is out of sight: its arrival is reported,
  // its showing isn't.
  const { rerender } = render(card(offer, 1000));
  await pass(100);
  expect(stages()).toEqual(['DELIVERED']);
  // Just the next report fails, which is the first SHOWN.
  onVisibility.mockRejectedValueOnce(new Error('lost'));
  rerender(card(offer));
  await pass(100);
  expect(stages()).toEqual(['DELIVERED', 'SHOWN']);
  // Leaving the app and coming back gives the failed report another try.
  await bringToFront(false);
  await bringToFront(true);
  await pass(100);
  // A copy of the offer is a new object but the same offer, so it must not be reported again once
  // confirmed.
  rerender(card({ ...offer }));
  await pass(100);
  expect(stages()).toEqual(['DELIVERED', 'SHOWN', 'SHOWN']);
});

test('an arrival that the server did not confirm is not followed by a showing', async () => {
  // The call succeeds but names no stage, which doesn't count as a confirmation.
  onVisibility.mockResolvedValue({});
  render(card(fresh()));
  await pass(100);
  expect(stages()).toEqual(['DELIVERED']);
});

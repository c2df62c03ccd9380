import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { monotonicNow } from '../../platform/clock';
import { WorkVisualProvider } from '../../ui/work/WorkVisual';
import { anOffer } from '../testing';
import { WorkOfferCard } from '../WorkOfferCard';
import type { WorkOffer } from '../../runtime/records/workOffers';
import { ExecutorOffer } from './ExecutorOffer';

const task = (facts: Partial<WorkOffer> = {}) =>
  anOffer({
    family: 'KARVO',
    executor_detail: { executor: 'KARVO', earnings: '14', currency: 'TJS' },
    client_clock: { received_monotonic_ms: monotonicNow(), round_trip_ms: 0 },
    ...facts,
  });
const nothing = () => undefined;
const card = (offer: WorkOffer) => (
  <WorkVisualProvider role="COURIER">
    <WorkOfferCard Content={ExecutorOffer} offer={offer} actor="seller" t={key => key} onDecision={nothing} onRefresh={nothing} />
  </WorkVisualProvider>
);
const buttons = () => screen.getAllByRole('button').map(({ textContent }) => textContent);

test('at work an open offer is told in brief, and the terms of an accepted one are kept closed', () => {
  const { rerender } = render(card(task()));
  screen.getByText(/^1:[0-3]\d$/);
  expect(buttons()).toEqual(['tolvar.work.accept', 'tolvar.work.decline', 'Details']);
  rerender(card(task({ state: 'ACCEPTED' })));
  expect(screen.queryByText('14.00 TJS')).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'Work terms' }));
  screen.getByText('14.00 TJS');
});

/*
 * Renders usePriceList under an owner and checks how long its parts last. Delimiter and mapping
 * outlive the mounted hook until end() is called, whereas the match and the currency go with the
 * point. No file is picked in either test; what would be sent is read from optionsFor.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test } from 'vitest';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { Match } from './catalogue';
import { usePriceList } from './usePriceList';

const herb = (facts: Match['facts']): Match => ({ kind: 'category', id: 'herbs', title: 'Herbs', unit: 'bunch', facts });

const command = { run: async () => true };
/**
 * The default owner is made anew for each call. Two renders share what was typed only when they
 * are handed the same one.
 */
const priceList = (owner = anOwner({})) =>
  renderHook(({ point }) => usePriceList({ actor: 'ann' }, 'shop', point, command), {
    initialProps: { point: 'front' },
    wrapper: ({ children }: PropsWithChildren) => <OwnerContext value={owner}>{children}</OwnerContext>,
  });

test('how the columns are called waits for its person until the list is imported', () => {
  const owner = anOwner({});
  const { result, unmount } = priceList(owner);
  act(() => result.current.map('name', 'Товар'));
  act(() => result.current.setDelimiter(';'));
  unmount();
  // A new mount with the same owner: the values must have been kept outside the first hook's own
  // state.
  const next = priceList(owner);
  expect([next.result.current.mapping['name'], next.result.current.delimiter]).toEqual(['Товар', ';']);
  act(() => next.result.current.end());
  // Whoever comes back to the columns can still correct them.
  expect(next.result.current.mapping['name']).toBe('Товар');
  next.unmount();
  // The effect of end() shows in a fresh mount, which begins with the usual comma again instead of
  // ";".
  expect(priceList(owner).result.current.delimiter).toBe(',');
});

test('a typed currency gives way to the catalogue’s, and stays with its point', () => {
  const { result, rerender } = priceList();
  const sent = () => result.current.optionsFor('front', 1)['defaults'];
  act(() => result.current.setDefault.currency('USD'));
  act(() => result.current.setDefault.evidence_reference('List 7'));
  act(() => result.current.matchWith(herb({ category_id: 'herbs' })));
  expect(sent()).toEqual({ category_id: 'herbs', currency: 'USD', evidence_reference: 'List 7' });
  // matchWith writes into the same state as the typed currency, so TJS replaces USD. The match
  // before it had no currency and left USD standing.
  act(() => result.current.matchWith(herb({ category_id: 'herbs', currency: 'TJS' })));
  expect(sent()).toEqual({ category_id: 'herbs', currency: 'TJS', evidence_reference: 'List 7' });
  // Match and currency are keyed by the point, so both start blank and `given` drops the empty
  // currency. The evidence is kept under the business and stays.
  rerender({ point: 'back' });
  expect(sent()).toEqual({ evidence_reference: 'List 7' });
});

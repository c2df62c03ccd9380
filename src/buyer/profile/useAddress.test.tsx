/*
 * Checks that a draft keeps the address whole when the saved one changes underneath it. The typed
 * house number must not end up beside a street that was saved later.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Person } from '../../onboarding';
import type { SavedAddress } from '../../runtime/records/person';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { useAddress } from './useAddress';

/**
 * Holds only what `useAddress` reads of a person, so that each render can pass another saved
 * address.
 */
const useHome = (saved: SavedAddress) => useAddress({ session: { actor: 'ann' }, addresses: [saved], fields: {} } as object as Person, 'home');

test('nobody is led to half of one address and half of another', async () => {
  const home: SavedAddress = { id: 'home', street_or_area: 'Potters Street', house_or_building: '14' };
  const owner = anOwner({});
  const { result, rerender } = renderHook(useHome, { initialProps: home, wrapper: ({ children }) => <OwnerContext value={owner}>{children}</OwnerContext> });
  act(() => result.current.change({ house_or_building: '14a' }));
  expect(result.current).toMatchObject({ edited: true, overtaken: false, own: { ...home, house_or_building: '14a' } });
  // The street was never typed over, yet it stays the old one: the changed `revision` marks the
  // whole address as overtaken.
  rerender({ ...home, street_or_area: 'Caravan Avenue', house_or_building: '37' });
  expect(result.current).toMatchObject({ overtaken: true, own: { ...home, house_or_building: '14a' } });
});

/*
 * Checks that typed text outlives the search box through the owner's store, and that searching
 * clears it.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { BuyerDesk } from '../desk';
import { CatalogueSearchBox } from './CatalogueSearch';

const field = () => screen.getByRole<HTMLInputElement>('textbox');

test('what somebody has begun to look for is there again when they come back, until they look for it', () => {
  const desk = { present: { language: 'en', key: 'ann', actor: 'ann', t: (key: string) => key } } as unknown as BuyerDesk;
  // Both renders share this owner; with another one for each, the second box couldn't find the
  // text.
  const owner = anOwner({});
  const onSearch = vi.fn();
  const open = () =>
    render(
      <OwnerContext value={owner}>
        <CatalogueSearchBox desk={desk} scope={{ kind: 'CITY', country: 'TJ', city: 'dushanbe' }} search={{ query: '', category: null, facetAfter: null }} onSearch={onSearch} facets={null} loading />
      </OwnerContext>,
    );
  const first = open();
  fireEvent.change(field(), { target: { value: 'dill ' } });
  first.unmount();
  open();
  expect(field().value).toBe('dill ');
  fireEvent.click(screen.getByRole('button', { name: 'Search' }));
  // The space typed after the word is trimmed only on searching, so the field gave it back
  // unchanged before.
  expect(onSearch).toHaveBeenCalledWith({ query: 'dill', facetAfter: null });
  // The search passed in stays the same here, so without a draft the field falls back to its
  // query.
  expect(field().value).toBe('');
});

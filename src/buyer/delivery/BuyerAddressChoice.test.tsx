/*
 * Checks that the hint to save an address appears only once the person is known to have none.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { BuyerDesk } from '../desk';
import { BuyerAddressChoice } from './BuyerAddressChoice';
import { noDestination } from './destination';

// The last column counts the hints: a person who is loading or failed to load has no `value`,
// which is different from an empty address list.
test.each([
  ['nobody knows yet who they are', { loading: true }, 0],
  ['that can’t be read', { failure: new Error('Network Error') }, 0],
  ['they have none', { value: { actor_user_id: 'ann' } }, 1],
])('a buyer is told to save an address where %s', (_, person, times) => {
  render(<BuyerAddressChoice person={person as BuyerDesk['person']} value={noDestination} set={() => undefined} />);
  expect(screen.queryAllByText('qel.chooseAddressHelp')).toHaveLength(times);
});

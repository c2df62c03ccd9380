/*
 * Renders two agreed lines that are closed for typing and checks that each quantity stands with
 * its own goods.
 */
import { render, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { SellerPortion } from '../../../runtime/records/portions';
import { InBusiness } from '../../../testing/business';
import { PreparationLine } from './PreparationLine';

const lines = [['Dill', '2'], ['Mint', '3']].map(([name, requested_quantity]) => ({
  id: name!,
  snapshot: { snapshot: { name, unit: 'kg' }, quantity: { requested_quantity } },
}));

// The search starts at the name Mint and stays within its parent, so the 2 kg of Dill can't
// satisfy it. getByText throws when it finds no match or several.
test('what was agreed says of which goods, also where nothing is typed about them', () => {
  const order = { id: 'portion', status: 'READY', lines } as object as SellerPortion;
  render(
    <InBusiness>
      {lines.map(line => (
        <PreparationLine key={line.id} line={line} order={order} open={false} preparation={{ shown: {} } as never} />
      ))}
    </InBusiness>,
  );
  expect(within(screen.getByText('Mint').parentElement!).getByText('3 kg')).toBeTruthy();
});

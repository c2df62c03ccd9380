/*
 * Renders one order of the inbox and expects the name of each of its goods on the screen.
 */
import { render, screen } from '@testing-library/react';
import { test } from 'vitest';
import { InBusiness } from '../../testing/business';
import { InboxOrder } from './Inbox';

test('an order is told from the others by its goods', () => {
  const lines = [
    { id: '1', name: 'Dill', names: { ru: 'Укроп' } },
    { id: '2', name: 'Melon' },
  ];
  const order = { id: 'a', order_id: 'o', business_id: 'shop', current_revision: 1, lines };
  // Neither the order nor the empty `current` has a point id, so the two compare as equal and the
  // point simply has no name.
  render(
    <InBusiness>
      <InboxOrder order={order} current={{} as Parameters<typeof InboxOrder>[0]['current']} onPress={() => undefined} />
    </InBusiness>,
  );
  for (const name of ['Dill', 'Melon']) screen.getByText(name);
});

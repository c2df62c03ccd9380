import { render, screen } from '@testing-library/react';
import { test } from 'vitest';
import { InBusiness } from '../../testing/business';
import { OrderCard } from './Inbox';

test('an order is told from the others by its goods', () => {
  const lines = [
    { id: '1', name: 'Dill', names: { ru: 'Укроп' } },
    { id: '2', name: 'Melon' },
  ];
  const order = { id: 'a', order_id: 'o', business_id: 'shop', current_revision: 1, lines };
  render(
    <InBusiness>
      <OrderCard order={order} current={{} as Parameters<typeof OrderCard>[0]['current']} onPress={() => undefined} />
    </InBusiness>,
  );
  screen.getByText('Dill, Melon');
});

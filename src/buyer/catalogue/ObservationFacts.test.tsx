/*
 * Renders one observation in Russian and checks how its price, quantity range and wholesale tier
 * are written.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ObservationFacts } from './ObservationFacts';

test('prices and quantities that a runner saw are written as their reader writes them', () => {
  const quantity_observation = { kind: 'RANGE', minimum: '2.5', maximum: '10', unit: 'kg' };
  const wholesale = { tiers: [{ minimum_quantity: '7.5', unit_price: '5.2' }] };
  const seen = { id: 'a', revision: 1, observed_price: '5.50', currency_code: 'TJS', unit: 'kg', quantity_observation, wholesale };
  // The translator returns its keys, so the expected texts come from the number and unit
  // formatting, such as 5.2 becoming 5,20.
  render(<ObservationFacts value={seen} language="ru" t={key => key} />);
  for (const text of ['5,50 TJS / кг', '2,5–10 кг', 'От 7,5 кг', '5,20 TJS / кг']) expect(screen.queryByText(text), text).not.toBeNull();
});

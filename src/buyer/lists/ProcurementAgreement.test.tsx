/*
 * Renders accepted terms with a delivery window in UTC and checks that both ends are written in
 * the device's time zone.
 */
import { render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ProcurementAgreement } from './ProcurementAgreement';

test('buyers read by their own clock when their goods are to come', () => {
  // Set before rendering, which reads the zone. Dushanbe is at UTC+5, so 05:00Z has to read 10:00
  // and 07:00Z has to read 12:00.
  vi.stubEnv('TZ', 'Asia/Dushanbe');
  const preferences = { delivery_from: '2026-12-24T05:00:00Z', delivery_until: '2026-12-24T07:00:00Z' };
  render(<ProcurementAgreement language="en" accepted={{ goods_budget: '10.00', currency: 'TJS', preferences }} />);
  expect(screen.getByText(/ — /).textContent).toMatch(/10:00.* — .*12:00/);
});

import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { Overtaken } from './unsaved';

const nothing = () => undefined;

test('what somebody else has saved is told as people say it', () => {
  const seen = { amount: '2.5', note: 'Fresh', active: true };
  const draft = { overtaken: true, seen, values: { ...seen, amount: '3.5', note: 'Washed', active: false }, record: { ...seen, note: '' }, rebase: nothing };
  const titles = { amount: 'Amount', note: 'Note', active: 'In force' };
  render(<Overtaken draft={draft} disabled={false} titles={titles} />);
  expect(screen.getAllByText(/saved now/).map(({ textContent }) => textContent)).toEqual([
    '2.5 (saved now) · 3.5 (yours)',
    '— (saved now) · Washed (yours)',
    'Yes (saved now) · No (yours)',
  ]);
});

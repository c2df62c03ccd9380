import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { OrderCardProps } from '../desk';
import { orderCards } from './orderCards';

const t = (key: string) => (key === 'tolvar.blocker.SCALE_BROKEN' ? 'The scale is broken' : key);

test('among the details of an order stands what keeps its sellers from going on', () => {
  const { Content } = orderCards.find(({ name }) => name === 'packing')!;
  const card = { desk: { present: { t, language: 'en' } }, at: { order: { fulfillment: { blockers: ['SCALE_BROKEN'] } } } };
  render(<Content {...(card as unknown as OrderCardProps)} />);
  expect(screen.queryByText('The scale is broken')).not.toBeNull();
});

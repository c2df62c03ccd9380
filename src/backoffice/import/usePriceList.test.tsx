import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Match } from './catalogue';
import { usePriceList } from './usePriceList';

const herb = (facts: Match['facts']): Match => ({ kind: 'category', id: 'herbs', title: 'Herbs', unit: 'bunch', facts });

test('a typed currency gives way to the catalogue’s, and stays with its point', () => {
  const command = { run: async () => true };
  const { result, rerender } = renderHook(({ point }) => usePriceList('shop', point, command), { initialProps: { point: 'front' } });
  const sent = () => result.current.optionsFor('front', 1)['defaults'];
  act(() => result.current.setDefault.currency('USD'));
  act(() => result.current.setDefault.evidence_reference('List 7'));
  act(() => result.current.matchWith(herb({ category_id: 'herbs' })));
  expect(sent()).toEqual({ category_id: 'herbs', currency: 'USD', evidence_reference: 'List 7' });
  act(() => result.current.matchWith(herb({ category_id: 'herbs', currency: 'TJS' })));
  expect(sent()).toEqual({ category_id: 'herbs', currency: 'TJS', evidence_reference: 'List 7' });
  rerender({ point: 'back' });
  expect(sent()).toEqual({ evidence_reference: 'List 7' });
});

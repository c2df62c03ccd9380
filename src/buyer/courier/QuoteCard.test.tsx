/*
 * Checks that QuoteCard asks for a quote to the order's own delivery place when its buyer has no
 * saved address that matches.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { OrderCardProps } from '../desk';
import { QuoteCard } from './QuoteCard';

test('an order that goes to none of its buyer’s addresses is brought where it says itself', () => {
  const quote = vi.fn();
  // `run` calls the action at once with an api that knows only `quote`, so the click reaches the
  // spy without any waiting.
  const desk = {
    present: { actor: 'ann', language: 'en', t: (key: string) => key },
    person: { value: { actor_user_id: 'ann' } },
    command: { outdates: () => false, run: (act: (api: object) => unknown) => act({ quote }) },
  };
  const delivery = { country_code: 'TJ', city_id: 'dushanbe', address: 'Rudaki 5', lat: '38.5', lon: '68.7', floor: 3 };
  // Without `qel_protocol_revision` the button needs neither a saved address nor a confirmed
  // phone. The null stair trips take the default '1' of noDestination, which is expected below as
  // the number 1.
  const at = { order: { id: 'o', context_generation: 1, current_revision: 1, data: { delivery: { ...delivery, required_stair_trips: null } } }, quotes: [] };
  render(
    <OwnerContext value={anOwner({})}>
      <QuoteCard {...({ desk, at } as unknown as OrderCardProps)} />
    </OwnerContext>,
  );
  fireEvent.click(screen.getByRole('button', { name: 'tolvar.requestQuote' }));
  expect(quote).toHaveBeenCalledWith('o', expect.objectContaining({ destination: expect.objectContaining({ ...delivery, required_stair_trips: 1 }) }));
});

/*
 * Renders the runners of a market with a made-up owner and desk, one runner being chosen already.
 * It checks that the list and the finds stand on the page together, and that opening a find
 * selects it with its market.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { BuyerDesk, BuyerView } from '../desk';
import { KarvoProfileDiscovery } from './CollectorsTab';

test('in the plain look, runners stand beside what one of them saw, and how sure they are of it', async () => {
  const jamshed = { id: 'jamshed', venue_id: 'bazaar', public_name: 'Jamshed', available: true };
  // `usable_source` has to be true here, or the details button would be disabled and the click
  // would do nothing.
  const find = { id: 'figs', revision: 1, venue_id: 'bazaar', observer_id: 'jamshed', product_name: 'Figs', availability_confidence: 'LOW', recommendations: ['SEASONAL'], usable_source: true };
  // The second find has another observer, so `Finds` must drop it. Otherwise the confidence and
  // the tag would appear twice.
  const owner = anOwner({
    karvoProfiles: async () => [jamshed],
    karvoObservations: async () => ({ results: [find, { ...find, id: 'nuts', observer_id: 'somebody' }] }),
    trustedKarvo: async () => ({ venue_id: 'bazaar', relations: [] }),
  });
  // `t` gives back its key, so the checks below look for keys instead of words.
  const present = { language: 'en', key: 'ann', actor: 'ann', active: true, revision: 1, t: (key: string) => key };
  const [look, show] = [vi.fn(), vi.fn()];
  // This key must equal what `readingAt` builds from `runners`, the person's key and the market.
  // With any other key no runner would be chosen and no finds shown.
  const catalogueViews: BuyerView['catalogueViews'] = [['["runners","ann","bazaar"]', { runner: jamshed }]];
  const desk = { present, market: { active: true, revision: 1 }, view: { catalogueViews }, look, show } as unknown as BuyerDesk;
  // Waiting inside `act` lets the answers arrive and be drawn before anything is checked.
  await act(async () => {
    render(
      <OwnerContext value={owner}>
        <KarvoProfileDiscovery desk={desk} venue="bazaar" />
      </OwnerContext>,
    );
  });
  for (const text of ['tolvar.karvo.available', 'tolvar.karvo.confidence.LOW', 'tolvar.karvo.tag.SEASONAL']) expect(screen.getAllByText(text)).toHaveLength(1);
  fireEvent.click(screen.getByRole('button', { name: 'tolvar.details' }));
  expect(look).toHaveBeenCalledWith({ selected: { ...find, market_id: 'bazaar' } });
});

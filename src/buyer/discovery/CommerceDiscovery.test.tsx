/*
 * Renders CommerceDiscovery with a fake owner whose commerceSearch gives back one venue, and with
 * the map replaced by a spy. `look` mounts it and returns the callbacks together with `asked`,
 * which reads the latest search request. The tests press buttons by their accessible names and
 * then check the request, the text or the callback. As `t` returns its key, many expected texts
 * are translation keys.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { JsonObject } from '../../base/json';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { Present } from '../../ui/page/Presence';
import { CommerceDiscovery } from './CommerceDiscovery';

/**
 * vi.mock is lifted above the imports, so `map` has to be hoisted as well or the factory would
 * read it too early.
 */
const { map } = vi.hoisted(() => ({ map: vi.fn((_props: object) => null) }));
vi.mock('../../maps/views', () => ({ BusinessCommerceMap: map }));

const here = { country_code: 'TJ', city_id: 'dushanbe' };
const home = { lat: '38.56', lon: '68.79' };

/**
 * The async act lets the search started by a press answer before the test goes on.
 */
const press = async (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));

/** Ann looks around a market, as buyers see it or in the plain look. */
async function look(colored: boolean) {
  // The epoch is echoed from the request; the rest is fixed, so filters change what is asked but
  // not what is found.
  const commerceSearch = vi.fn(async ({ search_epoch }: JsonObject) => ({
    results: [{ ...here, venue_id: 'bazaar', name: 'Green Bazaar', distance_km: 0.9, find_for_me: [{ product_id: 'rice', name: 'Rice' }] }],
    filters: ['OPEN_NOW', 'SUPERMARKET'],
    generation: 'g',
    search_epoch,
    scope: { ...here, venue_id: 'bazaar' },
    map_and_list_share_results: true,
  }));
  const session = { generation: 1, revision: 1 };
  const present = { key: 'ann', actor: 'ann', active: true, revision: 1, session, language: 'en', t: (key: string) => key } as Present;
  const onVenue = vi.fn();
  const onSource = vi.fn();
  await act(async () => {
    render(
      <OwnerContext value={anOwner({ commerceSearch, watchCommerceChanges: () => () => undefined })}>
        <CommerceDiscovery colored={colored} present={present} country="TJ" city="dushanbe" destination={home} initialVenue="bazaar" onVenue={onVenue} onStorefront={vi.fn()} onSource={onSource} />
      </OwnerContext>,
    );
  });
  // `asked` is a function because the filter test reads the request again after the second press.
  return { onVenue, onSource, asked: () => commerceSearch.mock.lastCall![0] };
}

test.each([true, false])('places are looked for around the recipient, who stands on the map (as buyers see it: %s)', async colored => {
  const { onVenue, asked } = await look(colored);
  expect([asked(), map.mock.lastCall![0]]).toMatchObject([{ recipient_destination: home }, { destination: home }]);
  await press('tolvar.map.openVenue');
  expect(onVenue).toHaveBeenCalledOnce();
});

test('buyers read how far a place is before they open its details', async () => {
  await look(true);
  expect(screen.queryByText('0.9 tolvar.map.km')).not.toBeNull();
});

test('what nobody has at a place can be asked for from its list, whatever the server calls it', async () => {
  // `initialVenue` has already picked the bazaar, so its sources are listed without a press.
  const { onSource } = await look(true);
  await press('tolvar.details · Rice');
  expect(onSource).toHaveBeenCalledWith(expect.objectContaining(here), expect.objectContaining({ product_id: 'rice', source_type: 'FIND_FOR_ME' }));
});

test.each([
  ['tolvar.map.filter.OPEN_NOW', 'open_now'],
  ['tolvar.map.filter.SUPERMARKET', 'venue_kind'],
])('the filter %s is taken off by another press', async (filter, part) => {
  const { asked } = await look(true);
  await press('Filters');
  await press(filter);
  expect(asked()).toHaveProperty(part);
  await press(filter);
  expect(asked()).not.toHaveProperty(part);
});

// @vitest-environment node
import { createHash } from 'node:crypto';
import { expect, test } from 'vitest';
import { publicLocationCode, publicLocationResponse } from '../../src/runtime/publicLocation';
import { demoBusinesses } from '../demo';
import { demoMarkets } from '../market/places';
import { service } from '../testing';

/**
 * One service for all the tests here; each signs in whom it needs.
 */
const core = service();
const market = demoMarkets.keldora.id;

test('each person finds the points at which they work, by city, words and area', async () => {
  const [owner, seller] = [await core.person('owner'), await core.person('seller')];
  const query = { country_code: 'TJ', city_id: demoMarkets.keldora.city_id, search_epoch: 'e1', limit: 20 };
  const labels = async (person: typeof owner, more = {}) => {
    const { data } = await person.ask('/commerce-map/own-points', { ...query, ...more });
    return (data['results'] as { point_label: string }[]).map(({ point_label }) => point_label);
  };
  // The owner and the seller send the same query, so the difference comes from who asks and not
  // from what is asked.
  expect(await labels(owner)).toEqual(['Row 4, stall 12', 'Row 7, stall 3', 'Gate 2, kiosk 5']);
  expect(await labels(seller)).toEqual(['Row 4, stall 12']);
  expect(await labels(owner, { query: 'fountain' })).toEqual(['Row 4, stall 12']);
  // The city still matches, but no point lies in this box: the area narrows the result further and
  // doesn't replace the other conditions.
  expect(await labels(owner, { min_lon: 0, max_lon: 1, min_lat: 0, max_lat: 1 })).toEqual([]);
});

test('a label on a gate leads to it, and says nothing private', async () => {
  const owner = await core.person('owner');
  const { data } = await owner.read(`/markets/${market}/map-bundle`);
  const { features } = JSON.parse(String(data['content_json']));
  // The digest is taken over the very string that was sent. Parsing it and writing it as JSON
  // again could give other characters and another digest.
  expect(createHash('sha256').update(String(data['content_json'])).digest('hex')).toBe(data['content_sha256']);
  const gate = features.find(({ kind }: { kind: string }) => kind === 'ENTRANCE');
  const raw_code = `ZUNA:MAP:1:LOCATION:${market}:${gate.id}`;
  const answer = await owner.ask(`/markets/${market}/location-code/resolve`, { raw_code });
  // The answer goes through the same reader that the app has in `src/runtime`, so its shape is
  // checked along with the name.
  expect(publicLocationResponse(answer.data, publicLocationCode(raw_code, market)).name).toBe('Gate 1');
});

test('the way to the stairs is too narrow for a trolley', async () => {
  const owner = await core.person('owner');
  const path = `/businesses/${demoBusinesses.greens.id}/markets/${market}`;
  const { data } = await owner.read(`${path}/map-bundle`);
  const { nodes } = JSON.parse(String(data['content_json']));
  const node = (name: string) => nodes.find(({ label }: { label: string }) => label.startsWith(name)).id;
  // Both revisions have to be the ones that the directory has now, or the answer is 409 before any
  // way is looked for. Whoever raises them there has to raise them here.
  const query = { directory_revision: 3, topology_revision: 2, from_node: node('Gate 1'), to_node: node('Stairs') };
  const way = async (mode: string) => (await owner.ask(`${path}/map-guidance`, { ...query, mode })).data;
  // Two empty objects match any two steps: what counts is that there are exactly two.
  expect(await way('WALK')).toMatchObject({ state: 'VERIFIED_PATH', steps: [{}, {}] });
  // Nodes and revisions are the same as for walking; only the mode differs, and it leaves out the
  // narrow steps.
  expect(await way('TROLLEY')).toMatchObject({ state: 'LANDMARK_ONLY', steps: [] });
  expect((await owner.ask(`${path}/map-guidance`, { ...query, topology_revision: 1, mode: 'WALK' })).status).toBe(409);
});

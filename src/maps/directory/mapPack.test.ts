// @vitest-environment node
import { createHash } from 'node:crypto';
import { expect, test } from 'vitest';
import { type CacheScope, MarketMapPackCache, type PackStore } from './mapPackCache';
import { validateMapPack } from './mapPack';

/**
 * One digit makes an id in the form of a UUID: 3 gives 30000000-0000-4000-8000-000000000000. Two
 * digits would make the first group nine long, and the id would be refused.
 */
const id = (digit: number) => `${digit}0000000-0000-4000-8000-000000000000`;
const [market, business, hall, gate, node, edge] = [1, 2, 3, 4, 5, 6].map(id) as [string, string, string, string, string, string];
/**
 * A true SHA-256, so packs made here pass the digest check unless a case falsifies it.
 */
const hash = async (text: string) => createHash('sha256').update(text).digest('hex');

/**
 * A small directory with a row of every sort, which passes as it stands. The Cyrillic label
 * matters: its three letters take six bytes, so the size in letters differs from the size in
 * bytes. The closure names the edge, which is permitted, while naming the node is not.
 */
const whole = {
  format_version: 1,
  market_id: market,
  directory_revision: 1,
  topology_revision: 1,
  private_work_data: false,
  catalogue_included: false,
  projection: 'PUBLIC_INFRASTRUCTURE',
  business_id: null,
  features: [{ id: hall, kind: 'HALL', label: 'Зал' }, { id: gate, kind: 'ENTRANCE', label: 'Gate' }],
  nodes: [{ id: node, feature_id: hall, label: 'Hall' }],
  edges: [{ id: edge, from_node: node, to_node: node }],
  closures: [{ feature_id: edge }],
};

/**
 * Changes to the content are made before sealing, so digest and size still fit and the case
 * reaches the rule it is about. Changes to the head are spread last, over the computed fields, so
 * they can falsify even the digest or the size.
 */
async function packOf(content: object = {}, head: object = {}) {
  const content_json = JSON.stringify({ ...whole, ...content });
  return {
    market_id: market,
    directory_revision: 1,
    topology_revision: 1,
    content_json,
    content_sha256: await hash(content_json),
    byte_size: Buffer.byteLength(content_json),
    server_as_of: '2026-01-02T03:04:05Z',
    generation: 'a'.repeat(64),
    state: 'CURRENT_DIRECTORY_SNAPSHOT',
    authorizes_handoff: false,
    authorizes_arrival: false,
    ...head,
  };
}

// Each row changes the sealed content or the header and names the code expected, or undefined when
// the pack must pass. The checks throw at the first rule broken, so a row has to satisfy every
// rule before its own. 'Token' is refused whatever its case, while 'Stock' passes because the
// other list of keys is matched exactly.
test.each<[what: string, content: object, head: object, code: string | undefined]>([
  ['nothing wrong', {}, { market: { name: 'M', country_code: 'TJ' }, feature_states: { [gate]: { state: 'CLOSED' } } }, undefined],
  ['an unknown field', {}, { owner: 1 }, 'MAP_PACK_UNKNOWN_OR_PRIVATE_HEADER'],
  ['its size in letters', {}, { byte_size: JSON.stringify(whole).length }, 'MAP_PACK_BINDING_OR_SIZE_INVALID'],
  ['a claim', {}, { authorizes_arrival: true }, 'MAP_PACK_BINDING_OR_SIZE_INVALID'],
  ['another digest', {}, { content_sha256: 'b'.repeat(64) }, 'MAP_PACK_CORRUPTED'],
  ['another business', { business_id: business }, {}, 'MAP_PACK_PROJECTION_INVALID'],
  ['sources that are no list', {}, { attribution: 'ZUNA' }, 'TOLVAR_ANSWER_UNUSABLE'],
  ['a secret within', {}, { limits: { a: [{ Token: 1 }] } }, 'MAP_PACK_PRIVATE_CONTENT'],
  ['a word that only sounds private', {}, { limits: { Stock: 1 } }, undefined],
  ['one place twice', { features: [whole.features[0], whole.features[0]] }, {}, 'MAP_PACK_FEATURE_SCOPE_INVALID'],
  ['a point of somebody', { features: [{ ...whole.features[0], trading_point_id: gate }] }, {}, 'MAP_PACK_FEATURE_SCOPE_INVALID'],
  ['a stop without a place', { nodes: [{ id: node, feature_id: edge }] }, {}, 'MAP_PACK_NODE_SCOPE_INVALID'],
  ['a way for staff', { edges: [{ ...whole.edges[0], service_only: true }] }, {}, 'MAP_PACK_EDGE_SCOPE_INVALID'],
  ['a closed stop', { closures: [{ feature_id: node }] }, {}, 'MAP_PACK_CLOSURE_SCOPE_INVALID'],
  ['a state of nothing', {}, { feature_states: { [edge]: { state: 'CLOSED' } } }, 'MAP_PACK_FEATURE_STATE_SCOPE_INVALID'],
])('a directory with %s', async (_what, content, head, code) => {
  // No business is given, so the public projection is expected and a pack carrying a business_id
  // fails.
  const check = validateMapPack(await packOf(content, head), { market }, hash);
  // toThrow with a string looks for it within the message. The cases that pass both keep the two
  // features of `whole`.
  if (code) await expect(check).rejects.toThrow(code);
  else expect((await check).features).toHaveLength(2);
});

/**
 * Keeps pointers and assets in two maps, which tests can count and alter directly. The `io` object
 * is handed out as well, so that a test can replace one of its methods.
 */
function store() {
  const [pointers, assets] = [new Map<string, string>(), new Map<string, string>()];
  const io: PackStore = {
    hash,
    readPointer: async key => pointers.get(key) ?? null,
    writePointer: async (key, value) => void pointers.set(key, value),
    removePointer: async key => void pointers.delete(key),
    readAsset: async name => assets.get(name) ?? null,
    writeAsset: async (name, text) => void assets.set(name, text),
    removeAsset: async name => void assets.delete(name),
  };
  const scope: CacheScope = { app: 'ZUNA_BUSINESS', actor: 'a', generation: 's1', market };
  // Every call builds a new cache over the same maps, so what it finds must come from the store
  // and not from an earlier cache's memory.
  const open = (own = {}) => new MarketMapPackCache({ ...scope, ...own }, io, () => true);
  return { pointers, assets, io, open };
}

test('the last good directory is kept, for its scope alone, until it is taken back', async () => {
  const { pointers, assets, open } = store();
  const cache = open();
  await cache.accept(await packOf(), cache.beginRead());
  // A second directory under the same scope must replace the first: one pointer and one asset
  // remain, not two.
  await cache.accept(await packOf({}, { generation: 'c'.repeat(64) }), cache.beginRead());
  expect([pointers.size, assets.size]).toEqual([1, 1]);
  expect(await open().lastKnown()).toMatchObject({ last_known: true, wire: { generation: 'c'.repeat(64) } });
  // Market and actor are the same here; a different generation in the scope is enough to find
  // nothing.
  expect(await open({ generation: 's2' }).lastKnown()).toBeNull();
  const [name] = assets.keys();
  // One added space is enough to make the stored text differ from what was accepted, and reading
  // it must throw rather than return it.
  assets.set(name!, `${assets.get(name!)} `);
  await expect(open().lastKnown()).rejects.toThrow('MAP_PACK_CACHE_CORRUPTED');
  // Revoking has to work on the damaged entry too, and leave neither pointer nor asset behind.
  await open().revoke();
  expect([pointers.size, assets.size]).toEqual([0, 0]);
});

test('a directory that is overtaken or half stored leaves the last one in place', async () => {
  const { io, assets, open } = store();
  const cache = open();
  await cache.accept(await packOf(), cache.beginRead());
  const newer = await packOf({}, { generation: 'c'.repeat(64) });
  // Not awaited on purpose: the beginRead on the next line must come while this accept is under
  // way, which makes its read the older one. Awaited here, it would finish first and nothing would
  // be overtaken.
  const late = cache.accept(newer, cache.beginRead());
  cache.beginRead();
  await expect(late).rejects.toThrow('MAP_PACK_SCOPE_CHANGED');

  const { writePointer } = io;
  // Writes the pointer and then fails, so the store already holds the new pointer when the error
  // is reported. The working method is put back before the throw, so just this one write fails and
  // later ones go through.
  io.writePointer = async (key, value) => {
    await writePointer(key, value);
    io.writePointer = writePointer;
    throw new Error('full');
  };
  // A full phone shows what it can't keep.
  expect(await cache.accept(newer, cache.beginRead())).toMatchObject({ wire: { generation: 'c'.repeat(64) }, last_known: false });
  // The first pack must be the one found again, with no asset left over from the failed attempt.
  // The size is read after lastKnown has settled, since the elements are evaluated in order.
  expect([await open().lastKnown(), assets.size]).toMatchObject([{ wire: { generation: 'a'.repeat(64) } }, 1]);
});

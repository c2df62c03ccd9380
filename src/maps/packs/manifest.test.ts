/*
 * Checks the pure rules of the manifest module on small handmade manifests: which files may be
 * downloaded, which chunks a first install takes, and which routing graphs go with them. The
 * helpers build valid rows, and each case overrides just what it is about.
 */
import { expect, test } from 'vitest';
import {
  getBootstrapMapPackChunkIds,
  type MapPackManifest,
  pickRoutingGraphArtifacts,
  selectChunks,
  validateProductionMapPackArtifactContract,
} from './manifest';

const core = 'https://core.test/api';
/**
 * The blanks and capitals show that the status is compared trimmed and in lower case; one key is
 * enough as provenance.
 */
const trusted = { source_status: ' Production_Trusted ', source_provenance: { survey: 1 } };
const file = { download_url: `${core}/map-pack/a.zip`, size_bytes: 3, sha256: 'A'.repeat(64) };

// Each row lays its changes over a valid pair, so only the named check can fail. In the row with
// '..', the URL parser resolves the path to /api/users, which lies outside /api/map-pack/.
test.each([
  ['nothing wrong', {}, {}, undefined],
  ['an unreviewed source', { source_status: 'draft' }, {}, 'map_artifact_source_not_production_trusted'],
  ['no provenance', { source_provenance: {} }, {}, 'map_artifact_provenance_missing'],
  ['an open connection', {}, { download_url: 'http://core.test/api/map-pack/a' }, 'map_artifact_https_required'],
  ['another service', {}, { download_url: 'https://else.test/api/map-pack/a' }, 'map_artifact_core_origin_required'],
  ['a path that leaves the packs', {}, { download_url: `${core}/map-pack/../users` }, 'map_artifact_core_origin_required'],
  ['a broken size', {}, { size_bytes: 1.5 }, 'map_artifact_size_invalid'],
  ['no digest', {}, { sha256: 'abc' }, 'map_artifact_sha256_invalid'],
])('a file with %s', (_what, manifest, artifact, code) => {
  const check = () => validateProductionMapPackArtifactContract({ ...trusted, ...manifest }, { ...file, ...artifact }, core);
  if (code) expect(check).toThrow(code);
  else expect(check).not.toThrow();
});

const chunk = (id: string, more = {}) => ({ id, available: true, download_url: id, ...more });
const graph = (id: string, more = {}) => ({ id, available: true, download_url: id, ...more });
const idsOf = (rows: readonly { id?: string }[]) => rows.map(({ id }) => id);

test('a first install takes the chunks that it needs, in their order', () => {
  expect(getBootstrapMapPackChunkIds({ bootstrap_chunk_ids: ['a', ' a ', ''] })).toEqual(['a']);
  const chunks = [chunk('late', { order: 2 }), chunk('next', { order: 1 }), chunk('first'), chunk('other', { required: false })];
  // A chunk without an order counts as 0 and so precedes 1 and 2; the optional one is left out.
  expect(idsOf(selectChunks({ chunks }, []))).toEqual(['first', 'next', 'late']);
  // Once ids are wanted, they alone decide: the optional 'other' comes in, while 'first' and
  // 'next' stay out.
  expect(idsOf(selectChunks({ chunks, bootstrap_chunk_ids: ['late'] }, ['other']))).toEqual(['other', 'late']);
});

test('the graph of the country comes before those of its regions', () => {
  const regions = [graph('south', { chunk_ids: ['s'], required_for_bootstrap: true }), graph('north', { chunk_ids: ['n'] })];
  const regional: MapPackManifest = { routing_graph: { regions } };
  expect(idsOf(pickRoutingGraphArtifacts(regional, ['n']))).toEqual(['north']);
  // Both orders are 0, so the sort keeps the manifest's sequence, not that of the ids asked for.
  expect(idsOf(pickRoutingGraphArtifacts(regional, ['n', 's']))).toEqual(['south', 'north']);
  // No region has this chunk, so the one required for a first install stands in.
  expect(idsOf(pickRoutingGraphArtifacts(regional, ['elsewhere']))).toEqual(['south']);
  expect(idsOf(pickRoutingGraphArtifacts({ routing_graph: { ...graph('all'), regions } }, ['n']))).toEqual(['all']);
});

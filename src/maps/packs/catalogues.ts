/*
 * Reads catalogues from the core service and turns its answers into manifests. Refusals, timeouts
 * and answers for the wrong country or version mostly come back as manifests with available false
 * and an error code; offered turns these into exceptions for callers that can't go on. The error
 * codes matter beyond display, because offeredForVersion decides by their text whether to ask
 * again. A build of the pilot market reads its own catalogue in place of that of the country.
 */
import { ensure, fail } from '../../base/failure';
import { isObject } from '../../base/json';
import { normalizeCountryCode } from '../context';
import { inAttempts, messageOf } from './attempts';
import type { MapDevice } from './device';
import { type MapPackManifest, pickRoutingGraphArtifacts, type RoutingGraph, trimmed } from './manifest';

const pilotVersion = 'tj_keldora_v1';

const unavailable = (error: string, country_code?: string): MapPackManifest => ({ available: false, error, country_code });

/** A catalogue that offers something, or its reason why not. */
export function offered(manifest: MapPackManifest | null): MapPackManifest {
  // Only an explicit false refuses: a catalogue that leaves out available passes. Null fails with
  // map_pack_unavailable.
  ensure(manifest && manifest.available !== false, manifest?.error || 'map_pack_unavailable');
  return manifest;
}

type MapPackVersions = { readonly available: boolean; readonly error?: string; readonly packs?: readonly { readonly country_code?: string }[] };

/** What the core service offers. Nobody is named in these requests, and every answer is judged here. */
export function createCatalogues({ fetch, core, pilot, activeCountry }: Pick<MapDevice, 'fetch' | 'core' | 'pilot' | 'activeCountry'>) {
  // Works out the address at each request and drops trailing slashes, so that paths can be joined
  // with a single one.
  const address = () => core().replace(/\/+$/, '');
  const ask = (url: string, milliseconds: number, headers = {}) =>
    fetch(url, { headers, credentials: 'omit', signal: AbortSignal.timeout(milliseconds) });

  /** The object that a request gives, or its status when it is refused. */
  async function read(path: string, milliseconds: number): Promise<number | Readonly<Record<string, unknown>>> {
    const answer = await ask(`${address()}/map-pack/${path}`, milliseconds, { Accept: 'application/json' });
    // A refusal is returned as a number and not thrown, so callers can put the status into their
    // error code.
    if (!answer.ok) return answer.status;
    const body: unknown = await answer.json();
    return isObject(body) ? body : fail('map_pack_catalog_invalid');
  }

  async function getMapPackManifestForCountry(asked: string): Promise<MapPackManifest | null> {
    const country = normalizeCountryCode(asked);
    if (!country) return null;
    try {
      const body = await read(`countries/${country}/catalog`, 5000);
      // Final for offeredForVersion: a code such as country_catalog_http_404 doesn't match the
      // errors it asks again for.
      if (typeof body === 'number') return unavailable(`country_catalog_http_${body}`, country);
      // An answer that names no country is taken to be for the one asked; one that names another
      // is refused on the next line.
      const country_code = trimmed(body['country_code'] || country).toUpperCase();
      if (country_code !== country) return unavailable('country_catalog_scope_mismatch', country);
      // The first of the three fields that isn't empty wins: with version blank and
      // active_map_version "v2", the manifest gets "v2".
      const version = [body['version'], body['active_map_version'], body['catalog_version']].map(trimmed).find(Boolean);
      return { ...body, country_code, version };
    } catch {
      // Covers timeouts, lost connections and bodies that aren't objects alike. The code contains
      // fetch_failed, so offeredForVersion tries again.
      return unavailable('country_catalog_fetch_failed', country);
    }
  }

  /** The catalogue of what a map needs to open: where the market has a pack of its own, that one and no other. */
  async function getTolvarBootstrapMapPackManifest(country: string): Promise<MapPackManifest | null> {
    if (country !== 'TJ' || !pilot()) return getMapPackManifestForCountry(country);
    // A failed request becomes undefined and a refused one a number. Neither passes the check
    // below, and there is no falling back to the catalogue of the country.
    const body = await read('pilots/TJ/keldora/catalog', 15000).catch(() => undefined);
    const isPilot =
      isObject(body) && body['available'] === true && body['country_code'] === 'TJ' && body['version'] === pilotVersion;
    return isPilot ? body : unavailable('country_catalog_fetch_failed', country);
  }

  /** The catalogue that holds a version; "latest" is whatever the country's holds. */
  async function getMapPackManifestForVersion(asked: { countryCode?: string; version?: string }): Promise<MapPackManifest> {
    const country = normalizeCountryCode(asked.countryCode) ?? normalizeCountryCode(activeCountry());
    const version = trimmed(asked.version);
    if (!country) return unavailable('country_context_required');
    try {
      if (country === 'TJ' && version === pilotVersion) {
        // In a build without the pilot this reads the country's own catalogue, which then counts
        // only if it carries the very same version.
        const manifest = await getTolvarBootstrapMapPackManifest(country);
        return manifest?.version === pilotVersion ? manifest : unavailable('pilot_catalog_unavailable', country);
      }
      // Null comes only for a code that can't be normalized, and this one already is.
      const manifest = (await getMapPackManifestForCountry(country))!;
      // Asked for "v2", a catalogue of "v3" is refused. One without a version passes, so an
      // unavailable manifest keeps its own error.
      const isOther = version && version !== 'latest' && manifest.version && manifest.version !== version;
      return isOther ? unavailable('map_pack_version_not_owned_by_active_country', manifest.country_code) : manifest;
    } catch {
      return unavailable('manifest_fetch_failed', country);
    }
  }

  /** The same for an installation: the connection may be lost just when it asks. */
  const offeredForVersion = (asked: Parameters<typeof getMapPackManifestForVersion>[0]): Promise<MapPackManifest> =>
    inAttempts(
      async () => offered(await getMapPackManifestForVersion(asked)),
      failure => !/fetch_failed|pilot_catalog_unavailable/.test(messageOf(failure)),
    );

  const getMapPackManifestForActiveCountry = async () => getMapPackManifestForCountry(activeCountry() ?? '');

  async function getAvailableMapPacks(): Promise<MapPackVersions> {
    try {
      const body = await read('versions', 5000);
      if (typeof body === 'number') return { available: false, error: `versions_http_${body}` };
      const packs = Array.isArray(body['packs']) ? body['packs'].filter(isObject) : [];
      // Stricter than offered: anything but true counts as not available. The fields after the
      // spread replace what the service sent.
      return { ...body, available: body['available'] === true, packs };
    } catch {
      return { available: false, error: 'versions_fetch_failed' };
    }
  }

  async function requireConnectedOrThrow(): Promise<void> {
    // The health check lies beside "/api", not under it, so that ending is cut off first.
    const answer = await ask(`${address().replace(/\/api$/, '')}/health`, 2500).catch(() => undefined);
    ensure(answer?.ok, 'not_connected');
  }

  return {
    getMapPackManifestForCountry,
    getTolvarBootstrapMapPackManifest,
    getMapPackManifestForVersion,
    offeredForVersion,
    getMapPackManifestForActiveCountry,
    async getMapPackManifest(): Promise<MapPackManifest | null> {
      const country = normalizeCountryCode(activeCountry());
      return country ? getTolvarBootstrapMapPackManifest(country) : unavailable('active_country_context_required');
    },
    async getDefaultInstallMapPackVersion(): Promise<string | null> {
      const manifest = await getMapPackManifestForActiveCountry();
      // Here available must be truthy, and an empty version gives null as well.
      return (manifest?.available && manifest.version) || null;
    },
    getAvailableMapPacks,
    async getMapPackCatalogCountryCodes(): Promise<readonly string[]> {
      const { packs = [] } = await getAvailableMapPacks();
      // A code that can't be normalized becomes an empty list, which flatMap drops. Two packs of
      // TJ give one entry.
      return [...new Set(packs.flatMap(pack => normalizeCountryCode(pack.country_code) ?? []))].toSorted();
    },
    requireConnectedOrThrow,

    /** The graphs that go with some chunks, and the catalogue that lists them: that of the country, where this one has none. */
    async resolveRoutingGraphArtifacts(
      manifest: MapPackManifest,
      chunkIds?: readonly string[],
    ): Promise<{ manifest: MapPackManifest; artifacts: readonly RoutingGraph[] }> {
      const artifacts = pickRoutingGraphArtifacts(manifest, chunkIds);
      if (artifacts.length) return { manifest, artifacts };
      // Asked without a version, this reads the country's general catalogue, also when the
      // manifest at hand is the pilot's.
      const other = await getMapPackManifestForVersion({ countryCode: manifest.country_code });
      const found = pickRoutingGraphArtifacts(other, chunkIds);
      ensure(found.length, 'routing_graph_unavailable');
      // The catalogue goes along with its graphs, because a file is later checked against the
      // manifest that lists it.
      return { manifest: other, artifacts: found };
    },
  };
}

export type Catalogues = ReturnType<typeof createCatalogues>;

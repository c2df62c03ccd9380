import { Content, named, refuse, type Request, route } from '../router';
import type { PackFile } from './pack';

const version = 'tj_keldora_v1';
const chunks = ['base', 'keldora', 'norvela'] as const;

type Pack = Readonly<Record<string, PackFile | undefined>>;

let made: Promise<Pack> | undefined;
/** Made when somebody asks for it: it takes a moment, and what makes it is large. */
const pack = (): Promise<Pack> => (made ??= import('./pack').then(({ makePack }) => makePack()));

async function catalogue({ headers }: Request) {
  const files = await pack();
  const artifact = (id: string) => {
    const { size_bytes, sha256 } = files[id]!;
    // Behind a gateway, that is the host that the app knows.
    const host = headers['x-forwarded-host'] ?? headers['host'];
    return { id, version, available: true, download_url: `http://${host}/api/map-pack/files/${id}`, size_bytes, sha256 };
  };
  return {
    available: true,
    country_code: 'TJ',
    version,
    source_status: 'production_trusted',
    source_provenance: 'Two invented towns, drawn by this service',
    chunks: chunks.map((id, order) => ({ ...artifact(id), order })),
    bootstrap_chunk_ids: chunks,
    routing_graph: artifact('graph'),
  };
}

/** The offline maps of the demo country, and whether the service is there at all. */
export const mapPacks = [
  route('GET', '/map-pack/pilots/TJ/keldora/catalog', catalogue),
  route('GET', '/map-pack/countries/{country}/catalog', request =>
    request.at.country === 'TJ' ? catalogue(request) : refuse(404, 'map_pack_unknown'),
  ),
  route('GET', '/map-pack/versions', () => ({ available: true, default_version: version, packs: [{ country_code: 'TJ', version }] })),
  route('GET', '/map-pack/files/{file}', async ({ at }) => {
    const { bytes } = named(await pack(), at.file) ?? refuse(404, 'map_pack_unknown');
    return new Content('application/octet-stream', bytes);
  }),
];

export const health = [route('GET', '/health', () => ({ status: 'ok' }))];

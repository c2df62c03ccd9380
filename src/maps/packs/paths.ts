import { ensure } from '../../base/failure';

/** A name from a catalogue as one name of a path: it leads nowhere else. */
function pathName(name: string): string {
  ensure(!['', '.', '..'].includes(name), 'map_pack_name_invalid');
  return encodeURIComponent(name);
}

/** Where the packs of a country are unpacked. */
export const countryFolder = (country: string) => `map-pack/${country}`;
export const versionFolder = (country: string, version: string) => `${countryFolder(country)}/${pathName(version)}`;

/** Where what was downloaded for a country lies: archives, routing graphs and copies of catalogues. */
export const getCountryScopedMapPackDownloadDir = (country: string) => `map-packs/${country}`;

/** An archive of a pack, or of one of its chunks. */
export const archiveName = (version: string, chunk?: string) =>
  `map_pack_${[version, ...(chunk === undefined ? [] : [chunk])].map(pathName).join('_')}.bin`;
export const manifestName = (version: string) => `map_pack_${pathName(version)}.manifest.json`;
/** A file has this name until all of it is there and right. */
export const unfinished = (path: string) => path.replace(/[^/]+$/, name => `.tmp_${name}`);

const chunkMarker = /^\.chunk_(.+)_install\.json$/;

/** Says that an archive was unpacked in the folder where it lies. */
export const markerName = (chunk?: string) =>
  chunk === undefined ? '.archive_install.json' : `.chunk_${pathName(chunk)}_install.json`;

/** The chunk that a marker stands for, if it is the marker of one. */
export function markedChunk(name: string): string | undefined {
  const written = chunkMarker.exec(name.trim())?.[1];
  try {
    return written && decodeURIComponent(written);
  } catch {
    return written;
  }
}

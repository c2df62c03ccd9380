/*
 * Offers the map file operations in a browser by handing most of them straight to browserFiles;
 * only texts and addresses are converted here.
 */
import { ensure } from '../base/failure';
import { browserFiles } from './browserFiles';
import type { MapFiles } from './mapFiles';

/** What the map renderer asks the app itself for. */
export const mapScheme = 'zuna-map';

export const mapFiles: MapFiles = {
  info: browserFiles.info,
  list: browserFiles.list,
  async read(path) {
    const bytes = await browserFiles.bytes(path);
    ensure(bytes, 'FILE_NOT_FOUND');
    return new TextDecoder().decode(bytes);
  },
  write: (path, text) => browserFiles.write(path, new TextEncoder().encode(text)),
  writeAt: browserFiles.writeAt,
  remove: browserFiles.remove,
  move: browserFiles.move,
  sha256: browserFiles.sha256,
  unpack: browserFiles.add,
  // Names are encoded one by one so that the slashes between them stay: "a b/c" ends in "a%20b/c".
  // A "%" already in a name becomes "%25".
  address: path => `${mapScheme}://${path.split('/').map(encodeURIComponent).join('/')}`,
};

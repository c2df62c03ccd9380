/*
 * Keeps cache files as blobs in the browser's `files` table, with their made-up addresses as keys.
 */
import { browserTable } from './browserTable';
import type { CacheFolder } from './cacheFolder';

const files = browserTable('files');

export function cacheFolder(name: string): CacheFolder {
  // The closing slash keeps `clear` away from folders whose names merely begin alike.
  const folder = `file://${name}/`;
  return {
    async write(file, bytes) {
      const uri = folder + file;
      await files.put(uri, new Blob([bytes]));
      return uri;
    },
    remove: async uri => (uri.startsWith(folder) ? files.remove(uri) : undefined),
    clear: () => files.removeAll(folder),
  };
}

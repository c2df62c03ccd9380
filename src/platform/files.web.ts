/*
 * Keeps texts in a browser table, sealed on writing and unsealed on reading, under a key made of
 * folder and name.
 */
import { type Sealed, seal, unseal } from './browserSeal';
import { browserTable } from './browserTable';
import type { TextFiles } from './files';

const files = browserTable('files');

export function documentFiles(folder: string): TextFiles {
  const path = (name: string) => `${folder}/${name}`;
  return {
    // Sealing ends before put is called, so a failed seal leaves the earlier entry as it was.
    write: async (name, text) => files.put(path(name), await seal(text)),
    async read(name) {
      const kept = await files.get(path(name));
      // Texts were not always sealed.
      return kept === undefined || typeof kept === 'string' ? (kept ?? null) : unseal(kept as Sealed);
    },
    remove: name => files.remove(path(name)),
  };
}

/** A browser clears its database as a whole. */
export const cacheFiles = documentFiles;

import { Directory, File, Paths } from 'expo-file-system';

/** Files of the app's own that can be made anew: the system may clear them away, and so may the app, all at once. */
export type CacheFolder = {
  /** Gives the file's address. */
  write(name: string, bytes: Uint8Array<ArrayBuffer>): Promise<string>;
  /** Removing what isn't there is no failure. */
  remove(uri: string): Promise<void>;
  clear(): Promise<void>;
};

export function cacheFolder(name: string): CacheFolder {
  const folder = new Directory(Paths.cache, name);
  return {
    async write(file, bytes) {
      folder.create({ intermediates: true, idempotent: true });
      const made = new File(folder, file);
      made.write(bytes);
      return made.uri;
    },
    async remove(uri) {
      const file = new File(uri);
      if (uri.startsWith(folder.uri) && file.exists) file.delete();
    },
    async clear() {
      if (folder.exists) folder.delete();
    },
  };
}

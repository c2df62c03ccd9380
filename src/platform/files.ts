import { Directory, File, Paths } from 'expo-file-system';

/** Texts in a folder of the app's own. */
export type TextFiles = {
  write(name: string, text: string): Promise<void>;
  /** Gives nothing for a file that isn't there, and fails for one that can't be read now. */
  read(name: string): Promise<string | null>;
  /** Removing what isn't there is no failure. */
  remove(name: string): Promise<void>;
};

function textFiles(place: Directory, folder: string): TextFiles {
  const file = (name: string) => new File(place, folder, name);
  return {
    async write(name, text) {
      new Directory(place, folder).create({ intermediates: true, idempotent: true });
      file(name).write(text);
    },
    read: async name => (file(name).exists ? file(name).text() : null),
    async remove(name) {
      if (file(name).exists) file(name).delete();
    },
  };
}

/** Among the app's documents. */
export const documentFiles = (folder: string): TextFiles => textFiles(Paths.document, folder);
/** Where the system may make room when it is short of it. */
export const cacheFiles = (folder: string): TextFiles => textFiles(Paths.cache, folder);

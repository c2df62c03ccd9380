import { Directory, File, Paths } from 'expo-file-system';

/** Texts in a folder of the app's own documents. */
export type TextFiles = {
  write(name: string, text: string): Promise<void>;
  read(name: string): Promise<string>;
  /** Removing what isn't there is no failure. */
  remove(name: string): Promise<void>;
};

export function documentFiles(folder: string): TextFiles {
  const file = (name: string) => new File(Paths.document, folder, name);
  return {
    async write(name, text) {
      new Directory(Paths.document, folder).create({ intermediates: true, idempotent: true });
      file(name).write(text);
    },
    read: name => file(name).text(),
    async remove(name) {
      if (file(name).exists) file(name).delete();
    },
  };
}

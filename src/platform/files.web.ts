import { browserTable } from './browserTable';
import type { TextFiles } from './files';

const files = browserTable('files');

export function documentFiles(folder: string): TextFiles {
  const path = (name: string) => `${folder}/${name}`;
  return {
    write: (name, text) => files.put(path(name), text),
    async read(name) {
      const text = await files.get(path(name));
      if (typeof text !== 'string') throw new Error('FILE_NOT_FOUND');
      return text;
    },
    remove: name => files.remove(path(name)),
  };
}

import { ensure } from '../base/failure';
import { browserTable } from './browserTable';

const files = browserTable('files');

/** A file that the app keeps in the browser's database, as others take it. */
export async function storedFile(uri: string, name: string, type: string): Promise<File> {
  const blob = await files.get(uri);
  ensure(blob instanceof Blob, 'FILE_NOT_FOUND');
  return new File([blob], name, { type });
}

import { File } from 'expo-file-system';

/** Deletes a temporary file. One that is gone or won't go is no failure: the system empties the folder in time. */
export function forgetFile(uri: string): void {
  try {
    new File(uri).delete();
  } catch {
    // See above.
  }
}

import { getDocumentAsync } from 'expo-document-picker';
import { Directory, Paths } from 'expo-file-system';

/** A copy of a chosen file, which belongs to the app. */
export type PickedFile = { readonly uri: string; readonly name: string; readonly size?: number | undefined };

const types = [
  'text/csv',
  'text/comma-separated-values',
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
];

/** Lets go of the copies of all tables that were chosen, but for the one that is still needed. */
export async function forgetTables(needed = ''): Promise<void> {
  const folder = new Directory(Paths.cache, 'DocumentPicker');
  if (!folder.exists) return;
  for (const copy of folder.list()) if (!needed.includes(copy.name)) copy.delete();
}

/** Lets the person choose a table: a CSV or XLSX file, or none. */
export async function pickTable(): Promise<PickedFile | undefined> {
  const { assets } = await getDocumentAsync({ type: types, copyToCacheDirectory: true, multiple: false });
  return assets?.[0];
}

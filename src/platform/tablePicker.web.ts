import { browserTable } from './browserTable';
import { chooseFile } from './chooseFile';
import type { PickedFile } from './tablePicker';

const files = browserTable('files');
const folder = 'file://zuna-import/';

// Browsers know tables by their names where the system hasn't learnt their types.
const accepted = '.csv,.xlsx,text/csv,text/comma-separated-values,application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

export async function forgetTables(needed?: string): Promise<void> {
  for (const copy of await files.keys(folder)) if (copy !== needed) await files.remove(copy);
}

export async function pickTable(): Promise<PickedFile | undefined> {
  const file = await chooseFile(accepted);
  if (!file) return undefined;
  const uri = folder + crypto.randomUUID();
  // A copy: the file itself can change, or go.
  await files.put(uri, new Blob([await file.arrayBuffer()]));
  return { uri, name: file.name, size: file.size };
}

import { cacheFolder } from './cacheFolder';
import { chooseFile } from './chooseFile';
import type { PickedFile } from './tablePicker';

const folder = cacheFolder('zuna-import');

// Browsers know tables by their names where the system hasn't learnt their types.
const accepted = '.csv,.xlsx,text/csv,text/comma-separated-values,application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

export const forgetTables = (): Promise<void> => folder.clear();

export async function pickTable(): Promise<PickedFile | undefined> {
  const file = await chooseFile(accepted);
  if (!file) return undefined;
  const { name, size } = file;
  return { uri: await folder.write(crypto.randomUUID(), new Uint8Array(await file.arrayBuffer())), name, size };
}

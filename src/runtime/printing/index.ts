/*
 * Joins the files of labels and the notes of their prints over one device, so that letting go of a
 * note also reaches the print module, and one purge covers both.
 */
import { together } from '../../base/together';
import type { TextStore } from '../../platform/secureStore';
import { createLabelFiles, type LabelDevice, type LabelFiles } from './files';
import { createPrintPointers, type PrintPointers } from './pointers';

export type { LabelFile } from './files';
export type { PrintPointer, PrintScope } from './pointers';

/** Labels on this device: their files, and the notes of what went to a printer. */
export type Printing = { readonly files: LabelFiles; readonly pointers: PrintPointers; purge(): Promise<void> };

export function createPrinting(store: TextStore, device: LabelDevice): Printing {
  const files = createLabelFiles(device);
  // A note is refused unless its reference is a uuid, so the device's newId, which also names the
  // files, has to give uuids.
  const pointers = createPrintPointers(store, files.forget, device.newId);
  return {
    files,
    pointers,
    async purge() {
      await together([pointers.purge(), files.purge()]);
    },
  };
}

import { storedFile } from './storedFile';
import type { SharedFile } from './share';

/** What can't be shared can be saved. */
export const canShare = async (): Promise<boolean> => true;

function save(file: File): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  // The browser reads it on its own time.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}

export async function shareFile({ uri, name, type, title }: SharedFile): Promise<void> {
  const file = await storedFile(uri, name, type);
  const data = { files: [file], title };
  if (!navigator.canShare?.(data)) return save(file);
  try {
    await navigator.share(data);
  } catch (failure) {
    // Whoever closes the sheet has decided; a browser that wants another press before it shares can still save.
    if (!(failure instanceof DOMException && failure.name === 'AbortError')) save(file);
  }
}

export async function shareText(message: string): Promise<void> {
  // Where nothing can be shared, the text stands there to be copied.
  if (!('share' in navigator)) return void prompt('ZUNA', message);
  try {
    await navigator.share({ text: message });
  } catch (failure) {
    if (!(failure instanceof DOMException && failure.name === 'AbortError')) throw failure;
  }
}

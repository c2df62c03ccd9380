import { storedFile } from './storedFile';

let frame: HTMLIFrameElement | undefined;

/** Opens a PDF in a frame that nobody sees, and prints that. */
export async function printFile(uri: string): Promise<void> {
  const file = await storedFile(uri, 'labels.pdf', 'application/pdf');
  if (frame) URL.revokeObjectURL(frame.src);
  frame?.remove();
  const next = document.createElement('iframe');
  frame = next;
  // Not "display: none": what isn't laid out isn't printed either.
  next.style.cssText = 'position: fixed; width: 0; height: 0; border: 0; visibility: hidden';
  next.src = URL.createObjectURL(file);
  await new Promise<void>((resolve, reject) => {
    next.addEventListener('load', () => resolve());
    next.addEventListener('error', () => reject(new Error('PRINT_FAILED')));
    document.body.append(next);
  });
  next.contentWindow?.print();
}

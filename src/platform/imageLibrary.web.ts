import { chooseFile } from './chooseFile';
import type { LibraryImage } from './imageLibrary';
import type { Guarded } from './permission';

/** Whoever chooses a file in a browser has allowed it by that. */
export const imageLibrary: Guarded = {
  permission: async () => 'granted',
  askPermission: async () => 'granted',
};

/** Photos are compressed anew, as a phone's library does it; everything else stays as it is. */
async function compressed(file: File, quality: number): Promise<Blob> {
  if (file.type !== 'image/jpeg') return file;
  const image = await createImageBitmap(file);
  const canvas = new OffscreenCanvas(image.width, image.height);
  canvas.getContext('2d')?.drawImage(image, 0, 0);
  image.close();
  return canvas.convertToBlob({ type: file.type, quality });
}

const addressOf = (blob: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.addEventListener('load', () => resolve(String(reader.result)));
    reader.addEventListener('error', () => reject(reader.error));
    reader.readAsDataURL(blob);
  });

export async function pickImage(quality: number): Promise<LibraryImage | undefined> {
  const file = await chooseFile('image/*');
  if (!file) return undefined;
  const image = await compressed(file, quality).catch(() => undefined);
  const address = image ? await addressOf(image) : '';
  return { base64: address.split(',')[1] ?? '', type: file.type };
}

import {
  getMediaLibraryPermissionsAsync,
  launchImageLibraryAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';
import { guarded } from './permission';
import { forgetFile } from './temporary';

export type LibraryImage = {
  /** Empty when the file can't be read as an image. */
  readonly base64: string;
  /** Its MIME type. */
  readonly type: string;
};

export const imageLibrary = guarded(getMediaLibraryPermissionsAsync, requestMediaLibraryPermissionsAsync);

/** Lets the person choose an image, and gives it at a quality below 1; none when they chose none. */
export async function pickImage(quality: number): Promise<LibraryImage | undefined> {
  const { assets } = await launchImageLibraryAsync({ mediaTypes: 'images', base64: true, quality });
  const image = assets?.[0];
  if (!image) return undefined;
  forgetFile(image.uri);
  // Compressed it is a JPEG, whatever the file was: many phones keep their photos as HEIC.
  return { base64: image.base64 ?? '', type: 'image/jpeg' };
}

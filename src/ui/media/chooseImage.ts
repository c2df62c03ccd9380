import { ensure } from '../../base/failure';
import { imageLibrary, type LibraryImage, pickImage } from '../../platform/imageLibrary';
import { openSystemSettings } from '../../platform/systemSettings';

/**
 * Lets the person choose an image from their photos; gives none when they chose none. Without their permission it fails
 * with the caller's code; where that was refused for good, the settings open, since only there it can be given.
 *
 * The app may have been in the background meanwhile: wait until the session is active again before anything is written.
 */
export async function chooseImage(quality: number, refused: string): Promise<LibraryImage | undefined> {
  const known = await imageLibrary.permission();
  if (known === 'blocked') await openSystemSettings?.();
  const permission = known === 'askable' ? await imageLibrary.askPermission() : known;
  ensure(permission === 'granted', refused);
  return pickImage(quality);
}

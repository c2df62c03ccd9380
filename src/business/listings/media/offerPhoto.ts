/*
 * Takes one photo from the seller's library and returns its proof, or nothing if none was chosen.
 * Permission comes first, then the kind of image, then its size; each refusal is thrown as a code
 * that is also a key of `offerPhotoText`, so the two have to change together.
 */
import { ensure } from '../../../base/failure';
import { copy } from '../../../base/texts';
import { chooseImage } from '../../../ui/media/chooseImage';
import { type ImageProof, imageProof } from '../../../ui/media/imageProof';

/** Why a photo from the library can't be added, by the code of the failure. */
export const offerPhotoText = copy({
  SUPPLEMENTAL_MEDIA_PERMISSION_REQUIRED: [
    'Allow ZUNA to use your photos to add one.',
    'Чтобы добавить фото, разрешите ZUNA доступ к вашим фотографиям.',
    'Барои иловаи акс ба ZUNA иҷозати дастрасӣ ба аксҳоятонро диҳед.',
    'Para agregar una foto, permite que ZUNA use tus fotos.',
    'Foto qo‘shish uchun ZUNAga fotolaringizdan foydalanishga ruxsat bering.',
  ],
  OFFER_IMAGE_INVALID: [
    'This image cannot be used. Choose a JPEG or PNG photo.',
    'Это изображение не подходит. Выберите фото в формате JPEG или PNG.',
    'Ин тасвир мувофиқ нест. Акси JPEG ё PNG-ро интихоб кунед.',
    'Esta imagen no sirve. Elige una foto JPEG o PNG.',
    'Bu rasm to‘g‘ri kelmaydi. JPEG yoki PNG fotoni tanlang.',
  ],
  OFFER_IMAGE_TOO_LARGE: [
    'This photo is too large. Choose one below 2 MB.',
    'Фото слишком большое. Выберите фото меньше 2 МБ.',
    'Ин акс хеле калон аст. Аксеро интихоб кунед, ки аз 2 МБ хурд бошад.',
    'Esta foto es demasiado grande. Elige una de menos de 2 MB.',
    'Bu foto juda katta. 2 MB dan kichik fotoni tanlang.',
  ],
});

/** A further photo of an offer, chosen from the seller's own; none when they chose none. */
export async function chooseOfferPhoto(): Promise<ImageProof | undefined> {
  const image = await chooseImage(0.5, 'SUPPLEMENTAL_MEDIA_PERMISSION_REQUIRED');
  // Choosing nothing is no failure, so this comes before the checks that read the image.
  if (!image) return undefined;
  // Empty content is refused with the same code as a wrong type such as GIF.
  ensure(image.base64 && ['image/jpeg', 'image/png'].includes(image.type), 'OFFER_IMAGE_INVALID');
  // The limit itself lies in `imageProof`; only the code for exceeding it is given here.
  return imageProof(image.base64, 'OFFER_IMAGE_TOO_LARGE');
}

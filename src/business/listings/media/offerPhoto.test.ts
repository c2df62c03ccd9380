/*
 * Runs `chooseOfferPhoto` with the photo library and the system settings mocked, so that
 * permission, choice and proof are tested as one path. Each test starts with permission granted
 * and changes what it needs.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { imageLibrary, pickImage } from '../../../platform/imageLibrary';
import { chooseOfferPhoto } from './offerPhoto';

/**
 * Mock factories are lifted above ordinary constants, so the function that one of them uses has to
 * be hoisted too.
 */
const openSettings = vi.hoisted(() => vi.fn(async () => undefined));
vi.mock('../../../platform/systemSettings', () => ({ openSystemSettings: openSettings }));
vi.mock('../../../platform/imageLibrary', () => ({
  imageLibrary: { permission: vi.fn(), askPermission: vi.fn() },
  pickImage: vi.fn(),
}));

beforeEach(() => {
  // Clears earlier calls, on which the counts in the last test depend.
  vi.clearAllMocks();
  vi.mocked(imageLibrary.permission).mockResolvedValue('granted');
});

/**
 * The size is in bytes before encoding, not in base64 characters.
 */
const image = (size: number) => Buffer.alloc(size, 1).toString('base64');

// 2097152 bytes are 2 × 1024 × 1024 and still pass; one byte more is refused.
test.each([
  ['a JPEG', { base64: 'QUJD', type: 'image/jpeg' }, undefined],
  ['the largest PNG', { base64: image(2097152), type: 'image/png' }, undefined],
  ['a larger PNG', { base64: image(2097153), type: 'image/png' }, 'OFFER_IMAGE_TOO_LARGE'],
  ['a GIF', { base64: 'QUJD', type: 'image/gif' }, 'OFFER_IMAGE_INVALID'],
  ['a broken file', { base64: '', type: 'image/jpeg' }, 'OFFER_IMAGE_INVALID'],
])('%s is proved or refused', async (_name, chosen, refusal) => {
  vi.mocked(pickImage).mockResolvedValue(chosen);
  if (refusal) await expect(chooseOfferPhoto()).rejects.toThrow(refusal);
  else expect(await chooseOfferPhoto()).toMatchObject({ content_base64: chosen.base64 });
});

test('whoever chooses nothing adds nothing', async () => {
  vi.mocked(pickImage).mockResolvedValue(undefined);
  expect(await chooseOfferPhoto()).toBeUndefined();
});

test('photos refused just now are left alone, photos refused for good lead to the settings', async () => {
  vi.mocked(imageLibrary.permission).mockResolvedValue('askable');
  vi.mocked(imageLibrary.askPermission).mockResolvedValue('blocked');
  await expect(chooseOfferPhoto()).rejects.toThrow('SUPPLEMENTAL_MEDIA_PERMISSION_REQUIRED');
  // Checked before the second refusal, so that the single call counted below must come from the
  // permission that was blocked from the start.
  expect(openSettings).not.toHaveBeenCalled();
  vi.mocked(imageLibrary.permission).mockResolvedValue('blocked');
  await expect(chooseOfferPhoto()).rejects.toThrow('SUPPLEMENTAL_MEDIA_PERMISSION_REQUIRED');
  expect(openSettings).toHaveBeenCalledTimes(1);
  expect(pickImage).not.toHaveBeenCalled();
});

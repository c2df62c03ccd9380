/*
 * Checks the two halves of a thumbnail's way: which photo of a source is asked for, and whether
 * the answer is the one that was asked for. The valid answer is built once, and the refusals
 * change a single field of it, so each failure has one possible cause.
 */
import { expect, test } from 'vitest';
import type { SourceKind } from '../../runtime/records/offers';
import { type PhotoSource, thumbnailBinding, validThumbnail } from './thumbnail';

const illustration = { purpose: 'SUPPLEMENTAL_PRESENTATION', media_id: 'media' };
/**
 * Has current evidence and a published revision, so each case below takes away or adds just what
 * it is about.
 */
const offer = { id: 'offer', revision: 3, primary_photo_current: true, photo_evidence_id: 'evidence' };
const seller = 'REGISTERED_SELLER';

// The last column is the photo that is bound; undefined means there is no binding, and so nothing
// to read.
test.each<[string, SourceKind, PhotoSource, string | undefined]>([
  ['the illustration before the evidence', seller, { ...offer, presentation_photo: illustration }, 'media'],
  ['the current evidence', seller, offer, 'evidence'],
  ['no evidence that is out of date', seller, { ...offer, primary_photo_current: false }, undefined],
  ['nothing of an offer that was never published', seller, { ...offer, revision: 0 }, undefined],
  ['nothing for another purpose', seller, { id: 'offer', revision: 3, presentation_photo: { ...illustration, purpose: 'X' } }, undefined],
  ['no illustration of an observation', 'KARVO_OBSERVED', { ...offer, presentation_photo: illustration }, undefined],
  ['the evidence of a usable observation', 'KARVO_OBSERVED', { ...offer, usable_source: true }, 'evidence'],
])('a source shows %s', (_name, kind, source, photo) => {
  expect(thumbnailBinding(kind, source)?.photo).toBe(photo);
});

/**
 * Without an illustration this binds the evidence at revision 3, which the answer below repeats.
 */
const binding = thumbnailBinding(seller, offer)!;
const thumbnail = {
  source_type: seller,
  source_id: 'offer',
  source_revision: 3,
  photo_evidence_id: 'evidence',
  evidence_renewed: false,
  content_type: 'image/jpeg',
  width: 384,
  height: 256,
  byte_length: 4,
  content_base64: 'QUJDRA==',
  server_time: '2026-05-01T08:00:00Z',
  valid_until: '2026-05-01T08:05:00Z',
};

test('the thumbnail that was asked for is accepted', () => {
  // The very same object comes back: it is checked, not copied.
  expect(validThumbnail(thumbnail, binding)).toBe(thumbnail);
  expect(validThumbnail({ ...thumbnail, photo_purpose: 'PRIMARY_EVIDENCE' }, binding).width).toBe(384);
});

// The accepted answer is 384 wide, so 385 is just too much. Its text decodes to 4 bytes, so a
// byte_length of 5 contradicts it. An answer valid until its own server_time would count for no
// time at all.
test.each([
  { source_id: 'another' },
  { source_revision: 2 },
  { photo_evidence_id: 'older' },
  { photo_purpose: 'SUPPLEMENTAL_PRESENTATION' },
  { evidence_renewed: true },
  { content_type: 'image/png' },
  { width: 385 },
  { height: 0 },
  { byte_length: 5 },
  { content_base64: 'QUJDRA==QUJD' },
  { content_base64: 'QUJ<RA==' },
  { valid_until: thumbnail.server_time },
  { valid_until: 'soon' },
])('a thumbnail with %o is refused', change => {
  expect(() => validThumbnail({ ...thumbnail, ...change }, binding)).toThrow();
});

test('a thumbnail too large to keep many of them is refused', () => {
  // 87384 characters decode to 87384 / 4 × 3 = 65538 bytes, just as declared, so the size alone is
  // the reason for the refusal.
  const large = { ...thumbnail, byte_length: 65538, content_base64: 'A'.repeat(87384) };
  expect(() => validThumbnail(large, binding)).toThrow('PHOTO_THUMBNAIL_UNAVAILABLE');
});

test('an illustration says that it is one', () => {
  // The offer has current evidence too, but the illustration goes first, so this binding asks for
  // 'media'.
  const own = thumbnailBinding(seller, { ...offer, presentation_photo: illustration })!;
  const answer = { ...thumbnail, photo_evidence_id: 'media' };
  // The id is right here; the answer is refused because it passes an illustration off as evidence.
  expect(() => validThumbnail({ ...answer, photo_purpose: 'PRIMARY_EVIDENCE' }, own)).toThrow('PHOTO_THUMBNAIL_UNAVAILABLE');
  expect(validThumbnail({ ...answer, photo_purpose: 'SUPPLEMENTAL_PRESENTATION' }, own).source_id).toBe('offer');
});

import { base64Size } from '../../base/bytes';
import { ensure } from '../../base/failure';
import { fieldsOf } from '../../base/json';
import { limited } from '../../base/limited';
import type { PhotoThumbnail, SourceKind } from '../../runtime/records/offers';

/** What an offer, or a market runner's observation, says of its photos. */
export type PhotoSource = {
  readonly id?: string | null;
  readonly revision?: number | string | null;
  readonly presentation_photo?: { readonly purpose?: string | null; readonly media_id?: string | null } | null;
  readonly primary_photo_current?: boolean | null;
  readonly usable_source?: boolean | null;
  readonly photo_evidence_id?: string | null;
  readonly name?: string | null;
  readonly product_name?: string | null;
};

const supplemental = 'SUPPLEMENTAL_PRESENTATION';

/** The one photo that is shown of a source, in one revision of it. */
export type ThumbnailBinding = {
  readonly kind: SourceKind;
  readonly id: string;
  readonly revision: number;
  readonly photo: string;
  /** Set for a photo that only illustrates the offer. */
  readonly purpose?: typeof supplemental;
};

export function thumbnailBinding(kind: SourceKind, source: PhotoSource): ThumbnailBinding | undefined {
  const { id, revision, presentation_photo, primary_photo_current, usable_source, photo_evidence_id } = source;
  if (typeof id !== 'string' || typeof revision !== 'number' || !Number.isInteger(revision) || revision < 1) return undefined;
  const offered = kind === 'REGISTERED_SELLER';
  const illustration = presentation_photo?.purpose === supplemental ? presentation_photo.media_id : undefined;
  if (offered && typeof illustration === 'string')
    return { kind, id, revision, photo: illustration, purpose: supplemental };
  const current = (offered ? primary_photo_current : usable_source) === true;
  return current && typeof photo_evidence_id === 'string' ? { kind, id, revision, photo: photo_evidence_id } : undefined;
}

const isWithin = (value: unknown, most: number) => Number.isInteger(value) && Number(value) >= 1 && Number(value) <= most;

/** The thumbnail, when it is exactly the one that was asked for, and small enough to keep many of them. */
export function validThumbnail(answer: unknown, { kind, id, revision, photo, purpose }: ThumbnailBinding): PhotoThumbnail {
  const found = fieldsOf(answer) as Partial<PhotoThumbnail>;
  const { photo_purpose, content_base64 = '', byte_length, server_time = '', valid_until = '' } = found;
  const valid =
    (purpose ? photo_purpose === purpose : !photo_purpose || photo_purpose === 'PRIMARY_EVIDENCE') &&
    found.source_type === kind &&
    found.source_id === id &&
    found.source_revision === revision &&
    found.photo_evidence_id === photo &&
    found.evidence_renewed === false &&
    found.content_type === 'image/jpeg' &&
    isWithin(found.width, 384) &&
    isWithin(found.height, 384) &&
    isWithin(byte_length, 65536) &&
    base64Size(content_base64) === byte_length &&
    Date.parse(valid_until) > Date.parse(server_time);
  ensure(valid, 'PHOTO_THUMBNAIL_UNAVAILABLE');
  return found as PhotoThumbnail;
}

/** All thumbnails of the app take turns here. */
export const limitedRead = limited(2, 24, 'PHOTO_THUMBNAIL_BUSY');

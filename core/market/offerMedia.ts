import { isPhotoPayload } from '../../src/runtime/photo';
import type { PhotoThumbnail } from '../../src/runtime/records/offers';
import { type Operation, postPhoto, read } from '../operation';
import { Content, refuse, type Request, route } from '../router';
import { inMinutes } from '../time';
import { type Listing, publicListing, revise, seenListing, sellerOffer, stillPublished } from './offers';
import { photos } from './photos';
import { publicOffer } from './publicOffer';

/** The main photos of offers that came before: each is taken anew. */
const taken = () => new Set<unknown>();

/** An offer as buyers see it. */
function shown(request: Pick<Request<'{offer}'>, 'the' | 'at'>) {
  const listing = publicListing(request, request.at.offer);
  return listing.published ?? listing;
}

type Pictured = Pick<PhotoThumbnail, 'source_type' | 'source_id' | 'source_revision' | 'photo_evidence_id' | 'photo_purpose'>;

/** The small picture of a photo, if its source shows it in the revision that was asked for. */
export async function thumbnailOf({ the, query }: Operation, source: Pictured): Promise<PhotoThumbnail> {
  const { photo_evidence_id, source_revision } = source;
  if (!photo_evidence_id || Number(query['revision']) !== source_revision) return refuse(404, 'photo_unknown');
  const { width, height, bytes } = await the(photos).thumbnail(photo_evidence_id, Number(query['size'] ?? 256));
  return {
    ...source,
    evidence_renewed: false,
    content_type: 'image/jpeg',
    width,
    height,
    byte_length: bytes.length,
    content_base64: bytes.toString('base64'),
    server_time: inMinutes(0),
    valid_until: inMinutes(5),
  };
}

/** A photo as an offer had it in the revision that was asked for: what was ordered then is still shown by it. */
function thumbnail(request: Operation<'{offer}'>, photo: string, had: (listing: Listing, revision: number) => boolean | undefined, photo_purpose: string) {
  const listing = shown(request);
  const source_revision = Number(request.query['revision']);
  const photo_evidence_id = had(listing, source_revision) ? photo : '';
  return thumbnailOf(request, { source_type: 'REGISTERED_SELLER', source_id: listing.offer.id, source_revision, photo_evidence_id, photo_purpose });
}

/** An offer with one more photo in the same revision. */
function illustrated(listing: Listing, photo: string): Listing {
  const { offer, history } = listing;
  const data = { ...offer.data, supplemental_photo_ids: [...(offer.data.supplemental_photo_ids ?? []), photo] };
  const { status, current_revision: revision } = offer;
  return { ...listing, offer: { ...offer, data }, history: [{ revision, status, data }, ...history] };
}

/** A photo that was added to an offer and is still there. */
function added(request: Pick<Request<'{offer}/{photo}'>, 'the' | 'at'>): string {
  const { photo } = request.at;
  return shown(request).offer.data.supplemental_photo_ids?.includes(photo) ? photo : refuse(404, 'photo_unknown');
}

/** Photos of offers: how sellers add them, and how buyers see them. */
export const offerMedia = [
  postPhoto('/businesses/{business}/offers/{offer}/primary-photo', 'offers_manage', request => {
    const { the, body } = request;
    const listing = seenListing(request, 'PHOTO_DRAFT');
    if (!isPhotoPayload(body) || body.capture_provenance !== 'DEVICE_APP_CAMERA') refuse(422, 'current_app_camera_required');
    if (the(taken).has(body['sha256'])) refuse(409, 'CURRENT_CAMERA_PHOTO_ALREADY_USED_TAKE_NEW_PHOTO');
    const photo = the(photos).add(request, ['image/jpeg']);
    the(taken).add(body['sha256']);
    const confirmed = { ...listing.confirmed, PHOTO: Date.now() };
    const published = stillPublished(request, listing, seen => ({ ...seen, photo, photo_revision: seen.offer.current_revision, confirmed }));
    Object.assign(listing, { photo, confirmed });
    revise(listing, { published });
    // What buyers see beside a draft that waits has it in a revision before this one.
    listing.photo_revision = (published ?? listing).offer.current_revision;
    return sellerOffer(listing);
  }),

  postPhoto('/businesses/{business}/offers/{offer}/supplemental-photo', 'offers_manage', request => {
    const listing = seenListing(request, 'PHOTO_DRAFT');
    const { data, current_policy } = listing.offer;
    const ids = data.supplemental_photo_ids ?? [];
    if (ids.length >= (current_policy?.supplemental_photo_limit ?? 0)) refuse(409, 'supplemental_photo_limit_reached');
    const photo = request.the(photos).add(request, ['image/jpeg', 'image/png']);
    const published = stillPublished(request, listing, seen => illustrated(seen, photo));
    revise(listing, { data: { supplemental_photo_ids: [...ids, photo] }, published });
    return sellerOffer(listing);
  }),

  read('/offers/{offer}', request => publicOffer(request, shown(request))),

  read('/offers/{offer}/primary-photo/thumbnail', request => {
    const id = String(request.query['photo_id']);
    const had = ({ photo, photo_revision = 1, offer }: Listing, revision: number) =>
      photo === id && revision >= photo_revision && revision <= offer.current_revision;
    return thumbnail(request, id, had, 'PRIMARY_EVIDENCE');
  }),

  read('/offers/{offer}/supplemental-photos/{photo}/thumbnail', request => {
    const { photo } = request.at;
    const had = ({ history }: Listing, asked: number) => history.find(({ revision }) => revision === asked)?.data.supplemental_photo_ids?.includes(photo);
    return thumbnail(request, photo, had, 'SUPPLEMENTAL_PRESENTATION');
  }),

  // An image on a page is asked for without a session.
  route('GET', '/offers/{offer}/supplemental-photos/{photo}', request => {
    const { type, bytes } = request.the(photos).find(added(request));
    return new Content(type, bytes);
  }),
];

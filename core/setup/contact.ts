/*
 * Keeps one contact for each point and takes it from being handed in to being approved. Saving it
 * puts it in the state SUBMITTED, `declared` lists such contacts as requests to the office route,
 * and that route approves them. They share the map from `contacts`, and both writes first check
 * the revision that the caller has seen.
 */
import { current, post, put, read } from '../operation';
import { evidence } from '../person/facts';
import { type Body, type Deed, refuse } from '../router';
import type { World } from '../world';

type Contact = { readonly business: string; readonly point: string; readonly state: string; readonly current_revision: number; readonly data: Body };

/**
 * By the id of the point, so a later save takes the place of the earlier one.
 */
const contacts = () => new Map<string, Contact>();

/** What a point is doesn't change here. */
const pointRevision = 1;

const contactPath = '/onboarding/businesses/{business}/points/{point}/contact' as const;

/** Contacts on which the market's office has to decide. */
export const declared = (the: World['the']): readonly Deed[] =>
  [...the(contacts).values()]
    .filter(({ state }) => state === 'SUBMITTED')
    .map(({ business, point, current_revision: expected_revision }) => [
      `/office/businesses/${business}/contacts/${point}/decide`,
      { expected_revision },
    ]);

/** Who answers for a point, and what it looks like. */
export const pointContacts = [
  read(contactPath, 'business_manage', ({ the, at: { point } }) => {
    return {
      point_revision: pointRevision,
      physical_point_id: point,
      market_kind: 'MARKET',
      point_evidence: the(evidence).filter(({ subject_id }) => subject_id === point).map(({ photo: _photo, user: _user, ...shown }) => shown),
      blockers: [],
      contact: the(contacts).get(point) ?? null,
    };
  }),

  put(contactPath, 'business_manage', ({ the, at: { business, point }, body }) => {
    // Nothing saved counts as revision 0: the first save has to expect 0 and is stored as 1, and a
    // decision on it makes 2.
    const before = the(contacts).get(point)?.current_revision ?? 0;
    current(body['expected_revision'], before);
    current(body['point_revision'], pointRevision);
    const { use_personal_verified_phone, address_plate_state, evidence_ids } = body;
    // The ids come as sent, perhaps not even as a list, and those of another point's photos don't
    // count. One photo that matches is enough.
    const photos = the(evidence).filter(({ id, subject_id }) => subject_id === point && Array.isArray(evidence_ids) && evidence_ids.includes(id));
    if (!photos.length || use_personal_verified_phone !== true) return refuse(422, 'point_contact_incomplete');
    const data = { use_personal_verified_phone, address_plate_state, evidence_ids };
    // Saving again after an approval hands the contact in anew.
    const next = { business, point, state: 'SUBMITTED', current_revision: before + 1, data };
    the(contacts).set(point, next);
    return next;
  }),

  post('/office/businesses/{owner}/contacts/{point}/decide', ({ the, at, body }) => {
    const contact = the(contacts).get(at.point) ?? refuse(404, 'point_unknown');
    current(body['expected_revision'], contact.current_revision);
    for (const photo of the(evidence)) if (photo.subject_id === at.point) photo.decision = 'APPROVED';
    const decided = { ...contact, state: 'APPROVED', current_revision: contact.current_revision + 1 };
    the(contacts).set(at.point, decided);
    return decided;
  }),
];

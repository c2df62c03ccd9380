import { eachOf, flag, json, listOf, mapOf, maybe, number, type Of, oneOf, record, text, whole } from '../../base/schema';
import { Blocker, Names } from '.';
import { PersonEvidence } from './person';

/** One state of something that is changed, and why it came to it. */
export const Revision = record({ revision: number, status: maybe(text), state: maybe(text), reason: maybe(text) });
export type Revision = Of<typeof Revision>;

/** A store to which a grant can be limited. */
export const GrantFacility = record({ id: text, name: maybe(text) });
export type GrantFacility = Of<typeof GrantFacility>;

/** What every paper says that a business writes down and hands in. */
const paper = { id: text, business_id: text, state: text, reason: maybe(text), current_revision: number };
export type Paper = { readonly id: string; readonly business_id: string; readonly state: string; readonly reason?: string | null | undefined; readonly current_revision: number };

const Evidence = maybe(listOf(record({ kind: maybe(text), description: maybe(text) })));

/** A place in a market that can be chosen. */
export const AvailablePlace = record({ id: text, label: text, location_description: maybe(text) });
export type AvailablePlace = Of<typeof AvailablePlace>;

/** A business asks for its place in a market. */
export const MarketPlaceRequest = record({
  ...paper,
  market_id: text,
  data: record({
    addressing: maybe(
      record({ sector: maybe(text), row: maybe(text), stall: maybe(text), pavilion: maybe(text), landmark: maybe(text), accuracy: maybe(text) }),
    ),
    evidence: Evidence,
    existing_point_id: maybe(text),
    point_snapshot: maybe(record({ label: text, location_description: maybe(text) })),
  }),
});
export type MarketPlaceRequest = Of<typeof MarketPlaceRequest>;

/** Another name and description for a business, until its owner applies them. */
const Profile = record({ name: text, description: maybe(text) });
export const ProfileDraft = record({
  ...paper,
  data: record({
    name: text,
    description: maybe(text),
    base_business_revision: number,
    base_profile: maybe(Profile),
    assisted_by: maybe(record({ actor_id: text })),
  }),
});
export type ProfileDraft = Of<typeof ProfileDraft>;

/** Where in its market a point trades, and for how long. */
export const MarketParticipation = record({
  ...paper,
  commercial_subject_point_id: maybe(text),
  placement_kind: maybe(text),
  data: maybe(record({ point_id: maybe(text), valid_from: maybe(text), valid_until: maybe(text), evidence: Evidence })),
  /** What buyers are told now. */
  current_location: maybe(
    record({
      state: text,
      eligible: maybe(flag),
      blockers: maybe(listOf(Blocker)),
      point_label: maybe(text),
      valid_until: maybe(text),
      server_time: maybe(text),
      next_validity_boundary: maybe(text),
    }),
  ),
});
export type MarketParticipation = Of<typeof MarketParticipation>;

/** A page of how a paper came to what it is. */
export const History = record({ items: maybe(eachOf(Revision)), next_after_revision: maybe(number) });

/** A business applies to be a partner in a market: what is filled in, and what is missing. */
export const PartnerApplication = record({
  business_id: text,
  venue_id: text,
  /** 0 until something is saved. */
  revision: number,
  draft: maybe(mapOf(maybe(mapOf(json)))),
  prefill: maybe(record({ display_name: maybe(text), responsible_user_id: maybe(text) })),
  requirements: maybe(
    record({
      configured: maybe(flag),
      fields: maybe(eachOf(record({ key: text, label: text, names: maybe(Names), kind: oneOf('TEXT', 'DOCUMENT'), required: maybe(flag) }))),
      currency_code: maybe(text),
    }),
  ),
  steps: maybe(mapOf(maybe(record({ status: maybe(text), missing: maybe(listOf(Blocker)), review: maybe(record({ reason: maybe(text) })) })))),
  activation: maybe(record({ status: maybe(text), blockers: maybe(listOf(Blocker)) })),
  documents: maybe(eachOf(record({ id: text, document_kind: maybe(text) }))),
});
export type PartnerApplication = Of<typeof PartnerApplication>;

/** Where buyers send what they owe at a point. */
export const ReceivingInstruction = record({
  id: text,
  current_revision: number,
  data: record({ recipient_label: maybe(text), receiving_identifier: maybe(text), currency: maybe(text) }),
});
export type ReceivingInstruction = Of<typeof ReceivingInstruction>;

/** What a point's instruction is from now on. */
export const ConfiguredInstruction = record({ instruction_id: text, revision: number });
export type ConfiguredInstruction = Of<typeof ConfiguredInstruction>;

/** What a person has declared about their point. */
export const PointContact = record({
  state: maybe(text),
  current_revision: number,
  data: record({ use_personal_verified_phone: maybe(flag), address_plate_state: maybe(text), evidence_ids: maybe(listOf(text)) }),
});

/** Who answers for a point, and how it looks. */
export const PointContactRecord = record({
  point_revision: whole,
  physical_point_id: maybe(text),
  market_kind: maybe(text),
  point_evidence: maybe(eachOf(PersonEvidence)),
  blockers: maybe(listOf(Blocker)),
  contact: maybe(PointContact),
});
export type PointContactRecord = Of<typeof PointContactRecord>;

const preference = { public_name: maybe(text), preferred: maybe(flag), preference_revision: maybe(number), current_revision: maybe(number) };
/** Whom a seller prefers among the market's runners, at one point. */
export const PreferredKarvoPage = record({
  business_id: text,
  point_id: text,
  dispatch_effect: text,
  candidates: eachOf(record({ id: text, available: maybe(flag), ...preference })),
  preferences: eachOf(record({ driver_id: text, ...preference })),
  next_offset: maybe(number),
});

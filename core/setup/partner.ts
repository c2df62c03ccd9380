/*
 * Takes a business through its application to sell in one market, and keeps the instructions for
 * paying it. Each step is saved into a draft, the whole is submitted, and the office approves it
 * or returns it to DRAFT. `find` gets or begins the application, the routes alter that same object
 * in place, and `shown` works out its steps and what is missing afresh for every answer.
 * Instructions are kept apart, by point, and the PAYMENT step refers to one by its id.
 */
import { randomUUID } from 'node:crypto';
import { isObject } from '../../src/base/json';
import { type Language, textIn, type Texts } from '../../src/base/texts';
import { ReceivingInstruction } from '../../src/runtime/records/setup';
import { languageOf } from '../language';
import { businessAt } from '../market/businesses';
import { called } from '../market/goods';
import { current, type Operation, post, postDocument, put, read, readable } from '../operation';
import { type Body, type Deed, refuse } from '../router';
import type { World } from '../world';
import { marketOf } from './stalls';

/**
 * One version of an instruction. Versions for the same point share their id and differ in
 * revision.
 */
type Instruction = { readonly id: string; readonly point: string; readonly current_revision: number; readonly data: Body };
type Document = { readonly id: string; readonly document_kind: string };

/** How far a business has come with its partnership in one market. */
type Application = {
  readonly business_id: string;
  readonly venue_id: string;
  /**
   * 0 means that no step was saved yet, and neither documents nor a submission are taken until one
   * is.
   */
  revision: number;
  /**
   * By step, with the fields as they were sent.
   */
  draft: Readonly<Record<string, Body>>;
  documents: readonly Document[];
  state: 'DRAFT' | 'SUBMITTED' | 'APPROVED';
  /** In which whoever handed it in is answered. */
  language: Language;
  /** What the market's office had to say, by step. */
  remarks: Readonly<Record<string, string>>;
};

const applications = (): Application[] => [];
/**
 * Later versions are added at the end, so the last one for a point is the one in force.
 */
const instructions = (): Instruction[] => [];

/** In characters. No step of the app asks for more. */
const longestStep = 30_000;

/**
 * False and 0 count as missing, like an empty list or a text of spaces. A field that is a yes or
 * no is therefore filled only by yes.
 */
const isFilled = (value: unknown): boolean => (Array.isArray(value) ? value.length > 0 : typeof value === 'string' ? value.trim() !== '' : Boolean(value));

/** What each step needs, and the code of what is missing. */
const needed: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  BUSINESS: {
    legal_name: 'LEGAL_NAME',
    display_name: 'DISPLAY_NAME',
    contact_phone: 'CONTACT_PHONE',
    responsible_user_ids: 'RESPONSIBLE_USER_IDS',
  },
  VENUE: { directory_revision: 'DIRECTORY_REVISION_NOT_CURRENT', contact_phone: 'VENUE_CONTACT_REQUIRED' },
  PICKUP_HOURS: { pickup_point_ids: 'PICKUP_POINT_REQUIRED', handoff_instructions: 'HANDOFF_INSTRUCTIONS' },
  STAFF: { membership_ids: 'AUTHORIZED_INDIVIDUAL_STAFF_REQUIRED' },
  PAYMENT: { instruction_id: 'CURRENT_PAYMENT_RECIPIENT_REQUIRED' },
  FULFILLMENT: { supports_accept_decline: 'SUPPORTS_ACCEPT_DECLINE', packaging_instructions: 'PACKAGING_INSTRUCTIONS' },
};

/**
 * The step has to be a key of `needed`. A BUSINESS step with just a legal name lacks DISPLAY_NAME,
 * CONTACT_PHONE and RESPONSIBLE_USER_IDS.
 */
const missingIn = ({ draft }: Application, step: string): readonly string[] =>
  Object.entries(needed[step]!).flatMap(([field, code]) => (isFilled(draft[step]?.[field]) ? [] : [code]));
const missingOf = (application: Application) => Object.keys(needed).flatMap(step => missingIn(application, step));

/** A fact that the country asks for, or a paper, which has to be there. */
const asked = (key: string, kind: 'TEXT' | 'DOCUMENT', texts: Texts) => {
  const { name: label, names } = called(texts);
  // Only a document is required: the registration is, the tax number isn't.
  return { key, kind, label, names, required: kind === 'DOCUMENT' };
};

/**
 * One sentence per language, in the same order as the other texts here.
 */
const unregistered: Texts = [
  'Please add a photo of the registration.',
  'Пожалуйста, добавьте фото свидетельства о регистрации.',
  'Лутфан акси шаҳодатномаи бақайдгириро илова кунед.',
  'Agrega una foto del certificado de registro.',
  'Iltimos, ro‘yxatdan o‘tganlik guvohnomasi fotosini qo‘shing.',
];

type AtVenue = Operation<'{business}/{venue}'>;

function find(the: World['the'], business: string, venue: string): Application {
  const all = the(applications);
  const known = all.find(({ business_id, venue_id }) => business_id === business && venue_id === venue);
  if (known) return known;
  // Even reading begins an application. The market is looked up before anything is added, so a
  // failure there leaves no trace.
  const begun: Application = { business_id: business, venue_id: marketOf(venue).id, revision: 0, draft: {}, documents: [], state: 'DRAFT', language: 'en', remarks: {} };
  all.push(begun);
  return begun;
}

function shown(the: World['the'], application: Application): Body {
  const { business_id, state, remarks } = application;
  const business = businessAt({ the }, business_id) ?? refuse(404, 'business_unknown');
  // A gap counts for more than the state. A full step of a submitted application says
  // NEEDS_REVIEW, but one that lacks a field says MISSING, whatever the state.
  const statusOf = (missing: readonly string[]) => (missing.length ? 'MISSING' : { DRAFT: 'COMPLETE', SUBMITTED: 'NEEDS_REVIEW', APPROVED: 'APPROVED' }[state]);
  const stepOf = (step: string) => {
    const missing = missingIn(application, step);
    return { status: statusOf(missing), missing, review: remarks[step] ? { reason: remarks[step] } : null };
  };
  // What follows the application is derived and not stored, so it can't fall behind the draft.
  return {
    ...application,
    prefill: { display_name: business.name, responsible_user_id: business.owner_user_id },
    requirements: {
      configured: true,
      currency_code: business.country_code === 'UZ' ? 'UZS' : 'TJS',
      fields: [
        asked('tax_number', 'TEXT', ['Tax number', 'ИНН', 'РМА', 'Número fiscal', 'STIR']),
        asked('registration', 'DOCUMENT', ['Registration', 'Свидетельство о регистрации', 'Шаҳодатномаи бақайдгирӣ', 'Certificado de registro', 'Ro‘yxatdan o‘tganlik guvohnomasi']),
      ],
    },
    steps: Object.fromEntries(Object.keys(needed).map(step => [step, stepOf(step)])),
    activation: {
      status: state === 'APPROVED' ? 'LIVE_ORDER_ELIGIBLE' : 'VENUE_NOT_ACTIVE_FOR_ORDERS',
      blockers: missingOf(application),
    },
  };
}

/** The application of a path, for who may write on it and has seen it as it is. */
function open(request: AtVenue, isSeen = true): Application {
  const application = find(request.the, request.at.business, request.at.venue);
  // Left out for documents, which don't raise the revision and may arrive between two saves.
  if (isSeen) current(request.body['expected_revision'], application.revision, 'ONBOARDING_REVISION_CONFLICT');
  return application;
}

const venue = '/businesses/{business}/venues/{venue}/onboarding' as const;
const instructionPath = '/businesses/{business}/points/{point}/receiving-instructions' as const;

/** Applications on which the market's office has to decide. */
export const applied = (the: World['the']): readonly Deed[] =>
  the(applications)
    .filter(({ state }) => state === 'SUBMITTED')
    .map(({ business_id, venue_id, revision: expected_revision }) => [
      `/office/businesses/${business_id}/applications/${venue_id}/decide`,
      { expected_revision },
    ]);

/** A business applies to be a partner in a market, a step at a time. */
export const partnership = [
  read(venue, 'business_view', ({ the, at, member }) => {
    const application = find(the, at.business, at.venue);
    if (member.permissions.includes('business_manage')) return shown(the, application);
    // Who the business is before the law, and where its money goes, is for those who manage it.
    const { BUSINESS: _law, PAYMENT: _money, ...draft } = application.draft;
    // The draft and documents come after the rest, to take the place of the full ones. The status
    // of each step stays visible.
    return { ...shown(the, application), draft, documents: [] };
  }),

  put(`${venue}/steps/{step}`, 'business_manage', request => {
    const { the, at, body } = request;
    const application = open(request);
    // The step comes from the path. `hasOwn` keeps out names that every object inherits, such as
    // "constructor".
    if (!Object.hasOwn(needed, at.step) || !isObject(body['fields'])) return refuse(422, 'onboarding_step_invalid');
    // Saving a step settles the office's remark on it, while those on other steps stay.
    const { [at.step]: _settled, ...remarks } = application.remarks;
    // Fields that aren't sent keep their value: saving a display name leaves the legal name alone.
    // To clear one, it has to be sent empty.
    const fields = { ...application.draft[at.step], ...(body['fields'] as Body) };
    // Measured after merging, so a step can't outgrow the limit through many small saves.
    if (JSON.stringify(fields).length > longestStep) return refuse(422, 'onboarding_step_invalid');
    // Any save returns the application to DRAFT, even an approved one, which then isn't eligible
    // for live orders until the office decides again.
    Object.assign(application, { draft: { ...application.draft, [at.step]: fields }, remarks, state: 'DRAFT', revision: application.revision + 1 });
    return shown(the, application);
  }),

  postDocument(`${venue}/documents`, 'business_manage', request => {
    const { body } = request;
    const application = open(request, false);
    if (!application.revision || !isFilled(body['content_base64'])) return refuse(422, 'BUSINESS_EVIDENCE_INVALID');
    // The content only has to be there. What is kept is an id and the kind.
    const document = { id: randomUUID(), document_kind: String(body['document_kind']) };
    // The revision stays as it is, so the caller can go on saving with the one they have. For the
    // decision, the id has to be saved in the BUSINESS step as well.
    application.documents = [...application.documents, document];
    return document;
  }),

  post(`${venue}/submit`, 'business_manage', request => {
    const application = open(request);
    // An expected revision of 0 does match an application just begun, but there is nothing in it
    // to hand in.
    if (!application.revision) return refuse(409, 'ONBOARDING_REVISION_CONFLICT');
    // Gaps don't stop a submission: the decision finds them. The language is kept for the remarks
    // the office may make.
    Object.assign(application, { state: 'SUBMITTED', language: languageOf(request), remarks: {}, revision: application.revision + 1 });
    return shown(request.the, application);
  }),

  post('/office/businesses/{owner}/applications/{venue}/decide', ({ the, at, body }) => {
    const application = find(the, at.owner, at.venue);
    current(body['expected_revision'], application.revision);
    // Looks at the ids named in the BUSINESS step, not at the list of uploaded documents.
    const hasDocument = isFilled(application.draft['BUSINESS']?.['document_ids']);
    const remarks = hasDocument ? {} : { BUSINESS: textIn(unregistered, application.language) };
    // Without a document it goes back with a remark. With one but with fields missing, it goes
    // back without a remark, and the steps say what they lack. Only with both is it approved.
    const isWhole = hasDocument && !missingOf(application).length;
    Object.assign(application, { remarks, state: isWhole ? 'APPROVED' : 'DRAFT', revision: application.revision + 1 });
    return shown(the, application);
  }),

  read(instructionPath, 'payments_manage', request => {
    return request.the(instructions).findLast(({ point }) => point === request.at.point) ?? null;
  }),
  put(instructionPath, 'payments_manage', request => {
    const { the, at, body } = request;
    const before = the(instructions).findLast(({ point }) => point === at.point);
    current(body['expected_revision'], before?.current_revision ?? 0);
    const { recipient_label, receiving_identifier, currency } = body;
    if (!isFilled(recipient_label) || !isFilled(receiving_identifier)) return refuse(422, 'CURRENT_PAYMENT_RECIPIENT_REQUIRED');
    // The first save makes an id with revision 1, and the next keeps the id with revision 2, so a
    // PAYMENT step that names it still holds.
    const next = {
      id: before?.id ?? randomUUID(),
      point: at.point,
      current_revision: (before?.current_revision ?? 0) + 1,
      data: { recipient_label, receiving_identifier, currency },
    };
    // Checked as the app reads it, before it is added and becomes the one in force.
    readable(ReceivingInstruction, next);
    the(instructions).push(next);
    // Under the name by which the PAYMENT step asks for it.
    return { instruction_id: next.id, revision: next.current_revision };
  }),
];

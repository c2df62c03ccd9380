/*
 * Takes what people ask to become from a draft through submission to the office's decision. A
 * draft can be handed in once missing finds no gap, and the decision makes it APPROVED or
 * REJECTED; a rejected one can be edited or handed in again. Each of these steps goes through
 * move, which replaces the entry in the shared list and raises its revision, so a request has to
 * name the revision that it last saw. What waits for the office is also offered as ready requests
 * that would decide on it.
 */
import { randomUUID } from 'node:crypto';
import { textIn, type Texts } from '../../src/base/texts';
import { RoleFacts } from '../../src/runtime/records/person';
import { changes } from '../changes';
import { languageOf } from '../language';
import { cities, marketAt } from '../market/places';
import { current, type Operation, post, readable } from '../operation';
import { type Body, type Deed, refuse } from '../router';
import type { World } from '../world';
import { type Application, applications, evidence, profiles, provedPhones } from './facts';

const roles = ['BUSINESS_REPRESENTATIVE', 'STAFF_HELPER', 'COURIER', 'KARVO'];
/**
 * The states in which people may still edit or submit. REJECTED is one of them so that an
 * application can be mended; SUBMITTED and APPROVED answer APPLICATION_NOT_EDITABLE.
 */
const open = ['DRAFT', 'REJECTED'];

/**
 * A courier needs all of these, each filed under the application itself.
 */
const vehiclePapers = ['DRIVER_LICENSE', 'VEHICLE_REGISTRATION', 'VEHICLE_USE_RIGHT', 'VEHICLE_FRONT', 'VEHICLE_BACK', 'VEHICLE_CABIN', 'VEHICLE_PLATE'];

/** What an application still needs before the market's office looks at it. Whoever goes through a market shows only who they are. */
function missing(the: World['the'], { id, user, role_kind, data }: Application): readonly string[] {
  // Without a subject, evidence of that purpose counts wherever the person filed it, so one
  // portrait serves several applications. With a subject, only what belongs to that application
  // counts.
  const has = (purpose: string, subject?: string) =>
    the(evidence).some(each => each.user === user && each.purpose === purpose && (!subject || each.subject_id === subject));
  const phone = the(profiles).get(user)?.data['phone'];
  const isRunner = role_kind === 'KARVO';
  // The order of the keys matters, because submitting refuses with the first code that fails. The
  // phone counts as proved only while the proved number equals the one in the profile, so a
  // changed number needs a new proof; two absent numbers would be equal too, hence the check for
  // undefined.
  const needed: Readonly<Record<string, boolean>> = {
    EXACT_VERIFIED_PHONE_REQUIRED: isRunner || (phone !== undefined && the(provedPhones).get(user) === phone),
    WORKING_PORTRAIT_REQUIRED: has('WORKING_PORTRAIT'),
    PERSON_DOCUMENT_REQUIRED: has('PERSON_DOCUMENT'),
    LEGAL_CAPACITY_REQUIRED: isRunner || data['legal_capacity_declared'] === true,
    VEHICLE_EVIDENCE_REQUIRED: role_kind !== 'COURIER' || vehiclePapers.every(purpose => has(purpose, id)),
  };
  return Object.keys(needed).filter(code => !needed[code]);
}

/**
 * Blockers are worked out at each showing and not stored, so new evidence shows at once. Once an
 * application is submitted or approved the list is empty.
 */
export const shownApplication = ({ the }: Pick<Operation, 'the'>, application: Application): Body => {
  const { user: _user, ...shown } = application;
  return { ...shown, blockers: open.includes(application.state) ? missing(the, application) : [] };
};

/**
 * Puts a changed copy in the place of the entry with the same id and leaves the object that was
 * passed in as it was. A new application isn't found, index -1, and goes to the end; begun with
 * revision 0, it is stored with 1.
 */
function move(the: World['the'], application: Application, change: Partial<Application>): Application {
  const all = the(applications);
  const next = { ...application, ...change, current_revision: application.current_revision + 1 };
  const index = all.findIndex(({ id }) => id === application.id);
  all.splice(index < 0 ? all.length : index, 1, next);
  return next;
}

/** Applications on which the market's office has to decide, and photos that it has to look at. */
export const presented = (the: World['the']): readonly Deed[] => [
  ...the(evidence)
    .filter(({ decision, business_id }) => !decision && !business_id)
    .map(({ id }): Deed => [`/office/evidence/${id}/approve`, {}]),
  ...the(applications)
    .filter(({ state }) => state === 'SUBMITTED')
    .map(({ id, current_revision: expected_revision }): Deed => [`/office/applications/${id}/decide`, { expected_revision }]),
];

/**
 * Chosen once, when the office decides, and stored as review_reason, so it stays in that language
 * afterwards.
 */
const nowhere: Texts = [
  'Where do you want to work? Choose at least one market.',
  'Где вы хотите работать? Выберите хотя бы один рынок.',
  'Дар куҷо кор кардан мехоҳед? Ақаллан як бозорро интихоб кунед.',
  '¿Dónde quieres trabajar? Elige al menos un mercado.',
  'Qayerda ishlamoqchisiz? Kamida bitta bozorni tanlang.',
];

/** What people want to be, one application for each role and city. */
export const roleApplications = [
  post('/onboarding/applications', ({ the, actor, body }) => {
    const { expected_revision, role_kind, country_code, city_id, reason: _reason, ...facts } = body;
    // How long it counts, and why not, is for the office to say.
    const { valid_until: _until, review_reason: _why, ...data } = readable(RoleFacts, facts);
    // Markets don't count here: asking for another market in the same city changes the application
    // that is already there.
    const isSame = (each: Application) => each.user === actor.id && each.role_kind === role_kind && each.city_id === city_id;
    const before = the(applications).find(isSame);
    current(expected_revision, before?.current_revision ?? 0);
    if (!the(profiles).has(actor.id)) return refuse(409, 'PERSON_PROFILE_REQUIRED');
    if (!roles.includes(String(role_kind)) || !cities.some(city => city.id === city_id && city.country_code === country_code)) return refuse(422, 'application_place_unknown');
    // A draft may leave its markets out. An unknown market has no city and is refused like one in
    // another city.
    if (data.market_ids?.some(id => marketAt(id)?.city_id !== city_id)) return refuse(422, 'application_place_unknown');
    if (before && !open.includes(before.state)) return refuse(409, 'APPLICATION_NOT_EDITABLE');
    const begun = { id: randomUUID(), user: actor.id, role_kind: String(role_kind), country_code: String(country_code), city_id: String(city_id), current_revision: 0 };
    // What is spread later wins: an earlier application keeps its id and revision, but goes back
    // to DRAFT, and its data are replaced as a whole. One drafted, submitted and rejected stands
    // at 3 and becomes a draft at 4, without the old review_reason.
    const { id, current_revision } = move(the, { ...begun, data, ...before, state: 'DRAFT' }, { data });
    return { application_id: id, revision: current_revision };
  }),

  post('/onboarding/applications/{application}/submit', request => {
    const { the, actor, at, body } = request;
    const application = the(applications).find(({ id, user }) => id === at.application && user === actor.id) ?? refuse(404, 'application_unknown');
    current(body['expected_revision'], application.current_revision);
    if (!open.includes(application.state)) return refuse(409, 'APPLICATION_NOT_EDITABLE');
    const [code] = missing(the, application);
    if (code) return refuse(409, code);
    // The language is kept with the application because the decision is made in somebody else's
    // request.
    return shownApplication(request, move(the, application, { state: 'SUBMITTED', language: languageOf(request) }));
  }),

  post('/office/applications/{application}/decide', request => {
    const { the, actor, at, body } = request;
    const application = the(applications).find(({ id }) => id === at.application) ?? refuse(404, 'application_unknown');
    current(body['expected_revision'], application.current_revision);
    // An application can be handed in again unedited, with the last reason still in its data.
    // Taken out here, it can't end up in an approval.
    const { review_reason: _before, ...data } = application.data;
    const { market_ids } = data;
    // The request carries no verdict: at least one market means approval, none or an empty list
    // means rejection.
    const isPlaced = Array.isArray(market_ids) && market_ids.length > 0;
    const decided = isPlaced ? { state: 'APPROVED', data } : { state: 'REJECTED', data: { ...data, review_reason: textIn(nowhere, application.language ?? 'en') } };
    the(changes).add({ object_id: application.id, actor: actor.id, others: [application.user] });
    return shownApplication(request, move(the, application, decided));
  }),
];

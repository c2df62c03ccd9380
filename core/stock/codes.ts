/*
 * Builds, stores and approves the codes by which goods, places and facilities are recognised. QR
 * and CODE128 texts are computed from an object's kind and id, while retail and makers' codes
 * carry a text of their own. The routes and keepCode share the one store of codes, and both mark
 * what a helper adds as DRAFT. A draft then shows up among the proposals until a member who is
 * neither a helper nor its declarer approves it, which turns the same record ACTIVE.
 */
import { randomUUID } from 'node:crypto';
import { changes } from '../changes';
import { demoPeople } from '../demo';
import { demoId } from '../market/goods';
import { demand, isHelper } from '../market/members';
import { current, type Operation, pageAfter, post, read, reasonOf } from '../operation';
import { keep, own, ownOne } from '../own';
import { refuse } from '../router';
import { owned, type Reach, type World } from '../world';
import { articleFor, type Reader, stockItems } from './goods';
import { isObjectType, kinds, type ObjectType, type StoredObject } from './objects';
import { facilities, storagePlaces } from './places';

/** What is printed on an object, and read from it. */
export type ObjectCode = {
  readonly id: string;
  readonly business_id: string;
  readonly object_type: ObjectType;
  readonly object_id: string;
  readonly symbology: string;
  readonly raw_code: string;
  /** A helper's code waits until somebody else has approved it. */
  readonly status?: 'DRAFT' | 'ACTIVE' | 'RETIRED';
  /**
   * Set together with DRAFT and kept after approval, since approving copies the draft and changes
   * just its status.
   */
  readonly declared_by?: string;
};

/** The last digit of a retail code, from the ones before it: every second one counts threefold. */
export function checkDigit(digits: string): string {
  // Counting from the right, the first digit weighs 3, the next 1, and so on. For 200000000001
  // that is 1*3 + 2*1 = 5, so the digit is 5. The second remainder below turns a 10 into 0 when
  // the sum ends in 0.
  const sum = [...digits].toReversed().reduce((total, digit, index) => total + Number(digit) * (index % 2 ? 1 : 3), 0);
  return String((10 - (sum % 10)) % 10);
}

/** A number as a shop gives it to its own goods. */
const ownNumber = (index: number): string => {
  // Padding gives twelve digits, and the check digit makes thirteen: index 1 becomes
  // 2000000000015.
  const digits = `20${String(index).padStart(10, '0')}`;
  return digits + checkDigit(digits);
};

const internal = {
  QR: (type: ObjectType, id: string) => `ZUNA:${type}:1:${id}`,
  // An SKU whose id starts with 1a2b3c4d gets SK-1A2B3C4D.
  CODE128: (type: ObjectType, id: string) => `${type.slice(0, 2)}-${id.slice(0, 8).toUpperCase()}`,
} as const;
type Internal = keyof typeof internal;
/**
 * Inherited names such as toString do not pass, nor does EAN13, which has no entry above.
 */
const isInternal = (value: unknown): value is Internal => Object.hasOwn(internal, String(value));

/**
 * The id is made from symbology and object id alone, so asking twice for the same label gives the
 * same id. The duplicate check in the first route depends on that.
 */
const codeOf = (object_type: ObjectType, { id, business_id }: Pick<StoredObject, 'id' | 'business_id'>, symbology: Internal): ObjectCode => ({
  id: demoId(`code ${symbology} ${id}`),
  business_id,
  object_type,
  object_id: id,
  symbology,
  raw_code: internal[symbology](object_type, id),
});

const codesAtFirst = ({ the }: World): ObjectCode[] => [
  ...the(stockItems).map(
    (item, index): ObjectCode => ({ ...codeOf('SKU', item, 'QR'), symbology: 'EAN13', raw_code: ownNumber(index + 1) }),
  ),
  ...the(storagePlaces)
    .filter(({ address }) => address.startsWith('A-01'))
    .map(place => codeOf('LOCATION', place, 'CODE128')),
  ...the(facilities).map(facility => codeOf('FACILITY', facility, 'QR')),
  { ...codeOf('SKU', the(stockItems)[0]!, 'CODE128'), raw_code: 'KG-1', status: 'DRAFT', declared_by: demoPeople.helper.id },
];

export const codes = owned(codesAtFirst, ({ id, business_id }) => ({ id, business_id }));

/** What a code names, if it is still there. */
export const objectOf = (here: Reach, { object_type, object_id }: Pick<ObjectCode, 'object_type' | 'object_id'>): StoredObject | undefined =>
  kinds[object_type].at(here, object_id);

/** A code that waits for a second person, as they read it. */
function proposal(reader: Reader, code: ObjectCode) {
  // A code that names no article, such as one for a place, falls back to its raw text, no unit and
  // revision 1.
  const item = articleFor(reader, code.object_id);
  const target = { declared_target_revision: item?.revision ?? 1, current_target_revision: item?.revision ?? 1 };
  return { ...code, name: item?.name ?? code.raw_code, unit: item?.unit ?? null, base_quantity: '1', current_revision: 1, ...target };
}

/** A helper's code waits for a second person. */
const declaredBy = (request: Operation<'{business}'>): Pick<ObjectCode, 'status' | 'declared_by'> =>
  isHelper(request) ? { status: 'DRAFT', declared_by: request.actor.id } : {};

/** Keeps a manufacturer's code of some goods, unless it is known. */
export function keepCode(request: Operation<'{business}'>, object: StoredObject, symbology: string, raw_code: string): void {
  // A known text is passed over silently, even if it belongs to other goods or is still a draft.
  if (own(request, codes).some(code => code.raw_code === raw_code)) return;
  // codeOf serves as a template here. The random id replaces its derived one, so that several
  // makers' codes of one article do not share an id.
  keep(request, codes, { ...codeOf('SKU', object, 'QR'), id: randomUUID(), symbology, raw_code, ...declaredBy(request) });
}

/** Which codes things bear. */
export const coding = [
  post('/businesses/{business}/codes', 'codes_manage', request => {
    const { object_type, object_id, symbology } = request.body;
    if (!isObjectType(object_type) || !isInternal(symbology)) return refuse(422, 'code_kind_unknown');
    const kind = kinds[object_type];
    // The kind of object asks for its own right on top of codes_manage.
    demand(request, kind.right);
    const object = kind.seen(request).find(({ id }) => id === object_id) ?? refuse(404, 'code_object_unknown');
    const code = { ...codeOf(object_type, object, symbology), ...declaredBy(request) };
    if (own(request, codes).some(({ id }) => id === code.id)) return refuse(409, 'code_already_registered');
    return keep(request, codes, code);
  }),

  read('/businesses/{business}/codes/proposals', 'codes_manage', request => {
    const { the, at, query, member } = request;
    const drafts = own(request, codes).filter(({ status }) => status === 'DRAFT').map(code => proposal(request, code));
    return { membership_revision: member.current_revision, version: the(changes).version(at.business), ...pageAfter(drafts, query) };
  }),

  post('/businesses/{business}/codes/{code}/approve', 'codes_manage', request => {
    const { at, actor, body } = request;
    if (isHelper(request)) return refuse(403, 'business_permission_denied');
    const draft = ownOne(request, codes, at.code, 'code_unknown');
    // A code that is already active answers like an unknown one.
    if (draft.status !== 'DRAFT') return refuse(404, 'code_unknown');
    // A draft counts as revision 1, as the proposals show it, and the approved code is answered as
    // 2.
    current(body['expected_revision'], 1);
    reasonOf(body);
    // This still holds for a declarer who is no longer a helper and so passed the first check.
    if (draft.declared_by === actor.id) return refuse(403, 'CODE_SECOND_PERSON_REQUIRED');
    return { ...keep(request, codes, { ...draft, status: 'ACTIVE' }), current_revision: 2 };
  }),
];

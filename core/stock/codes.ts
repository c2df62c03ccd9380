import { randomUUID } from 'node:crypto';
import { demoPeople } from '../demo';
import { demoId } from '../market/goods';
import { isHelper } from '../market/members';
import { type Operation, post } from '../market/operation';
import { refuse } from '../router';
import type { World } from '../world';
import { stockItems } from './goods';
import { isObjectType, kinds, type ObjectType, objectsSeen, type StoredObject } from './objects';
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
  readonly declared_by?: string;
};

/** The last digit of a retail code, from the ones before it: every second one counts threefold. */
export function checkDigit(digits: string): string {
  const sum = [...digits].toReversed().reduce((total, digit, index) => total + Number(digit) * (index % 2 ? 1 : 3), 0);
  return String((10 - (sum % 10)) % 10);
}

/** A number as a shop gives it to its own goods. */
const ownNumber = (index: number): string => {
  const digits = `20${String(index).padStart(10, '0')}`;
  return digits + checkDigit(digits);
};

const internal = {
  QR: (type: ObjectType, id: string) => `ZUNA:${type}:1:${id}`,
  CODE128: (type: ObjectType, id: string) => `${type.slice(0, 2)}-${id.slice(0, 8).toUpperCase()}`,
} as const;
type Internal = keyof typeof internal;
const isInternal = (value: unknown): value is Internal => Object.hasOwn(internal, String(value));

const codeOf = (object_type: ObjectType, { id, business_id }: Pick<StoredObject, 'id' | 'business_id'>, symbology: Internal): ObjectCode => ({
  id: demoId(`code ${symbology} ${id}`),
  business_id,
  object_type,
  object_id: id,
  symbology,
  raw_code: internal[symbology](object_type, id),
});

export const codes = ({ the }: World): ObjectCode[] => [
  ...the(stockItems).map(
    (item, index): ObjectCode => ({ ...codeOf('SKU', item, 'QR'), symbology: 'EAN13', raw_code: ownNumber(index + 1) }),
  ),
  ...the(storagePlaces)
    .filter(({ address }) => address.startsWith('A-01'))
    .map(place => codeOf('LOCATION', place, 'CODE128')),
  ...the(facilities).map(facility => codeOf('FACILITY', facility, 'QR')),
  { ...codeOf('SKU', the(stockItems)[0]!, 'CODE128'), raw_code: 'KG-1', status: 'DRAFT', declared_by: demoPeople.helper.id },
];

/** What a code names, if it is still there. */
export const objectOf = (world: Pick<World, 'the'>, { object_type, object_id }: ObjectCode): StoredObject | undefined =>
  kinds[object_type].list(world).find(({ id }) => id === object_id);

/** The codes of a business that wait for a second person. */
export const proposals = (request: Operation<'{business}'>) =>
  request.the(codes).filter(({ business_id, status }) => business_id === request.at.business && status === 'DRAFT').map(code => {
    const item = request.the(stockItems).find(({ id }) => id === code.object_id);
    const target = { declared_target_revision: item?.revision ?? 1, current_target_revision: item?.revision ?? 1 };
    return { ...code, name: item?.name ?? code.raw_code, unit: item?.unit ?? null, base_quantity: '1', current_revision: 1, ...target };
  });

/** A helper's code waits for a second person. */
const declaredBy = (request: Operation<'{business}'>): Pick<ObjectCode, 'status' | 'declared_by'> =>
  isHelper(request) ? { status: 'DRAFT', declared_by: request.actor.id } : {};

/** Keeps a manufacturer's code of some goods, unless it is known. */
export function keepCode(request: Operation<'{business}'>, object: StoredObject, symbology: string, raw_code: string): void {
  const all = request.the(codes);
  const isKnown = all.some(code => code.business_id === object.business_id && code.raw_code === raw_code);
  if (!isKnown) all.unshift({ ...codeOf('SKU', object, 'QR'), id: randomUUID(), symbology, raw_code, ...declaredBy(request) });
}

export const codeWrites = [
  post('/businesses/{business}/codes', 'codes_manage', request => {
    const { the, body } = request;
    const { object_type, object_id, symbology } = body;
    if (!isObjectType(object_type) || !isInternal(symbology)) return refuse(422, 'code_kind_unknown');
    const object = objectsSeen(request, kinds[object_type].source).find(({ id }) => id === object_id) ?? refuse(404, 'code_object_unknown');
    const code = { ...codeOf(object_type, object, symbology), ...declaredBy(request) };
    if (the(codes).some(({ id }) => id === code.id)) return refuse(409, 'code_already_registered');
    the(codes).unshift(code);
    return code;
  }),
];

import { randomUUID } from 'node:crypto';
import { isLooseId } from '../../src/base/ids';
import { operations } from '../../src/runtime/api';
import type { Own, Row } from '../../src/runtime/operations/row';
import { type Body, find, patternOf } from '../router';
import { inBusiness, type Operation, postDocument, put } from './operation';

/** Writes that the app builds by hand. */
const more = [
  '/businesses/{business}/imports',
  '/businesses/{business}/labels/{...step}',
  '/assignments/{assignment}/pickup/rendezvous/{task}',
  '/orders/{order}/payment-plan',
  '/orders/{order}/payment-plan/{action}',
  '/karvo/observations',
  '/karvo/observations/{observation}/refresh',
  '/courier/offers/{offer}/visibility',
];

const rows = Object.values<Row | Own>(operations).filter(operation => typeof operation !== 'function');

/** Every write that the app knows. */
const writes = [
  ...rows.filter(({ kind }) => kind === 'post' || kind === 'put'),
  ...more.map(path => ({ kind: 'post', path })),
].map(({ kind, path }) => ({ path, method: kind.toUpperCase(), pattern: patternOf(path) }));

/** The ids of what a write is about, by the names under which answers carry them. */
export function subjectsOf(method: string, path: string, body: Body): Readonly<Record<string, unknown>> {
  const places = Object.entries(find(writes, method, path)?.at ?? {}).filter(([, id]) => isLooseId(id));
  const subjects = Object.fromEntries(places.map(([name, id]) => [`${name}_id`, id]));
  const { record_id, entry_id } = body;
  return { record_id, entry_id, karvo_task_id: subjects['task_id'], ...subjects };
}

/** What recording a write has not done. */
const untouched = {
  stock_created: false,
  stock_changed: false,
  stock_movement: false,
  money_movement: false,
  real_money_movement: false,
  custody_transferred: false,
  bank_verified: false,
};

/** No write of the app says more at once. */
const mostFacts = 50;
const isFact = (value: unknown): boolean => typeof value !== 'object' && String(value).length <= 100;

/** Records a write that no feature answers, and repeats its plain facts. */
function receipt(request: Operation): Body {
  const { actor, method, path, body } = request;
  const { business_id, ...subjects } = subjectsOf(method, path, body);
  if (business_id) inBusiness(request, String(business_id), 'business_manage');
  const id = path.split('/').findLast(part => isLooseId(part) && part !== business_id) ?? randomUUID();
  const facts = Object.entries(body).slice(0, mostFacts).filter(fact => fact.every(isFact));
  return {
    id,
    task_id: id,
    rule_id: id,
    ...Object.fromEntries(facts),
    ...subjects,
    business_id,
    actor_user_id: actor.id,
    revision: Number(body['expected_revision'] ?? 0) + 1,
    ...untouched,
  };
}

export const otherWrites = writes.map(({ method, path }) => (method === 'PUT' ? put : postDocument)(path, receipt));

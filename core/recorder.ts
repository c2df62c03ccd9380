import { randomUUID } from 'node:crypto';
import { isLooseId } from '../src/base/ids';
import { inBusiness, type Operation, postDocument, put } from './operation';
import { originals, subjectsOf, writes } from './originals';
import type { Body } from './router';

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

/** Repeats the plain facts of a write. */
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

/** Says yes to every write of the app, whatever the market's rules: for tests of how the app sends and settles them. */
export const recorder = [...originals, ...writes.map(({ method, path }) => (method === 'PUT' ? put : postDocument)(path, receipt))];

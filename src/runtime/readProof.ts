import { isUuid } from '../base/ids';
import { isObject } from '../base/json';
import type { HttpClient, HttpRequest } from '../platform/http';
import { answerFacts, type ReadFailure, safeReadFailure } from './failure';
import type { RuntimeScope } from './runtime';

const mostRecords = 20;
const id = '[0-9a-f-]{36}';
const watched = new RegExp(
  `^/tolvar/(businesses/${id}/portions/${id}/fulfillment|protocol/seller-pickups/${id}/(COURIER|KARVO)/${id})$`,
  'i',
);
const fulfillmentStates: readonly unknown[] = [
  'AGREED_PENDING_FULFILLMENT',
  'ACCEPTED',
  'PREPARING',
  'READY',
  'HANDED_OVER',
  'COMPLETED',
];

/** The value when it is a UUID in capitals or not, else null. */
const uuid = (value: unknown) => (typeof value === 'string' && isUuid(value.toLowerCase()) ? value : null);
const count = (value: unknown) => (Array.isArray(value) ? value.length : null);

type ReadFacts = Omit<ReadFailure, 'code'> & { readonly code: string | null };

/** What a tester may know of a portion: its state and ids, nothing that is anybody's own. */
function portionFacts(data: unknown) {
  if (!isObject(data)) return {};
  const { status, assignment_reference } = data;
  return {
    fulfillment_state: fulfillmentStates.includes(status) ? status : null,
    portion_id: uuid(data['id']) ?? uuid(data['portion_id']),
    business_id: uuid(data['business_id']),
    assignment_id: isObject(assignment_reference) ? uuid(assignment_reference['id']) : null,
    source_handoff_count: count(data['source_handoffs']),
    package_count: count(data['packages']),
  };
}

/**
 * Passes every request on as it is. In a development build it also records which of a seller's reads of portions and
 * pickups were made and what came back, a few for each session.
 */
export function businessDevReadProof(
  core: HttpClient,
  enabled: () => boolean,
  currentScope: () => RuntimeScope | null,
  authGeneration: () => number,
  sink: (record: Readonly<Record<string, unknown>>) => void,
): HttpClient {
  let recorded = 0;
  let recordedGeneration = -1;

  /** Whether the read that began so is one to record: a seller's, and still the same seller's at its end. */
  function counts({ method, url }: HttpRequest, began: RuntimeScope | null, generation: number): boolean {
    const scope = currentScope();
    const read = enabled() && method === 'GET' && watched.test(String(url));
    const seller = began?.context === 'SELLER' && scope?.context === 'SELLER' && uuid(scope.actor) !== null;
    if (!read || !seller || began.actor !== scope.actor) return false;
    if ([began.authGeneration, scope.authGeneration, authGeneration()].some(each => each !== generation)) return false;
    if (recordedGeneration !== generation) [recordedGeneration, recorded] = [generation, 0];
    recorded += 1;
    return recorded <= mostRecords;
  }

  return {
    async request(request) {
      const scope = currentScope();
      const generation = authGeneration();
      const record = ({ status, request_id, code }: ReadFacts, data?: unknown) => {
        try {
          if (!counts(request, scope, generation)) return;
          sink({
            event: 'ZUNA_DEV_SELLER_READ',
            utc: new Date().toISOString(),
            actor_id: scope?.actor,
            auth_generation: generation,
            endpoint: `/api${request.url}`,
            http_status: status,
            request_id,
            code,
            ...portionFacts(data),
            no_token: true,
            no_mutation: true,
          });
        } catch {
          // A record never changes what the read gives.
        }
      };
      try {
        const answer = await core.request(request);
        record({ ...answerFacts(answer), code: null }, answer.data);
        return answer;
      } catch (failure) {
        record(safeReadFailure(failure));
        throw failure;
      }
    },
  };
}

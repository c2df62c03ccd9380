import { type Fields, fieldsOf, isObject } from '../base/json';

/** The server's answer, when it refused; a failure without one got no answer. */
const answerIn = (failure: unknown): Fields | undefined => {
  const { response } = fieldsOf(failure);
  return isObject(response) ? response : undefined;
};

const statusOf = (answer: Fields): number | null => {
  const status = Number(answer['status']);
  return Number.isInteger(status) && status >= 100 && status <= 599 ? status : null;
};

/** The HTTP status with which the server refused, or none when it didn't answer. */
export const refusalStatus = (failure: unknown): number | null => statusOf(answerIn(failure) ?? {});

/** What the server says of its refusal: a code, or a record with a `code`. */
export const refusalFacts = (failure: unknown): unknown => fieldsOf(answerIn(failure)?.['data'])['detail'];

/** What the server calls its refusal. */
export const refusalDetail = (failure: unknown): string | undefined => {
  const detail = refusalFacts(failure);
  const code = isObject(detail) ? detail['code'] : detail;
  return typeof code === 'string' ? code : undefined;
};

export const failureMessage = (failure: unknown): string | undefined => {
  const { message } = fieldsOf(failure);
  return typeof message === 'string' ? message : undefined;
};

const pausedCodes: readonly unknown[] = ['TOLVAR_CONTEXT_INACTIVE', 'TOLVAR_RESPONSE_STALE'];

/** Nobody acts at the moment, or the moment of the question is over. It says nothing about what was asked. */
export const isPaused = (failure: unknown): boolean => pausedCodes.includes(failureMessage(failure));

const connectionCodes: readonly unknown[] = ['ERR_NETWORK', 'ECONNABORTED', 'ETIMEDOUT'];

/** The request left, or tried to, and no answer came. */
export const isConnectionFailure = (failure: unknown): boolean => {
  const { code, request } = fieldsOf(failure);
  return !answerIn(failure) && (connectionCodes.includes(code) || Boolean(request));
};

/** The server refuses this person, or doesn't show them that it exists. */
export const isDenied = (failure: unknown): boolean => [401, 403, 404].includes(refusalStatus(failure) ?? 0);

/** What was asked about isn't there, or not yet. */
export const isAbsent = (failure: unknown): boolean => [404, 409].includes(refusalStatus(failure) ?? 0);

/** With these the server says that it knows the key of a write, not that it refuses the write. */
const idempotencyCodes: readonly unknown[] = [
  'idempotency_result_unresolved',
  'idempotency_key_reuse_conflict',
  'idempotency_in_progress',
  'cannot_replay_response',
];

const idempotencyCodeOf = (failure: unknown): unknown => {
  const { error, code } = fieldsOf(answerIn(failure)?.['data']);
  return [refusalDetail(failure), fieldsOf(error)['code'], code].find(named => idempotencyCodes.includes(named));
};

/** The server refused a write for good: it took no effect, and it won't. */
export const isDefiniteRefusal = (failure: unknown): boolean => {
  const status = refusalStatus(failure) ?? 0;
  return status >= 400 && status < 500 && ![408, 429].includes(status) && !idempotencyCodeOf(failure);
};

/** A request left, and its failure settles nothing: no answer came, or one that may be another the next time. */
export const isUnclear = (failure: unknown): boolean =>
  isConnectionFailure(failure) || (refusalStatus(failure) !== null && !isDefiniteRefusal(failure));

/** The server had this write before, and won't say again what became of it. */
export const isAnsweredForGood = (failure: unknown): boolean => {
  const code = idempotencyCodeOf(failure);
  return code !== undefined && code !== 'idempotency_in_progress';
};

export type ReadFailure = { readonly code: string; readonly status: number | null; readonly request_id: string | null };

export const unclearFailure = 'TOLVAR_CONNECTION_RECONCILE_REQUIRED';
const localCode = /^(TOLVAR_[A-Z_]+|BUYER_PROFILE_ACTOR_SCOPE_INVALID)$/;
const readCode = /^(?=.*_)[A-Za-z][A-Za-z_]{2,100}$/;
const requestId = /^[0-9a-f]{8}-[0-9a-f-]{27}$/i;

/** An answer's status and request id, without what it holds. */
export function answerFacts(answer: unknown): Pick<ReadFailure, 'status' | 'request_id'> {
  const { headers } = fieldsOf(answer);
  const id = fieldsOf(headers)['x-request-id'] ?? fieldsOf(headers)['x-correlation-id'];
  return { status: statusOf(fieldsOf(answer)), request_id: typeof id === 'string' && requestId.test(id) ? id : null };
}

/** Why a read failed, in a few safe words: the server's answer isn't carried around. */
export function safeReadFailure(failure: unknown): ReadFailure {
  const message = failureMessage(failure) ?? '';
  const code = refusalDetail(failure) ?? (localCode.test(message) ? message : undefined);
  return {
    code: code !== undefined && readCode.test(code) ? code : unclearFailure,
    ...answerFacts(answerIn(failure)),
  };
}

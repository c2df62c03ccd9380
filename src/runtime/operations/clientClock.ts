import { ensure } from '../../base/failure';
import { isObject, type Json, type JsonObject } from '../../base/json';

/** When an offer arrived here and how long its answer took: countdowns start from both. */
type ClientClock = { readonly received_monotonic_ms: number; readonly round_trip_ms: number };

type Place = (answer: Json, stamp: (offer: Json | undefined) => JsonObject) => Json;

const record = (value: Json | undefined): JsonObject => {
  ensure(isObject(value), 'OFFER_ANSWER_INVALID');
  return value as JsonObject;
};

const records = (value: Json | undefined): readonly JsonObject[] => {
  ensure(Array.isArray(value), 'OFFER_ANSWER_INVALID');
  return value.map(record);
};

/** Where an answer holds offers: itself a list of them, or a record with such a list. */
export const inList: Place = (answer, stamp) =>
  Array.isArray(answer) ? answer.map(stamp) : { ...record(answer), items: records(record(answer)['items']).map(stamp) };

export const inTasks: Place = (answer, stamp) =>
  records(answer).map(({ executor_offer, ...task }) => ({
    ...task,
    executor_offer: executor_offer ? stamp(executor_offer) : null,
  }));

export const inDelivery: Place = (answer, stamp) => {
  const { access_work_offer, ...delivery } = record(answer);
  return access_work_offer ? { ...delivery, access_work_offer: stamp(access_work_offer) } : record(answer);
};

/** When each answer was first asked for: who joins a read under way gets the same one, and it is no younger for them. */
const firstAsked = new WeakMap<object, number>();

function askedFor(answer: Json, asked: number): number {
  if (!answer || typeof answer !== 'object') return asked;
  const first = firstAsked.get(answer) ?? asked;
  firstAsked.set(answer, first);
  return first;
}

/** Reads offers and stamps each with its `client_clock`. */
export async function clocked(now: () => number, read: () => Promise<Json>, place: Place): Promise<Json> {
  const asked = now();
  const answer = await read();
  const received_monotonic_ms = now();
  const client_clock: ClientClock = { received_monotonic_ms, round_trip_ms: received_monotonic_ms - askedFor(answer, asked) };
  return place(answer, offer => ({ ...record(offer), client_clock }));
}

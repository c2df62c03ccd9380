/*
 * Turns the text of a printed label into a code, and holds the directory's answer against that
 * code before anybody uses it. publicLocationCode gives the ids in lower case, and
 * publicLocationResponse compares them exactly, so a code should come from the former. Both refuse
 * by throwing: first when the shape or the subject is wrong, then when the answer holds a private
 * key or is too long.
 */
import { isCount } from '../base/count';
import { ensure } from '../base/failure';
import { isUuid } from '../base/ids';
import { fieldsOf, isObject } from '../base/json';

/** What a printed label of a public place in a market says: it only helps people to find their way. */
export type PublicLocationQrCode = {
  readonly kind: 'MARKET' | 'LOCATION' | 'ZONE';
  readonly market: string;
  /**
   * For a MARKET this is the market's own id again.
   */
  readonly id: string;
};

/** What the market's directory says about that place. */
export type PublicLocationGuidance = {
  readonly market_id: string;
  readonly object_id: string;
  readonly object_type: string;
  readonly directory_revision: number;
  readonly server_as_of: string;
  readonly name: string;
  readonly market_name?: string;
  readonly address_text?: string;
  readonly availability?: { readonly state?: string; readonly next_validity_boundary?: string | null };
};

/**
 * Deliberately loose about the kind and the ids, which are checked after the match. The i flag
 * covers the prefix and the hex digits, while the kind is later compared letter by letter.
 */
const form = /^ZUNA:MAP:1:(\w+):([\da-f-]+):([\da-f-]+)$/i;
const kinds: readonly string[] = ['MARKET', 'LOCATION', 'ZONE'] satisfies readonly PublicLocationQrCode['kind'][];

/** Reads a label's text; of the expected market only, when there is one. */
export function publicLocationCode(text: string, expectedMarket?: string): PublicLocationQrCode {
  // Without a match the kind is empty and there are no ids, so the check below refuses the text.
  const [, kind = '', ...ids] = form.exec(text) ?? [];
  const [market, id] = ids.map(each => each.toLowerCase());
  ensure(kinds.includes(kind) && isUuid(market) && isUuid(id), 'PUBLIC_LOCATION_CODE_REQUIRED');
  const fits = (kind !== 'MARKET' || id === market) && (!expectedMarket || expectedMarket.toLowerCase() === market);
  ensure(fits, 'PUBLIC_LOCATION_EXACT_MARKET_REQUIRED');
  return { kind: kind as PublicLocationQrCode['kind'], market, id };
}

const claims = ['authorizes_membership', 'authorizes_arrival', 'authorizes_handoff', 'authorizes_payment', 'stock_changed'];
/**
 * These two claims have names that privateKey matches, by 'membership' and 'stock'. They are let
 * through when they are false; otherwise every valid answer would count as private.
 */
const deniable = ['authorizes_membership', 'stock_changed'];
/**
 * Matches any part of a key, so 'stock_count' is caught as well as 'stock'. Values are not
 * searched, only the keys of nested objects and lists.
 */
const privateKey =
  /private|token|authorization|password|stock|cost|people|vehicle_anchor|car_anchor|assignment|membership|business_id|trading_point_id/i;
const longest = 32768;

const holdsPrivate = (value: unknown): boolean =>
  typeof value === 'object' &&
  value !== null &&
  Object.entries(value).some(
    ([key, inner]) => (privateKey.test(key) && !(deniable.includes(key) && inner === false)) || holdsPrivate(inner),
  );

/** The place that an answer names, if it is about exactly this code, claims nothing and tells nothing private. */
export function publicLocationResponse(answer: unknown, code: PublicLocationQrCode): PublicLocationGuidance {
  const { status, mutation_performed, location } = fieldsOf(answer);
  const place = fieldsOf(location);
  const isAboutIt =
    status === 'PUBLIC_LOCATION_GUIDANCE_ONLY' &&
    mutation_performed === false &&
    place['market_id'] === code.market &&
    place['object_id'] === code.id &&
    place['object_type'] === code.kind &&
    isCount(place['directory_revision'], 1) &&
    Number.isFinite(Date.parse(String(place['server_as_of']))) &&
    Boolean(place['name']) &&
    claims.every(claim => place[claim] === false) &&
    (code.kind === 'MARKET' ? place['geometry'] === null : isObject(place['feature']) && place['feature']['id'] === code.id);
  // The subject is checked first, so an answer about another place gets this code even if it also
  // holds something private.
  ensure(isAboutIt, 'PUBLIC_LOCATION_RESPONSE_SCOPE_CHANGED');
  ensure(!holdsPrivate(place) && JSON.stringify(place).length <= longest, 'PUBLIC_LOCATION_RESPONSE_PRIVATE_DATA');
  // The same object goes back whole, with fields that the type does not name, such as feature.
  return place as PublicLocationGuidance;
}

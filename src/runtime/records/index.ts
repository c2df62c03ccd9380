import { eachOf, either, flag, listOf, loose, maybe, number, type Of, oneOf, record, type Schema, text, texts, withParts } from '../../base/schema';
import { isPlain, rows } from '../answers';

/**
 * The records that most of the app reads. Those of one subject stand in a file of their own beside this one: a record
 * names the fields that the app reads, and no others. The row of an operation names what it answers:
 *
 *     staffShift: get('/businesses/{business}/staff/shifts/{shift}', Shift),
 *     staffShifts: getWithQuery('/businesses/{business}/staff/shifts', listed(Shift), page),
 *     openShift: post('/businesses/{business}/staff/shifts', Shift),
 *
 * `api.staffShift(…)` then gives a `Shift`, or fails like any refused read. `api.openShift(…)` has taken effect even when
 * its answer can't be used: it gives nothing then, and the shift has to be read.
 */

/** Something that only the server understands: it goes back as it came. */
export const opaque = either(number, text);
const mark = maybe(opaque);
const pageOf = <Row>(row: Schema<Row>) =>
  record({
    actor_user_id: maybe(text),
    items: maybe(eachOf(row)),
    has_more: maybe(flag),
    /** Where the next page begins. */
    next_after: mark,
    next_cursor: mark,
  });

/** A list answer: the rows themselves, or a page that holds them. */
export type Listed<Row> = readonly Row[] | Of<ReturnType<typeof pageOf<Row>>>;

export const listed = <Row>(row: Schema<Row>): Schema<Listed<Row>> => {
  const [plain, page] = [eachOf(row), pageOf(row)];
  return withParts<Listed<Row>>(
    answer => (Array.isArray(answer) ? plain(answer) : page(answer)),
    (answer, take) => {
      const known = isPlain(answer) ? { items: take(plain, answer) } : take(page, answer);
      // Their number tells a full page: with some left out, more may follow.
      if (rows(known).length < rows(answer).length) return { ...known, has_more: known.has_more ?? true };
      return isPlain(answer) ? rows(known) : known;
    },
  );
};

/** What a write answers that makes something new. */
export const Created = record({ id: text });

/** By language. */
export const Names = texts;

/** What stands in the way of an action: a code, perhaps with a detail after ":", or a record that may hold others. */
export type Blocker =
  | string
  | { readonly code?: string | null; readonly detail?: { readonly blockers?: readonly Blocker[] | null } | null };
export const Blocker: Schema<Blocker> = either(
  text,
  record({ code: maybe(text), detail: loose(record({ blockers: maybe(listOf((value): string | undefined => Blocker(value)) as Schema<readonly Blocker[]>) })) }),
);

export const Business = record({
  id: text,
  name: text,
  description: maybe(text),
  names: maybe(Names),
  owner_user_id: text,
  verification_status: text,
  country_code: text,
  city_id: text,
  /** The city under which a list placed the row. */
  selected_city_id: maybe(text),
  current_revision: number,
});
export type Business = Of<typeof Business>;

export const TradingPoint = record({
  id: text,
  business_id: text,
  label: text,
  names: maybe(Names),
  market_id: text,
  market_name: maybe(text),
  current_location: maybe(record({ market_name: maybe(text), location_description: maybe(text) })),
  /** The point to which offers, portions and contacts belong, when it isn't this one. */
  source_point_id: maybe(text),
  country_code: maybe(text),
  city_id: maybe(text),
  pickup: maybe(record({ id: text, label: text })),
  selected_city_id: maybe(text),
});
export type TradingPoint = Of<typeof TradingPoint>;

/** When a place is open. A day that can't be read isn't known. */
export const Hours = loose(eachOf(record({ day: number, opens: text, closes: text })));
export type Hours = Of<typeof Hours>;

/** On the map, as a number or as it was typed. */
export const degrees = either(number, text);
const said = maybe(degrees);
/** Where something is, under either of the names that this has. */
export const position = { latitude: said, lat: said, longitude: said, lon: said } as const;

export const Market = record({
  id: text,
  name: text,
  names: maybe(Names),
  address: maybe(text),
  city_code: maybe(text),
  city_name: maybe(text),
  country_code: text,
  city_id: text,
  revision: number,
  venue_facts: maybe(
    record({
      kind: maybe(text),
      operating_timezone: maybe(text),
      physical_location: loose(record({ latitude: degrees, longitude: degrees })),
      access_facts: maybe(text),
      operating_hours: Hours,
      fulfillment_hours: Hours,
    }),
  ),
});
export type Market = Of<typeof Market>;

/** Only a market has places for others: not a shop, nor any other venue. */
export const isMarket = ({ venue_facts }: Market): boolean => (venue_facts?.kind || 'MARKET') === 'MARKET';

/** A city in which a business has points. */
export const OwnCity = record({ city_id: text, country_code: text, city_code: text });
export type OwnCity = Of<typeof OwnCity>;

/** What a grant is limited to. */
export const GrantScope = record({
  mode: oneOf('STAFF', 'ASSISTED_ONBOARDING'),
  valid_from: maybe(text),
  valid_until: maybe(text),
  market_id: maybe(text),
  facility_ids: maybe(listOf(text)),
  actions: listOf(text),
});
export type GrantScope = Of<typeof GrantScope>;

/** A person's place in a business. */
export const Membership = record({
  id: text,
  user_id: text,
  business_id: text,
  /** Told to the member, who may not see the business yet. */
  business_name: maybe(text),
  display_name: maybe(text),
  role: oneOf('OWNER', 'MEMBER'),
  status: oneOf('INVITED', 'ACTIVE', 'REVOKED'),
  permissions: listOf(text),
  /** The one point at which the rights hold, or none for the whole business. */
  trading_point_id: maybe(text),
  current_revision: number,
  grant_scope: maybe(GrantScope),
});
export type Membership = Of<typeof Membership>;

/** A member's working context in one business. */
export const OperationsContext = record({
  business_id: text,
  actor_user_id: text,
  name: text,
  /** The change version of the business when this was read; writes are based on it. */
  version: number,
  membership_revision: maybe(number),
  membership_role: text,
  permissions: listOf(text),
  modules: record({
    mode: oneOf('SIMPLE', 'PROFESSIONAL'),
    inventory: maybe(flag),
    storage: maybe(flag),
    accounting: maybe(flag),
    payroll: maybe(flag),
  }),
  grant_scope: maybe(GrantScope),
  trading_point_id: maybe(text),
  trading_point_label: maybe(text),
  point_label: maybe(text),
  as_of: text,
  next_validity_boundary: maybe(text),
});
export type OperationsContext = Of<typeof OperationsContext>;

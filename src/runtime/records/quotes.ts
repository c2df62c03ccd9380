import { flag, json, maybe, number, type Of, record, text } from '../../base/schema';
import { degrees } from '.';

/** Where an order is to go, up to the door. */
export const QuotedDestination = record({
  country_code: text,
  city_id: text,
  address: text,
  instructions: maybe(text),
  lat: degrees,
  lon: degrees,
  floor: number,
  suitable_working_elevator: flag,
  required_stair_trips: number,
  saved_address_id: maybe(text),
  /** The saved address as its buyer has seen it. */
  destination: maybe(json),
});
export type QuotedDestination = Of<typeof QuotedDestination>;

const said = maybe(degrees);
/** The same as it comes back with a quote. */
const Destination = record({
  country_code: maybe(text),
  city_id: maybe(text),
  address: maybe(text),
  instructions: maybe(text),
  lat: said,
  lon: said,
  floor: said,
  suitable_working_elevator: maybe(flag),
  required_stair_trips: said,
  saved_address_id: maybe(text),
  destination: maybe(json),
});
export type QuotedFor = Of<typeof Destination>;

/** What it costs to bring an order there. Amounts are decimal texts. */
export const ServiceQuote = record({
  id: text,
  generation: number,
  /** "CURRENT_UNACCEPTED_REVALIDATION_REQUIRED" while it can be accepted. */
  validity_status: text,
  data: record({
    truth: maybe(record({ destination: maybe(Destination) })),
    components: record({
      currency: text,
      goods_subtotal_reference: maybe(text),
      goods_maximum_exposure: maybe(text),
      delivery_service_amount: maybe(text),
      /** What older quotes call it. */
      delivery_amount: maybe(text),
      service_amount: maybe(text),
      stair_fee: maybe(text),
      /** What runners get at most who collect it. */
      maximum_fee: maybe(text),
      total_buyer_exposure: maybe(text),
    }),
  }),
});
export type ServiceQuote = Of<typeof ServiceQuote>;

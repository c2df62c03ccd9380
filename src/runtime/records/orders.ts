import { flag, json, listOf, loose, maybe, number, type Of, record, text } from '../../base/schema';
import { Blocker, degrees, Names } from '.';
import { BasketLine, GoodsTotals, ProcurementTerms } from './baskets';
import { RunnerGroup } from './runners';
import { TransferWorkspace } from './transfers';

/** An order as its buyer sees it. What isn't there yet is left out; money is in decimal texts. */

/** A part of an order that one runner collects alone. */
const WorkBranch = record({ id: text, driver_id: maybe(text), public_name: maybe(text) });

/** The goods of an order that are bought in one place. */
const VenueGroup = record({
  id: text,
  venue_id: text,
  revision: number,
  venue: maybe(
    record({
      name: maybe(text),
      names: maybe(Names),
      display_names: maybe(Names),
      country_code: maybe(text),
      city_code: maybe(text),
      city_name: maybe(text),
      city_names: maybe(Names),
      venue_facts: maybe(record({ kind: maybe(text), operating_timezone: maybe(text) })),
    }),
  ),
  work_branches: maybe(listOf(WorkBranch)),
});
export type VenueGroup = Of<typeof VenueGroup>;

/** Where an order is delivered, as it was agreed. */
export const AgreedDelivery = record({
  country_code: maybe(text),
  city_id: maybe(text),
  address: maybe(text),
  instructions: maybe(text),
  /** "SELF", or "THIRD_PARTY" for somebody else. */
  recipient: maybe(text),
  saved_address_id: maybe(text),
  destination: maybe(json),
  /** The door, where it is none of the saved ones. */
  lat: loose(degrees),
  lon: loose(degrees),
  floor: loose(degrees),
  suitable_working_elevator: loose(flag),
  required_stair_trips: loose(degrees),
});
export type AgreedDelivery = Of<typeof AgreedDelivery>;

/** What the delivery may cost, as its buyer accepted it. */
const ServiceAgreement = record({
  buyer_id: maybe(text),
  consent: maybe(flag),
  quote_id: maybe(text),
  quote_revision: maybe(number),
  accepted_at: maybe(text),
  quote: maybe(
    record({
      components: maybe(
        record({
          currency: maybe(text),
          delivery_service_amount: maybe(text),
          stair_fee: maybe(text),
          total_buyer_exposure: maybe(text),
        }),
      ),
      truth: maybe(record({ destination: maybe(json) })),
    }),
  ),
});

/** Who receives an order and who pays for it, when that is decided between several people. */
export const RecipientRoles = record({
  recipient_kind: text,
  revision: number,
  willingness: maybe(text),
  payer_kind: maybe(text),
  payer_consent_current: maybe(flag),
  physical_handoff_consumed: maybe(flag),
  blockers: maybe(listOf(Blocker)),
});
export type RecipientRoles = Of<typeof RecipientRoles>;

const PackedLine = record({
  line_id: text,
  product_name: maybe(text),
  product_names: maybe(Names),
  market_name: maybe(text),
  market_names: maybe(Names),
  seller_name: maybe(text),
  agreed_quantity: maybe(text),
  /** None until it is known. */
  prepared_quantity: maybe(text),
  unit: maybe(text),
  packages: maybe(listOf(record({ package_id: text, label: maybe(text), state: maybe(text) }))),
});
export const PackingManifest = record({ lines: maybe(listOf(PackedLine)) });
export type PackingManifest = Of<typeof PackingManifest>;

export const Order = record({
  id: text,
  buyer_id: text,
  basket_id: maybe(text),
  market_id: maybe(text),
  status: text,
  /** Both go along with every write. */
  current_revision: number,
  context_generation: number,
  created_at: text,
  /** What was agreed. */
  data: record({
    lines: maybe(listOf(BasketLine)),
    venue_groups: maybe(listOf(VenueGroup)),
    delivery: maybe(AgreedDelivery),
    recipient_details: maybe(record({ name: maybe(text), phone: maybe(text), timing_context: maybe(text) })),
    /** "BUYER_PICKUP" when the buyer comes for the goods; else a courier brings them. */
    receipt_method: maybe(text),
    payer_kind: maybe(text),
    settlement: maybe(record({ family: maybe(text) })),
    service_agreement: maybe(ServiceAgreement),
    procurement_agreement: maybe(ProcurementTerms),
    totals: maybe(GoodsTotals),
    qel_protocol_revision: maybe(number),
  }),

  fulfillment: maybe(
    record({
      portions: maybe(listOf(record({ id: text, revision: number, status: text, refusal_note: maybe(text) }))),
      blockers: maybe(listOf(Blocker)),
    }),
  ),
  fulfillment_methods: maybe(listOf(json)),
  packing_manifest: loose(PackingManifest),
  karvo_groups: maybe(listOf(RunnerGroup)),
  courier_search: maybe(
    record({ state: maybe(text), request_token: maybe(text), selected_courier_id: maybe(text) }),
  ),
  /** None until a courier has taken the order on. */
  assignment_reference: loose(
    record({ id: text, generation: number, display_name: maybe(text), state: maybe(text) }),
  ),
  delivery_summary: maybe(
    record({ assignment_state: maybe(text), physical_delivery_state: maybe(text), delivered_packages: maybe(number) }),
  ),
  pickup_closure: maybe(record({ market_departure_executed: maybe(flag) })),
  buyer_pickup: maybe(
    record({
      state: maybe(text),
      all_groups_received: maybe(flag),
      /** Where the buyer takes goods from their seller. An order that doesn't name any is collected by runners. */
      stalls: maybe(listOf(record({ portion_id: text, work_id: text }))),
    }),
  ),
  recipient_roles: loose(RecipientRoles),
  payment_workspace: maybe(TransferWorkspace),
});
export type Order = Of<typeof Order>;

/** Whether its buyer comes for the goods. */
export const isPickup = ({ data }: { readonly data?: Partial<Order['data']> | null | undefined }): boolean => data?.receipt_method === 'BUYER_PICKUP';

/** An order as the list of orders names it: the rest is read from itself. */
export const OrderRow = record({ id: text, current_revision: number });
export type OrderRow = Of<typeof OrderRow>;

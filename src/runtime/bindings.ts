import { ensure } from '../base/failure';
import type { Json } from '../base/json';

type Value = Json | undefined;
type Given<Type> = Exclude<Type, null | undefined | ''>;

/** The reason that commands from this app give. */
export const reason = 'DEVICE_APP_DIRECT_READY';

/** A value without which no command may leave: 0 and false count, nothing and the empty text don't. */
export function required<Type>(value: Type): Given<Type> {
  ensure(value !== undefined && value !== null && value !== '', 'TOLVAR_CURRENT_BINDING_REQUIRED');
  return value as Given<Type>;
}

/** The part of a command that says on which revisions its person decided: every value is required. */
function binding<const Values extends object>(values: Values) {
  Object.values(values).forEach(required);
  return { reason, ...(values as { readonly [Name in keyof Values]: Given<Values[Name]> }) } as const;
}

const whenGiven = <Values extends object>(values: Values): Partial<Values> =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value)) as Partial<Values>;

export const basketBinding = (basket: { readonly context_generation?: Value; readonly current_revision?: Value }) =>
  binding({ context_generation: basket.context_generation, expected_revision: basket.current_revision });

export const fulfillmentBinding = (portion: {
  readonly order_revision?: Value;
  readonly fulfillment?: { readonly current_revision?: Value } | null;
}) =>
  binding({ order_revision: portion.order_revision, expected_revision: portion.fulfillment?.current_revision });

type Delivery = {
  readonly [Name in
    | 'order_revision'
    | 'assignment_generation'
    | 'binding_sha256'
    | 'mission_id'
    | 'revision'
    | 'route_generation']?: Value;
};

export const deliveryBinding = (delivery: Delivery, context_generation: Value) =>
  binding({
    context_generation,
    order_revision: delivery.order_revision,
    assignment_generation: delivery.assignment_generation,
    binding_sha256: delivery.binding_sha256,
    mission_id: delivery.mission_id,
    expected_revision: delivery.revision,
    route_generation: delivery.route_generation,
  });

type Pickup = {
  readonly [Name in
    | 'assignment_generation'
    | 'order_revision'
    | 'mission_revision'
    | 'current_stop_id'
    | 'plan_revision']?: Value;
} & {
  readonly payment_gates?:
    | readonly { readonly portion_id?: Value; readonly ready_revision?: Value; readonly payment_gate_sha256?: Value }[]
    | null;
};

export function pickupBinding(pickup: Pickup, portion_id: string, context_generation?: Value, business_id?: string) {
  const gate = required(pickup.payment_gates?.find(each => each.portion_id === portion_id));
  return {
    ...binding({
      assignment_generation: pickup.assignment_generation,
      order_revision: pickup.order_revision,
      ready_revision: gate.ready_revision,
      mission_revision: pickup.mission_revision,
      stop_id: pickup.current_stop_id,
      plan_revision: pickup.plan_revision,
      payment_gate_sha256: gate.payment_gate_sha256,
    }),
    portion_id,
    ...whenGiven({ context_generation, business_id }),
  };
}

export const participantBinding = (
  assignment: { readonly generation?: Value },
  order: { readonly current_revision?: Value },
  plan: { readonly id?: Value; readonly current_revision?: Value },
  context_generation?: Value,
  business_id?: string,
  portion_id?: string,
) => ({
  ...binding({
    assignment_generation: assignment.generation,
    order_revision: order.current_revision,
    plan_id: plan.id,
    plan_revision: plan.current_revision,
  }),
  ...whenGiven({ context_generation, business_id, portion_id }),
});

type PlannedOrder = {
  readonly context_generation?: Value;
  readonly current_revision?: Value;
  readonly data: {
    readonly service_agreement?: { readonly quote_id?: Value; readonly quote_revision?: Value } | null;
    readonly settlement?: { readonly family?: Value } | null;
  };
  readonly fulfillment?: { readonly portions?: readonly { readonly id: string; readonly revision?: Value }[] | null } | null;
};
type Route = { readonly [Name in 'a_route' | 'id' | 'revision' | 'payer_country']?: Value };

/** The body of a payment-plan command for the chosen route. */
export function planBinding(order: PlannedOrder, route: Route) {
  const agreement = required(order.data.service_agreement);
  return {
    ...binding({ context_generation: order.context_generation }),
    order_revision: order.current_revision,
    quote_id: agreement.quote_id,
    quote_revision: agreement.quote_revision,
    seller_ready_generations: Object.fromEntries(
      required(order.fulfillment?.portions).map(portion => [portion.id, portion.revision]),
    ),
    family: order.data.settlement?.family,
    a_route: route.a_route,
    route_id: route.id,
    route_revision: route.revision,
    payer_country: route.payer_country,
  };
}

const destinationFacts = ['address', 'instructions', 'lat', 'lon', 'floor', 'required_stair_trips'] as const;

/** Where a delivery is to go, as its form holds it. */
type DestinationDraft = { readonly [Name in (typeof destinationFacts)[number]]?: Value } & {
  readonly suitable_working_elevator?: Value;
  readonly saved_address_id?: Value;
  readonly destination?: Value;
};

export const quoteDestination = (draft: DestinationDraft, country_code: string, city_id: string) => ({
  country_code,
  city_id,
  address: draft.address,
  instructions: draft.instructions || '',
  lat: draft.lat,
  lon: draft.lon,
  floor: Number(draft.floor),
  suitable_working_elevator: draft.suitable_working_elevator,
  required_stair_trips: Number(draft.required_stair_trips),
  ...whenGiven({ saved_address_id: draft.saved_address_id, destination: draft.destination }),
});

type Quote = { readonly data?: { readonly truth?: { readonly destination?: DestinationDraft | null } | null } };

/** Whether a quote was made for the destination that the form holds. */
export function quoteDraftMatches(draft: DestinationDraft, quote: Quote): boolean {
  const quoted = quote.data?.truth?.destination;
  if (!quoted || draft.suitable_working_elevator !== quoted.suitable_working_elevator) return false;
  return destinationFacts.every(fact => String(draft[fact] ?? '') === String(quoted[fact] ?? ''));
}

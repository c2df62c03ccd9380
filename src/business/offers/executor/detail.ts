/** The terms of a market runner's or a courier's work. Any of them may be missing; money is in decimal texts. */

type Text = string | null;
type Fact = string | number | null;
type Money = string | null;

export type PickupLocation = { readonly venue_name?: Text; readonly point_label?: Text };

export type GoodsPayment = { readonly state?: Text; readonly payment_action?: Text };

/** Whether the goods of one seller are paid; where that differs from line to line, the state is "MIXED". */
type PortionPayment = PickupLocation &
  GoodsPayment & { readonly lines?: readonly (GoodsPayment & { readonly name?: Text })[] | null };

export type ExecutorOfferDetail = {
  /** "KARVO" for a market runner's task, else a courier's order. */
  readonly executor?: Text;
  readonly currency?: Text;
  readonly earnings?: Money;
  readonly earnings_kind?: Text;
  readonly variable_part?: unknown;
  readonly financial_consent_ready?: boolean | null;

  readonly venue_name?: Text;
  readonly point_labels?: readonly string[] | null;
  readonly pickup_locations?: readonly PickupLocation[] | null;
  readonly item_names?: readonly Text[] | null;
  readonly pickup_label?: Text;
  readonly handoff_address?: Text;
  readonly delivery_area?: Text;
  /** "ASSIGNED" once the work is this person's: only then may the address be shown. */
  readonly detail_scope?: Text;
  readonly delivery_address?: Text;

  readonly line_count?: Fact;
  readonly distance_km?: Fact;
  readonly duration_min?: Fact;
  readonly stops?: Fact;
  readonly venue_count?: Fact;
  readonly seller_count?: Fact;
  readonly estimated_operation_seconds?: Fact;
  readonly package_count?: Fact;
  readonly weight_kg?: Fact;
  readonly volume?: Fact;
  readonly requirements?: readonly string[] | null;

  readonly goods_payment?: {
    readonly all_seller_confirmed?: boolean | null;
    readonly portions?: readonly PortionPayment[] | null;
  } | null;
  readonly payment_status?: Text;
  readonly purchase_cash_required?: Money;
  readonly security_reserve?: Money;
  readonly collection?: Money;
  readonly delivery?: Money;
  readonly conditional_extra?: Money;
};

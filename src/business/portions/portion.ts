import type { Listed } from '../../runtime/records';

/** The seller's part of an order. */

type Names = Readonly<Record<string, string>>;
type Text = string | null;

/** A line of a portion as the list names it. Quantities and money are decimal texts. */
export type PortionRowLine = {
  readonly id: string;
  readonly name?: Text;
  readonly product_name?: Text;
  readonly quantity?: Text;
  readonly unit?: Text;
  readonly total?: Text;
  readonly currency_code?: Text;
};

/** A portion as a list shows it. */
export type SellerPortionRow = {
  readonly id: string;
  readonly order_id: string;
  readonly business_id: string;
  readonly current_revision: number;
  readonly fulfillment_state?: Text;
  readonly trading_point_id?: Text;
  readonly point_label?: Text;
  readonly trading_point_label?: Text;
  readonly created_at?: Text;
  readonly currency_code?: Text;
  readonly lines?: readonly PortionRowLine[];
  readonly items?: readonly PortionRowLine[];
};

/** What was agreed about the goods of a line when they were ordered. */
export type ProductTerms = {
  readonly names?: Names | null;
  readonly source_terms?: { readonly names?: Names | null; readonly name?: Text } | null;
  readonly product_name?: Text;
  readonly name?: Text;
  readonly title?: Text;
  readonly unit?: Text;
  readonly currency_code?: Text;
};

export type PortionLine = {
  readonly id: string;
  readonly name?: Text;
  readonly snapshot: {
    readonly snapshot: ProductTerms;
    readonly quantity: {
      readonly requested_quantity?: Text;
      readonly maximum_quantity?: Text;
      readonly goods_subtotal?: Text;
    };
  };
};

/** Who was offered the work on a portion, and what became of it. */
type OfferedWork = {
  readonly id: string;
  readonly generation: number;
  readonly state: string;
  readonly actor_user_id: string;
  readonly binding?: { readonly venue_kind?: Text; readonly portion_id?: Text } | null;
};

/** What was prepared of a line. */
export type PreparationEntry = {
  readonly actual_quantity?: string;
  readonly package_count?: string | number;
  /** A list, or as it is typed: with commas between the labels. */
  readonly package_labels?: readonly string[] | string;
  readonly batch_reference?: string;
  readonly expiry_date?: string;
};

/** By the id of the line. */
export type PreparationDraft = Readonly<Record<string, PreparationEntry>>;

/** A portion with all that its seller works on. */
export type SellerPortion = {
  readonly id: string;
  readonly order_id: string;
  readonly business_id: string;
  readonly trading_point_id?: Text;
  /** Set for a part of a group order: its work is offered, and accepted, before it is prepared. */
  readonly venue_group_id?: Text;
  readonly status: string;
  readonly current_revision: number;
  readonly order_revision: number;
  readonly lines?: readonly PortionLine[];
  readonly fulfillment?: {
    readonly current_revision?: number;
    readonly data?: { readonly lines?: PreparationDraft };
  } | null;
  readonly cashier_only?: boolean | null;
  readonly work_offer?: OfferedWork | null;
  readonly merchant_staff_offer?: OfferedWork | null;
};

declare module '../../runtime/answers' {
  interface Answers {
    portions: Listed<SellerPortionRow>;
    fulfillment: SellerPortion;
  }
}

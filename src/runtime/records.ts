/** The records that most of the app reads: businesses, where they trade, and what a member may do there. */

type Names = Readonly<Record<string, string>>;

export type Page<Row> = {
  readonly actor_user_id?: string;
  readonly items?: readonly Row[];
  readonly has_more?: boolean;
};

/** A list answer: the rows themselves, or a page that holds them. */
export type Listed<Row> = readonly Row[] | Page<Row>;

export type Business = {
  readonly id: string;
  readonly name: string;
  readonly description?: string | null;
  readonly names?: Names;
  readonly owner_user_id: string;
  readonly verification_status: string;
  readonly country_code: string;
  readonly city_id: string;
  /** The city under which a list placed the row. */
  readonly selected_city_id?: string;
  readonly current_revision: number;
};

export type TradingPoint = {
  readonly id: string;
  readonly business_id: string;
  readonly label: string;
  readonly names?: Names;
  readonly market_id: string;
  readonly market_name?: string;
  readonly current_location?: { readonly market_name?: string; readonly location_description?: string };
  /** The point to which offers, portions and contacts belong, when it isn't this one. */
  readonly source_point_id?: string | null;
  readonly country_code?: string;
  readonly city_id?: string;
  readonly pickup?: { readonly id: string; readonly label: string };
  readonly selected_city_id?: string;
};

type Hours = readonly { readonly day: number; readonly opens: string; readonly closes: string }[];

export type Market = {
  readonly id: string;
  readonly name: string;
  readonly names?: Names;
  readonly address?: string;
  readonly city_code?: string;
  readonly country_code: string;
  readonly city_id: string;
  readonly revision: number;
  readonly venue_facts?: {
    readonly kind?: string;
    readonly operating_timezone?: string;
    readonly physical_location?: { readonly latitude: number | string; readonly longitude: number | string };
    readonly access_facts?: string;
    readonly operating_hours?: Hours;
    readonly fulfillment_hours?: Hours;
  };
};

/** A city in which a business has points. */
export type OwnCity = { readonly city_id: string; readonly country_code: string; readonly city_code: string };

/** A person's place in a business. */
export type Membership = {
  readonly id: string;
  readonly user_id: string;
  readonly business_id: string;
  readonly status: string;
};

/** A place in a market, from the request for it on. */
export type MarketParticipation = {
  readonly id: string;
  readonly business_id: string;
  readonly commercial_subject_point_id?: string | null;
  readonly state: string;
};

/** What a grant is limited to. */
export type GrantScope = {
  readonly mode: 'STAFF' | 'ASSISTED_ONBOARDING';
  readonly valid_from: string | null;
  readonly valid_until: string | null;
  readonly market_id: string | null;
  readonly facility_ids: readonly string[] | null;
  readonly actions: readonly string[];
};

/** A member's working context in one business. */
export type OperationsContext = {
  readonly business_id: string;
  readonly actor_user_id: string;
  readonly name: string;
  /** The change version of the business when this was read; writes are based on it. */
  readonly version: number;
  readonly membership_revision?: number;
  readonly membership_role: string;
  readonly permissions: readonly string[];
  readonly modules: {
    readonly mode: 'SIMPLE' | 'PROFESSIONAL';
    readonly inventory?: boolean;
    readonly storage?: boolean;
    readonly accounting?: boolean;
    readonly payroll?: boolean;
  };
  readonly grant_scope?: GrantScope | null;
  readonly trading_point_id?: string | null;
  readonly trading_point_label?: string | null;
  readonly point_label?: string | null;
  readonly as_of: string;
  readonly next_validity_boundary?: string | null;
};

export type Settings = {
  /** Milliseconds until support has reviewed a request for access without a password. */
  readonly approveAfter: number;
  /** Names under which the service is reached, besides those of its own machine. */
  readonly hosts: readonly string[];
};

type Maker<Kind> = (world: World) => Kind;

/** Whose something is: a business's, which may have it at one point or in one facility, or that of some people. */
export type Whose = {
  readonly id: string;
  readonly business_id?: string;
  readonly trading_point_id?: string | null | undefined;
  readonly facility_id?: string;
  readonly people?: readonly string[];
};

/** Things that belong to somebody. Endpoints come to them through `own` only. */
export type Owned<Row> = Maker<Row[]> & { whose(row: Row): Whose };
export const owned = <Row>(make: Maker<Row[]>, whose: (row: Row) => Whose): Owned<Row> => Object.assign(make, { whose });

/** How an endpoint reaches what the service knows: what belongs to somebody isn't there. */
export type Guarded = {
  (things: { whose: unknown }): 'own() leads there';
  <Kind>(make: Maker<Kind>): Kind;
};

/**
 * What one running service knows. Each kind of data is named by the function that makes it, when it is first asked
 * for: `the(people)` are the people of this service.
 */
export class World {
  private readonly made = new Map<Maker<unknown>, unknown>();

  constructor(readonly settings: Settings) {}

  readonly the = <Kind>(make: Maker<Kind>): Kind => {
    if (!this.made.has(make)) this.made.set(make, make(this));
    return this.made.get(make) as Kind;
  };
}

/** Whoever has this reaches all that the service knows. */
export type Reach = Pick<World, 'the'>;

const lying = new WeakMap<readonly unknown[], ReadonlyMap<string, number>>();

/** Where the one with an id lies among all of them, or -1. It is remembered for as long as it lies there. */
export function indexOf<Row>(all: readonly Row[], { whose }: Pick<Owned<Row>, 'whose'>, id: unknown): number {
  const find = () => {
    const at = lying.get(all)?.get(String(id)) ?? -1;
    return at >= 0 && at < all.length && whose(all[at]!).id === id ? at : -1;
  };
  const known = find();
  if (known >= 0) return known;
  lying.set(all, new Map(all.map((row, at) => [whose(row).id, at])));
  return find();
}

/** The one that a record names. */
export function oneOf<Row>({ the }: Reach, things: Owned<Row>, id: unknown): Row | undefined {
  const all = the(things);
  return all[indexOf(all, things, id)];
}

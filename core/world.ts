export type Settings = {
  /** Milliseconds until support has reviewed a request for access without a password. */
  readonly approveAfter: number;
  /** Names under which the service is reached, besides those of its own machine. */
  readonly hosts: readonly string[];
};

type Maker<Kind> = (world: World) => Kind;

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

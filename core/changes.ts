import { signal } from '../src/base/signal';

/** Something that people may be looking at has a new revision. */
export type Change = {
  readonly object_id: string;
  readonly revision: number;
  readonly business_id?: string;
  /** Who changed it. */
  readonly actor: string;
  /** The others whom it concerns. */
  readonly others?: readonly string[];
};

/** Everything that has changed since the service started. A business counts its own changes: that is its version. */
class Changes {
  private readonly revisions = new Map<string, number>();
  private readonly histories = new Map<string, Change[]>();
  readonly told = signal<Change>();
  count = 0;

  of = (business: string): readonly Change[] => this.histories.get(business) ?? [];
  version = (business: string): number => this.of(business).length;

  add(changed: Omit<Change, 'revision'>): void {
    const { object_id, business_id } = changed;
    const change = { ...changed, revision: (this.revisions.get(object_id) ?? 0) + 1 };
    this.count += 1;
    this.revisions.set(object_id, change.revision);
    if (business_id) this.histories.set(business_id, [...this.of(business_id), change]);
    this.told.notify(change);
  }
}

export const changes = () => new Changes();

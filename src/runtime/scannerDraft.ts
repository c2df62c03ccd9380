import { exactQuantity } from '../base/decimal';
import { ensure, fail } from '../base/failure';
import { fieldsOf } from '../base/json';
import { serial } from '../base/serial';
import { failureMessage, isPaused, isUnclear, refusalStatus } from './failure';
import { publicLocationCode, type PublicLocationGuidance, publicLocationResponse } from './publicLocation';
import { matchFields, type ScanBinding, type ScanMatch, type ScanMode, type ScanResolution, type ScanRow } from './records/scans';

export const scanModes = ['CATALOG', 'RECEIVE', 'SALE', 'COUNT', 'PICK', 'MOVE'] as const satisfies readonly ScanMode[];

const mostRows = 100;
const mostUndone = 200;
const mostHints = 16;
const longestCode = 256;
/** Milliseconds within which a second press counts as the first. */
const pressedTwice = 900;
/** So long a code that nobody could look up is left alone before the camera may read it again. */
const unansweredFor = 3000;
const places: readonly unknown[] = ['LOCATION', 'FACILITY'];
const known = ['MATCH', 'UNKNOWN', 'RETIRED', 'AMBIGUOUS'];

type Code = { readonly raw_code: string; readonly symbology: string };
type Parts = {
  resolve(business: string, body: Code & { readonly mode: ScanMode }): Promise<ScanResolution>;
  changed(): void;
  persist(binding: ScanBinding, rows: readonly ScanRow[]): Promise<void>;
  restore(binding: ScanBinding): Promise<unknown>;
  /** The server refuses the person in this business. */
  denied(business: string): Promise<void>;
};

/** A code that came from the camera, was typed, or is to be counted once more on purpose. */
export type ScanWish = 'seen' | 'typed' | 'another';

type State = {
  readonly rows: readonly ScanRow[];
  readonly busy: boolean;
  /** Why the last step failed. */
  readonly error: unknown;
  readonly publicLocation: PublicLocationGuidance | undefined;
  /** The server has refused the person: nothing is read until somebody binds anew. */
  readonly denied: boolean;
};
const nothing: State = { rows: [], busy: false, error: undefined, publicLocation: undefined, denied: false };

const checked = (quantity: string, precision: number | null | undefined, mode: ScanMode): string =>
  exactQuantity(quantity, precision ?? 6, mode === 'COUNT');

/** One more, exactly: 2.50 becomes 3.50. */
const raised = (quantity: string): string => {
  const [whole = '0', fraction] = quantity.split('.');
  return [String(BigInt(whole) + 1n), fraction].filter(part => part !== undefined).join('.');
};

const definition = ({ object_id, unit, base_quantity, revision, code_revision }: ScanMatch): string =>
  JSON.stringify([object_id, unit, base_quantity, revision, code_revision]);

/** The fields of a match that are there. */
export const matchOf = (match: ScanMatch): ScanMatch =>
  Object.fromEntries(matchFields.flatMap(name => (match[name] === undefined ? [] : [[name, match[name]]])));

/** What is known of a code, from an answer that has changed nothing. */
export function resolved({ status, matches, mutation_performed }: ScanResolution): ScanMatch | undefined {
  const [match] = matches;
  const fits = !mutation_performed && known.includes(status) && (status !== 'MATCH' || (match && matches.length === 1));
  ensure(fits, 'SCANNER_RESPONSE_INVALID');
  return status === 'MATCH' ? match : undefined;
}

function restoredRows(stored: unknown, mode: ScanMode): readonly ScanRow[] {
  const rows = Array.isArray(stored) && stored.length <= mostRows ? (stored as readonly unknown[]) : fail('SCANNER_DRAFT_CORRUPT');
  for (const row of rows) {
    const { key, raw_code, quantity, precision } = fieldsOf(row);
    const isRow = typeof key === 'string' && typeof raw_code === 'string' && raw_code.length <= longestCode && typeof quantity === 'string';
    ensure(isRow, 'SCANNER_DRAFT_CORRUPT');
    checked(quantity, precision as number | undefined, mode);
  }
  return rows as readonly ScanRow[];
}

/** The codes that somebody reads for one purpose, and what they stand for. It records nothing. */
export class ScannerDraft {
  state = nothing;
  private binding: ScanBinding | undefined;
  private epoch = 0;
  /** Whether the stored rows are here, or are known to be lost. */
  private takenUp = false;
  private frame = '';
  private pressed = Number.NEGATIVE_INFINITY;
  /** The last code was looked up, and no answer came. */
  private unanswered = false;
  /** The rows as they were before each change. */
  private undone: (readonly ScanRow[])[] = [];
  private readonly queue = serial();

  constructor(private readonly parts: Parts) {}

  currentBinding = (): ScanBinding | undefined => this.binding && { ...this.binding };

  private publish(change: Partial<State>): void {
    this.state = { ...this.state, ...change };
    this.parts.changed();
  }

  /** Goes over to another purpose, person or business, and takes up what was stored of it. The same changes nothing. */
  bind(next: ScanBinding | undefined): void {
    if (JSON.stringify(next) === JSON.stringify(this.binding)) return;
    this.epoch += 1;
    this.binding = next;
    this.frame = '';
    this.pressed = Number.NEGATIVE_INFINITY;
    this.undone = [];
    this.takenUp = false;
    this.publish(nothing);
    if (next) void this.step(next, async () => undefined);
  }

  /** As long as the phone can't read what is stored, nothing is scanned: that would be written over it. */
  private async takeUp(binding: ScanBinding, stillCounts: () => boolean): Promise<void> {
    try {
      const rows = restoredRows((await this.parts.restore(binding)) ?? [], binding.mode);
      if (!stillCounts()) return;
      this.takenUp = true;
      this.publish({ rows });
    } catch (failure) {
      const isLost = failureMessage(failure)?.startsWith('SCAN');
      if (isLost && stillCounts()) this.takenUp = true;
      throw failure;
    }
  }

  /** One after the other; what comes too late for its purpose changes nothing. */
  private step(binding: ScanBinding, act: (stillCounts: () => boolean) => Promise<Partial<State> | void>): Promise<void> {
    const { epoch } = this;
    const stillCounts = () => this.epoch === epoch;
    return this.queue(async () => {
      if (!stillCounts()) return;
      this.publish({ busy: true, error: undefined, publicLocation: undefined });
      try {
        if (!this.takenUp) await this.takeUp(binding, stillCounts);
        if (!stillCounts()) return;
        const change = await act(stillCounts);
        if (change && stillCounts()) this.publish(change);
      } catch (failure) {
        if (!stillCounts()) return;
        if (isPaused(failure)) {
          // Nobody has looked it up: it counts when the camera sees it again.
          this.frame = '';
          return;
        }
        this.unanswered = isUnclear(failure);
        if ([401, 403].includes(refusalStatus(failure) ?? 0)) {
          this.epoch += 1;
          this.binding = undefined;
          this.publish({ ...nothing, error: failure, denied: true });
          return this.parts.denied(binding.business);
        }
        this.publish({ error: failure });
      } finally {
        if (stillCounts()) this.publish({ busy: false });
      }
    });
  }

  private isRepeated(frame: string, wish: ScanWish, time: number): boolean {
    if (frame !== this.frame || (this.unanswered && time - this.pressed >= unansweredFor)) return false;
    return wish === 'seen' || (wish === 'another' && time - this.pressed < pressedTwice);
  }

  async scan(raw_code: string, symbology: string, time: number, wish: ScanWish = 'seen'): Promise<void> {
    const binding = this.binding ?? fail('SCANNER_INACTIVE');
    ensure(raw_code && raw_code.length <= longestCode && Number.isFinite(time), 'BARCODE_FORMAT_INVALID');
    const frame = `${symbology}:${raw_code}`;
    if (this.isRepeated(frame, wish, time)) return;
    [this.frame, this.pressed, this.unanswered] = [frame, time, false];
    await this.step(binding, async stillCounts => {
      const { business, mode } = binding;
      const answer = await this.parts.resolve(business, { raw_code, symbology, mode });
      if (!stillCounts()) return undefined;
      if (answer.status === 'PUBLIC_LOCATION_GUIDANCE_ONLY') {
        const isGuidance =
          mode === 'CATALOG' && symbology === 'QR' && wish !== 'another' && answer.manual_draft_allowed === false &&
          answer.scan_confirms_payment_or_custody === false && !answer.matches.length;
        ensure(isGuidance, 'PUBLIC_LOCATION_NOT_INVENTORY_TARGET');
        return { publicLocation: publicLocationResponse(answer, publicLocationCode(raw_code)) };
      }
      return this.count({ raw_code, symbology }, frame, answer, binding, wish === 'another');
    });
  }

  private async count(code: Code, frame: string, answer: ScanResolution, binding: ScanBinding, another: boolean): Promise<void> {
    const { mode } = binding;
    const match = resolved(answer);
    const key = match ? JSON.stringify([match.object_type ?? null, match.object_id ?? null, match.unit ?? null]) : frame;
    const { rows } = this.state;
    const before = rows.find(row => row.key === key);
    ensure(!another || (match && !places.includes(match.object_type)), 'SCAN_TARGET_NOT_COUNTABLE');
    if (before && (!another || mode === 'CATALOG')) return;
    ensure(before || rows.length < mostRows, 'SCANNER_BATCH_LIMIT');
    const { canonical_hints: hints } = answer;
    ensure(mode !== 'CATALOG' || !hints || hints.items.length <= mostHints, 'SCANNER_RESPONSE_INVALID');
    const row: ScanRow = {
      key,
      ...code,
      status: answer.status,
      quantity: before ? raised(before.quantity) : '1',
      ...(mode === 'CATALOG' && { ...(hints && { canonical_hints: hints }), manual_draft_allowed: answer.manual_draft_allowed === true }),
      ...(match && matchOf(match)),
    };
    ensure(!before || definition(before) === definition(row), 'SCANNER_DEFINITION_CHANGED_REVIEW_REQUIRED');
    checked(row.quantity, row.precision, mode);
    await this.keep(binding, before ? rows.map(each => (each === before ? row : each)) : [...rows, row]);
  }

  private async keep(binding: ScanBinding, rows: readonly ScanRow[]): Promise<void> {
    this.undone = [...this.undone, this.state.rows].slice(-mostUndone);
    this.publish({ rows });
    await this.parts.persist(binding, rows);
  }

  async quantity(key: string, quantity: string): Promise<void> {
    const binding = (!this.state.busy && this.binding) || fail('SCANNER_INACTIVE');
    const { rows } = this.state;
    const row = rows.find(each => each.key === key) ?? fail('SCAN_ROW_MISSING');
    checked(quantity, row.precision, binding.mode);
    await this.keep(binding, rows.map(each => (each === row ? { ...row, quantity } : each)));
  }

  async remove(key: string): Promise<void> {
    if (!this.binding || this.state.busy) return;
    // The camera may see it again.
    this.frame = '';
    await this.keep(this.binding, this.state.rows.filter(row => row.key !== key));
  }

  async undo(): Promise<void> {
    const rows = this.undone.at(-1);
    if (!this.binding || this.state.busy || !rows) return;
    this.undone = this.undone.slice(0, -1);
    this.publish({ rows });
    await this.parts.persist(this.binding, rows);
  }

  async clear(): Promise<void> {
    if (!this.binding || this.state.busy || !this.takenUp) return;
    this.undone = [];
    this.frame = '';
    this.publish(nothing);
    await this.parts.persist(this.binding, []);
  }

  clearPublicLocation(): void {
    if (!this.binding || this.state.busy) return;
    this.frame = '';
    this.publish({ publicLocation: undefined });
  }
}

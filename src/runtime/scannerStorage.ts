import { isCount } from '../base/count';
import { ensure, fail } from '../base/failure';
import { identity, isLooseId } from '../base/ids';
import { isObject, parseJson, parseObject } from '../base/json';
import { serial } from '../base/serial';
import type { TextStore } from '../platform/secureStore';
import type { PendingIntent } from './intent';
import type { ScanBinding, ScanRow } from './records/scans';

const prefix = 'tolvar_dev_business_scans_';
const indexKey = `${prefix}index`;
const keyForm = new RegExp(`^${prefix}[0-9a-f]{64}$`);
const chunkLength = 1400;
const longest = 131_000;
const mostChunks = Math.ceil(longest / chunkLength);
const mostDrafts = 16;

/** Where the chunks of a draft lie: the older of two copies is let go once the newer one stands. */
type Head = { readonly chunks: number; readonly complete: boolean; readonly business: string; readonly first?: number };

const isKey = (key: unknown): key is string => typeof key === 'string' && keyForm.test(key);
const isHead = (head: unknown): head is Head =>
  isObject(head) && isCount(head['chunks'], 1, mostChunks) && [undefined, 0, mostChunks].includes(head['first'] as number);

/** Plain ASCII: the secure store may count bytes. */
const ascii = (text: string): string =>
  text.replace(/[\u007f-\uffff]/g, unit => `\\u${unit.charCodeAt(0).toString(16).padStart(4, '0')}`);

/** Hints take much room, and a new reading brings them back. */
const withoutHints = ({ canonical_hints: _hints, ...row }: ScanRow): ScanRow => row;

/** The rows with the offer that was made of one of them: no second one is made. */
export function withOffer(rows: readonly ScanRow[], body: unknown, offer_id: string): readonly ScanRow[] {
  const isMeant = ({ catalogue_draft: draft }: ScanRow) => draft?.['create_body'] && !draft['offer_id'] && identity(draft['create_body']) === identity(body);
  return rows.some(isMeant) ? rows.map(row => (isMeant(row) ? { ...row, catalogue_draft: { ...row.catalogue_draft, offer_id } } : row)) : rows;
}

/** Keeps what was scanned on the phone, for each person, business and purpose. */
export class ScannerStorage {
  private epoch = 0;
  private readonly serialize = serial();

  constructor(
    private readonly store: TextStore,
    private readonly hash: (text: string) => Promise<string>,
  ) {}

  private async key(binding: ScanBinding): Promise<string> {
    const key = prefix + (await this.hash(JSON.stringify(binding)));
    ensure(isKey(key), 'SCANNER_CACHE_KEY_INVALID');
    return key;
  }

  private async head(key: string): Promise<Head | undefined> {
    const text = await this.store.get(key);
    return text === null ? undefined : (parseObject(text) as Head | undefined);
  }

  private async index(): Promise<readonly unknown[]> {
    const text = await this.store.get(indexKey);
    const list = text === null ? [] : parseJson(text);
    ensure(Array.isArray(list), 'SCANNER_CACHE_INDEX_INVALID');
    return list;
  }

  /** Deletes the chunks from a number on, the last one first: what is left by an interruption is found again. */
  private async clear(key: string, first: number): Promise<void> {
    let end = first;
    while (end < first + mostChunks && (await this.store.get(`${key}_${end}`)) !== null) end += 1;
    for (let chunk = end - 1; chunk >= first; chunk -= 1) await this.store.remove(`${key}_${chunk}`);
  }

  /** The head goes last: it tells whose the rest is. */
  private async remove(key: string): Promise<void> {
    await this.clear(key, 0);
    await this.clear(key, mostChunks);
    await this.store.remove(key);
  }

  async write(binding: ScanBinding, rows: readonly ScanRow[]): Promise<void> {
    const { epoch } = this;
    const key = await this.key(binding);
    const whole = ascii(JSON.stringify({ binding, rows }));
    const text = whole.length <= longest ? whole : ascii(JSON.stringify({ binding, rows: rows.map(withoutHints) }));
    ensure(text.length <= longest, 'SCANNER_DRAFT_SIZE_LIMIT');
    const chunks = Math.ceil(text.length / chunkLength);
    await this.serialize(async () => {
      if (this.epoch !== epoch) return;
      const listed = await this.index();
      ensure(listed.length <= mostDrafts && listed.every(isKey), 'SCANNER_CACHE_INDEX_INVALID');
      if (!listed.includes(key)) {
        const evicted = listed.slice(0, Math.max(0, listed.length + 1 - mostDrafts));
        for (const old of evicted) await this.remove(old);
        await this.store.set(indexKey, JSON.stringify([...listed.slice(evicted.length), key]));
      }
      const before = await this.head(key);
      const first = isHead(before) && before.complete && !before.first ? mostChunks : 0;
      await this.clear(key, first);
      for (let chunk = 0; chunk < chunks; chunk += 1) {
        if (this.epoch !== epoch) return;
        await this.store.set(`${key}_${first + chunk}`, text.slice(chunk * chunkLength, (chunk + 1) * chunkLength));
      }
      if (this.epoch !== epoch) return;
      // From here on the new copy counts.
      await this.store.set(key, JSON.stringify({ chunks, complete: true, business: binding.business, ...(first && { first }) } satisfies Head));
      await this.clear(key, first ? 0 : mostChunks);
    });
  }

  /** Only in turn: what lies under a key, put together from its chunks. */
  private async load(key: string, epoch: number) {
    const head = this.epoch === epoch ? await this.head(key) : undefined;
    if (!head) return undefined;
    ensure(isHead(head) && head.complete, 'SCANNER_DRAFT_INCOMPLETE');
    const { first = 0 } = head;
    const texts: string[] = [];
    for (let chunk = first; chunk < first + head.chunks; chunk += 1) {
      const text = await this.store.get(`${key}_${chunk}`);
      ensure(text && text.length <= chunkLength, 'SCANNER_DRAFT_INCOMPLETE');
      texts.push(text);
    }
    return this.epoch === epoch ? (parseObject(texts.join('')) ?? fail('SCANNER_DRAFT_SCOPE_MISMATCH')) : undefined;
  }

  async read(binding: ScanBinding): Promise<unknown> {
    const { epoch } = this;
    const key = await this.key(binding);
    const draft = await this.serialize(() => this.load(key, epoch));
    ensure(!draft || JSON.stringify(draft['binding']) === JSON.stringify(binding), 'SCANNER_DRAFT_SCOPE_MISMATCH');
    return draft?.['rows'];
  }

  /** Goes through all that is kept, and stores what this step changes. */
  private async renew(step: (rows: readonly ScanRow[], binding: ScanBinding) => readonly ScanRow[]): Promise<void> {
    const { epoch } = this;
    for (const key of await this.serialize(() => this.index())) {
      const draft = isKey(key) ? await this.serialize(() => this.load(key, epoch)).catch(() => undefined) : undefined;
      if (!draft) continue;
      const [binding, rows] = [draft['binding'] as ScanBinding, draft['rows'] as readonly ScanRow[]];
      const next = step(rows, binding);
      if (next !== rows) await this.write(binding, next);
    }
  }

  /** An offer is made: what was scanned for it goes on from there. */
  async offered({ path, body }: Pick<PendingIntent, 'path' | 'body'>, result: unknown): Promise<void> {
    const { id } = Object(result);
    if (path.endsWith('/offers') && isLooseId(id)) await this.renew(rows => withOffer(rows, body, id));
  }

  /** A sale is known to be recorded, though its answer was lost: the next buyer begins with an empty list. */
  async sold({ path }: Pick<PendingIntent, 'path'>): Promise<void> {
    await this.renew((rows, { mode, business }) => (mode === 'SALE' && path === `/businesses/${business}/sales` ? [] : rows));
  }

  /** Deletes everything. What is being written or read meanwhile is void. */
  purge(): Promise<void> {
    this.epoch += 1;
    return this.serialize(async () => {
      const text = await this.store.get(indexKey);
      const list = text === null ? [] : parseJson(text);
      for (const key of Array.isArray(list) ? list : []) if (isKey(key)) await this.remove(key);
      await this.store.remove(indexKey);
    });
  }

  purgeBusiness(business: string): Promise<void> {
    return this.serialize(async () => {
      const kept: string[] = [];
      for (const key of await this.index()) {
        ensure(isKey(key), 'SCANNER_CACHE_INDEX_INVALID');
        if ((await this.head(key))?.business === business) await this.remove(key);
        else kept.push(key);
      }
      await this.store.set(indexKey, JSON.stringify(kept));
    });
  }
}

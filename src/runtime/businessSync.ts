import { backoff } from '../base/backoff';
import { isCount } from '../base/count';
import { ensure } from '../base/failure';
import { fieldsOf } from '../base/json';
import { isDenied } from './failure';
import { at } from './operations/row';
import type { TolvarRuntime } from './runtime';

export type BusinessSyncState = {
  readonly state: 'OFFLINE' | 'UPDATING' | 'CURRENT' | 'RESYNC_REQUIRED' | 'DENIED';
  /** The change version up to which the data is known. */
  readonly version: number;
  readonly asOf: string | null;
};

/** What a screen shows of a business, and under which revision of its membership. */
type SyncScope = {
  readonly business: string;
  readonly facility: string | null;
  readonly point: string | null;
  readonly membershipRevision?: number;
};

/** A page of the business's changes after a version. */
type InventoryChangePage = {
  readonly business_id: string;
  readonly membership_revision?: number;
  readonly scope?: { readonly facility_id?: string | null; readonly trading_point_id?: string | null };
  readonly items: readonly { readonly business_id: string; readonly version: number }[];
  readonly version: number;
  readonly next_after: number;
  readonly has_more?: boolean;
  readonly gap?: boolean;
  readonly resync_required?: boolean;
  readonly as_of?: string | null;
};

type Report = (state: BusinessSyncState) => void;
type Read = TolvarRuntime['read'];
type Connect = (
  business: string,
  onPacket: (packet: unknown) => void,
  onClose: (code: number | undefined) => void,
) => () => void;

const mostPages = 5;
const mostItems = 100;
const mostAttempts = 10;
const wait = backoff(1000, 10000);
/** Signed out, or without a right to the business. */
const deniedCodes: readonly unknown[] = [4401, 4403];

/** Whether a page's changes follow the cursor without a hole. A page that doesn't answer its request fails. */
function isWhole(page: InventoryChangePage, { business, facility, point }: SyncScope, cursor: number): boolean {
  const { business_id, scope, items, version, next_after } = page;
  const sameScope = (scope?.facility_id ?? null) === facility && (scope?.trading_point_id ?? null) === point;
  ensure(sameScope, 'SYNC_RESPONSE_SCOPE_INVALID');
  const versions = isCount(version) && isCount(next_after) && cursor <= next_after && next_after <= version;
  const fits = business_id === business && Array.isArray(items) && items.length <= mostItems && versions;
  ensure(fits, 'SYNC_SCOPE_OR_VERSION_INVALID');
  let last = cursor;
  let whole = true;
  for (const item of items) {
    const next = item.business_id === business && isCount(item.version) && last < item.version;
    ensure(next && item.version <= version, 'SYNC_EVENT_SEQUENCE_INVALID');
    whole &&= item.version === last + 1;
    last = item.version;
  }
  ensure(last === next_after, 'SYNC_CURSOR_INVALID');
  return whole;
}

/** Follows one business from a known version on. */
function follow(connect: Connect, read: Read, scope: SyncScope, version: number, report: Report) {
  const { business, facility, membershipRevision } = scope;
  let state: BusinessSyncState = { state: 'UPDATING', version, asOf: null };
  let wanted = version;
  let attempts = 0;
  let reading = false;
  let ended = false;
  let close: (() => void) | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const tell = (name: BusinessSyncState['state'], known = state.version) =>
    report((state = { ...state, state: name, version: known }));

  function end() {
    ended = true;
    clearTimeout(timer);
    close?.();
    close = undefined;
  }

  function deny() {
    end();
    tell('DENIED');
  }

  /** Tries once more after a while: opens the socket when it is closed, and else reads the changes. */
  function later() {
    if (timer || attempts === mostAttempts) return;
    timer = setTimeout(() => {
      timer = undefined;
      if (close) void refresh();
      else open();
    }, wait(attempts));
    attempts += 1;
  }

  /** Tries again although every attempt was used up. */
  function resume() {
    if (ended || timer || attempts < mostAttempts) return;
    attempts = 0;
    later();
  }

  function behind(known: number) {
    tell('RESYNC_REQUIRED', known);
    later();
  }

  function open() {
    try {
      ensure(isCount(version), 'SYNC_VERSION_INVALID');
      close = connect(
        business,
        packet => !ended && hear(packet),
        code => {
          if (ended) return;
          close = undefined;
          if (deniedCodes.includes(code)) return deny();
          tell('OFFLINE');
          later();
        },
      );
    } catch {
      tell('OFFLINE');
    }
  }

  function hear(packet: unknown) {
    const { type, business_id, version: announced } = fieldsOf(packet);
    const ready = type === 'zuna.business.ready';
    if (business_id !== business || !isCount(announced) || !(ready || type === 'zuna.business.changed')) return;
    wanted = Math.max(wanted, announced);
    if (ready || announced > state.version) void refresh();
  }

  async function refresh() {
    if (reading) return;
    reading = true;
    clearTimeout(timer);
    timer = undefined;
    tell('UPDATING');
    try {
      await readOn();
    } catch (failure) {
      if (ended) return;
      // Not everyone who may see a business may see its stock: they only hear that something has changed.
      if (isDenied(failure)) return tell('CURRENT', wanted);
      tell('OFFLINE');
      later();
    } finally {
      reading = false;
    }
  }

  async function readOn() {
    for (let pages = 1; pages <= mostPages; pages += 1) {
      const cursor = state.version;
      const query = { after: cursor, limit: mostItems, ...(facility && { facility_id: facility }) };
      const page = (await read(at`/businesses/${business}/inventory/changes`, query)) as InventoryChangePage;
      if (ended) return;
      if (membershipRevision !== undefined && page.membership_revision !== membershipRevision) return behind(cursor);
      const whole = isWhole(page, scope, cursor);
      const { next_after, has_more } = page;
      state = { ...state, version: next_after, asOf: page.as_of ?? null };
      const missed = page.resync_required || page.gap || !whole || (!has_more && next_after !== page.version);
      if (missed) return behind(page.version);
      if (has_more) {
        ensure(next_after > cursor, 'SYNC_CURSOR_STALLED');
        if (pages === mostPages) return behind(page.version);
      } else {
        attempts = 0;
        if (wanted <= next_after) return tell('CURRENT');
      }
    }
    tell('OFFLINE');
    later();
  }

  open();
  return { end, resume };
}

/** Keeps the screen in front current with its business. The app follows one business at a time. */
export class BusinessSync {
  private followed: ReturnType<typeof follow> | undefined;

  constructor(
    private readonly connect: Connect,
    private readonly read: Read,
  ) {}

  /** Follows a business in place of any other; the returned operation ends it. */
  bind(scope: SyncScope, version: number, report: Report): () => void {
    this.stop();
    this.followed = follow(this.connect, this.read, scope, version, report);
    return this.followed.end;
  }

  /** After a long time without a connection: the server was reached in another way. */
  resume(): void {
    this.followed?.resume();
  }

  stop(): void {
    this.followed?.end();
    this.followed = undefined;
  }
}

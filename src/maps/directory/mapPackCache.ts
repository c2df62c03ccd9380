import { ensure } from '../../base/failure';
import { serial } from '../../base/serial';
import { utf8Size } from '../../base/texts';
import { sha256OfText } from '../../platform/crypto';
import { cacheFiles } from '../../platform/files';
import { secureStore } from '../../platform/secureStore';
import { type MapScope, type MarketMapPack, type MarketMapPackContent, validateMapPack } from './mapPack';

/** For whom a directory is kept: another person, sign-in or business has another copy. */
export type CacheScope = MapScope & {
  readonly app: string;
  readonly actor: string;
  /** The sign-in: it goes on when its session is renewed. */
  readonly generation: string;
};

/** Where copies lie: each as a file, under a name that a pointer holds. */
export type PackStore = {
  hash(text: string): Promise<string>;
  readPointer(key: string): Promise<string | null>;
  writePointer(key: string, value: string): Promise<void>;
  removePointer(key: string): Promise<void>;
  readAsset(name: string): Promise<string | null>;
  writeAsset(name: string, text: string): Promise<void>;
  removeAsset(name: string): Promise<void>;
};

export type AcceptedPack = {
  readonly wire: MarketMapPack;
  readonly content: MarketMapPackContent;
  /** Shown because the server couldn't be asked. */
  readonly last_known: boolean;
};

const largestAsset = 4194304;
const assetName = /^([\da-f]{64})-([\da-f]{64})$/;

const quietly = (step: Promise<unknown>) => step.catch(() => undefined);

/**
 * Keeps the last good directory of a scope. It serves one read of the card: a read that was overtaken neither stores nor
 * gives anything any more.
 */
export class MarketMapPackCache {
  private epoch = 0;
  private active = true;
  private readonly inTurn = serial();

  constructor(
    private readonly scope: CacheScope,
    private readonly io: PackStore,
    private readonly isCurrent: () => boolean,
  ) {}

  private guard(epoch = this.epoch): void {
    ensure(this.active && this.isCurrent() && epoch === this.epoch, 'MAP_PACK_SCOPE_CHANGED');
  }

  /** Gives what a step finds, if that still matters then. */
  private async during<Result>(step: Promise<Result>, epoch?: number): Promise<Result> {
    const result = await step;
    this.guard(epoch);
    return result;
  }

  private key(): Promise<string> {
    const { app, actor, generation, market, business } = this.scope;
    return this.io.hash(JSON.stringify({ app, actor, generation, market, business }));
  }

  beginRead(): number {
    this.guard();
    this.epoch += 1;
    return this.epoch;
  }

  stop(): void {
    this.active = false;
    this.epoch += 1;
  }

  /** Checks a directory that was just read, and keeps it in place of the last one. */
  async accept(wire: unknown, epoch: number): Promise<AcceptedPack> {
    this.guard(epoch);
    const content = await this.during(validateMapPack(wire, this.scope, this.io.hash), epoch);
    const text = JSON.stringify(wire);
    const key = await this.key();
    const name = `${key}-${await this.during(this.io.hash(text), epoch)}`;
    // A phone without room for a copy shows it all the same.
    await this.inTurn(() => this.commit(key, name, text, epoch)).catch(() => this.guard(epoch));
    return { wire: wire as MarketMapPack, content, last_known: false };
  }

  /** Moves the pointer only to what is there whole, and back when anything goes wrong. */
  private async commit(key: string, name: string, text: string, epoch: number): Promise<void> {
    this.guard(epoch);
    const before = await this.during(this.io.readPointer(key), epoch);
    try {
      await this.during(this.io.writeAsset(name, text), epoch);
      ensure((await this.during(this.io.readAsset(name), epoch)) === text, 'MAP_PACK_ASSET_WRITE_CORRUPTED');
      await this.during(this.io.writePointer(key, name), epoch);
    } catch (failure) {
      if (before !== name) {
        if ((await quietly(this.io.readPointer(key))) === name)
          await (before ? this.io.writePointer(key, before) : this.io.removePointer(key));
        await quietly(this.io.removeAsset(name));
      }
      throw failure;
    }
    if (before && before !== name) await quietly(this.io.removeAsset(before));
  }

  /** The kept directory, checked again, or none. */
  async lastKnown(): Promise<AcceptedPack | null> {
    this.guard();
    const key = await this.key();
    const pointer = await this.during(this.io.readPointer(key));
    if (!pointer) return null;
    const [, owner, digest] = assetName.exec(pointer) ?? [];
    ensure(owner === key, 'MAP_PACK_CACHE_SCOPE_INVALID');
    const text = await this.during(this.io.readAsset(pointer));
    const isWhole = text !== null && utf8Size(text) <= largestAsset && (await this.io.hash(text)) === digest;
    ensure(isWhole, 'MAP_PACK_CACHE_CORRUPTED');
    this.guard();
    const wire = JSON.parse(text) as MarketMapPack;
    const content = await this.during(validateMapPack(wire, this.scope, this.io.hash));
    return { wire, content, last_known: true };
  }

  /** Deletes what was kept for the scope. */
  async revoke(): Promise<void> {
    this.stop();
    await this.inTurn(() => undefined);
    const key = await this.key();
    const pointer = await this.io.readPointer(key);
    await this.io.removePointer(key);
    if (pointer && assetName.exec(pointer)?.[1] === key) await this.io.removeAsset(pointer);
  }
}

const files = cacheFiles('zuna-directory-maps');
const fileOf = (name: string): string => {
  ensure(assetName.test(name), 'MAP_PACK_FILE_KEY_REQUIRED');
  return `${name}.json`;
};
const pointerOf = (key: string) => `zuna_map_${key}`;

const deviceStore: PackStore = {
  hash: sha256OfText,
  readPointer: key => secureStore.get(pointerOf(key)),
  writePointer: (key, value) => secureStore.set(pointerOf(key), value),
  removePointer: key => secureStore.remove(pointerOf(key)),
  readAsset: async name => files.read(fileOf(name)),
  async writeAsset(name, text) {
    ensure(utf8Size(text) <= largestAsset, 'MAP_PACK_CACHE_SIZE_INVALID');
    const there = await files.read(fileOf(name));
    ensure(there === null || there === text, 'MAP_PACK_EXISTING_ASSET_CORRUPTED');
    if (there === null) await files.write(fileOf(name), text);
  },
  removeAsset: async name => files.remove(fileOf(name)),
};

export const nativeMapPackCache = (scope: CacheScope, isCurrent: () => boolean): MarketMapPackCache =>
  new MarketMapPackCache(scope, deviceStore, isCurrent);

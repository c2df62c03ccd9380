import { ensure, fail } from '../../base/failure';
import { isDigest } from '../../base/ids';
import { parseJson } from '../../base/json';
import { as, listOf, maybe, type Of, oneOf, record, text, when } from '../../base/schema';
import { serial } from '../../base/serial';
import type { TextStore } from '../../platform/secureStore';

/** What a print was made of. */
export type PrintScope = {
  readonly actor: string;
  readonly business: string;
  /** None for labels of the whole business. */
  readonly point: string | null;
  readonly job: string;
};

const uuid = when<string>(value => /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i.test(String(value)));
const Pointer = record({
  actor: uuid,
  business: uuid,
  point: maybe(uuid),
  job: uuid,
  /** The digest of the file that went to the printer. */
  sha256: when<string>(isDigest),
  /** Names the print here and in the system. */
  reference: uuid,
  /** Written before the print begins, and again when its window has been seen. */
  state: oneOf('PLANNED', 'DIALOG_OBSERVED'),
  created_at: text,
});
/** A note that labels went to a printer. It outlives the app: the same print is never begun twice by mistake. */
export type PrintPointer = Of<typeof Pointer>;

const References = listOf(uuid);
// Notes of earlier versions lie under these keys in every build.
const prefix = 'tolvar_dev_business_print_';
const most = 16;
const stale = 'TOLVAR_RESPONSE_STALE';

/** Whether whoever asked still wants the answer. */
export type Alive = () => boolean;

const isOf = ({ actor, business, point, job }: PrintScope, pointer: PrintPointer): boolean =>
  pointer.actor === actor && pointer.business === business && (pointer.point ?? null) === point && pointer.job === job;

export type PrintPointers = ReturnType<typeof createPrintPointers>;

/** Keeps those notes. What is damaged among them is let go: it must not stand in the way of printing. */
export function createPrintPointers(store: TextStore, forgetNative: (reference: string) => Promise<void>, newId: () => string) {
  const inTurn = serial();
  let purges = 0;

  async function index(): Promise<readonly string[]> {
    const references = as(References, parseJson((await store.get(`${prefix}index`)) ?? '[]')) ?? [];
    return references.length <= most ? references : [];
  }
  const writeIndex = (references: readonly string[]) => store.set(`${prefix}index`, JSON.stringify(references));
  const write = (pointer: PrintPointer) => store.set(prefix + pointer.reference, JSON.stringify(pointer));

  async function read(reference: string): Promise<PrintPointer | undefined> {
    const pointer = as(Pointer, parseJson((await store.get(prefix + reference)) ?? ''));
    return pointer?.reference === reference ? pointer : undefined;
  }

  async function remove(reference: string): Promise<void> {
    await forgetNative(reference);
    await store.remove(prefix + reference);
  }

  async function own(scope: PrintScope, reference: string): Promise<PrintPointer> {
    const pointer = await read(reference);
    return pointer && isOf(scope, pointer) ? pointer : fail('PRINT_RECOVERY_SCOPE_MISMATCH');
  }

  /** A step that counts until everything is purged, or whoever asked has gone. */
  function step<Result>(alive: Alive, act: (isCurrent: Alive) => Promise<Result>): Promise<Result> {
    const started = purges;
    const isCurrent = () => purges === started && alive();
    return inTurn(async () => {
      ensure(isCurrent(), stale);
      return act(isCurrent);
    });
  }

  return {
    list: (scope: PrintScope, alive: Alive): Promise<readonly PrintPointer[]> =>
      step(alive, async isCurrent => {
        const pointers = [];
        for (const reference of await index()) pointers.push(await read(reference));
        ensure(isCurrent(), stale);
        return pointers.filter(pointer => pointer !== undefined).filter(pointer => isOf(scope, pointer));
      }),

    /** Before the print begins. */
    create: ({ actor, business, point, job }: PrintScope, sha256: string, alive: Alive): Promise<PrintPointer> =>
      step(alive, async isCurrent => {
        const before = await index();
        ensure(before.length < most, 'PRINT_RECOVERY_FULL_FORGET_OLD_POINTER');
        const reference = newId();
        const created_at = new Date().toISOString();
        const pointer: PrintPointer = { actor, business, point, job, sha256, reference, state: 'PLANNED', created_at };
        ensure(as(Pointer, pointer), 'PRINT_RECOVERY_POINTER_INVALID');
        ensure(!before.includes(reference), 'PRINT_RECOVERY_REFERENCE_COLLISION');
        await writeIndex([...before, reference]);
        await write(pointer);
        if (isCurrent()) return pointer;
        await remove(reference);
        await writeIndex(before);
        return fail(stale);
      }),

    /** The print's window has been seen. */
    observe: (scope: PrintScope, reference: string): Promise<void> =>
      inTurn(async () => write({ ...(await own(scope, reference)), state: 'DIALOG_OBSERVED' })),

    forget: (scope: PrintScope, reference: string): Promise<void> =>
      inTurn(async () => {
        await own(scope, reference);
        await remove(reference);
        await writeIndex((await index()).filter(other => other !== reference));
      }),

    /** Lets go of what belongs to anybody else, and of what is damaged. */
    retainActor: (actor: string, alive: Alive): Promise<void> =>
      step(alive, async isCurrent => {
        const before = await index();
        const kept = [];
        for (const reference of before) {
          if ((await read(reference))?.actor === actor) kept.push(reference);
          else await remove(reference);
        }
        ensure(isCurrent(), stale);
        if (kept.length < before.length) await writeIndex(kept);
      }),

    /** For the next person on this device. */
    purge(): Promise<void> {
      purges += 1;
      return inTurn(async () => {
        for (const reference of await index()) await remove(reference);
        await store.remove(`${prefix}index`);
      });
    },
  };
}

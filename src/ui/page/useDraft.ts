import { identity } from '../../base/ids';
import type { Json } from '../../base/json';
import { merged } from '../../base/merged';
import type { PendingIntent } from '../../runtime/intent';
import type { Unfinished } from '../../runtime/unfinished';
import { endsWrite, writeOf } from '../../runtime/writes';
import { useNewest } from '../hooks/useNewest';
import { useOwner } from '../hooks/useOwner';
import { settleLeft, storeNow, useEnded, useUnfinished, type Whose } from './useUnfinished';

/** Which state of a record it is: its revision, or the amount that is still open. What is new has none. */
const revisionOf = (record: object) => (record as { readonly revision?: number | string }).revision;

/** What somebody has typed over a record as they saw it. */
type Edit<Values> = {
  readonly seen: Values;
  readonly values: Values;
  /** The person has saved it themselves as it was seen: in which revision, the next read says. */
  readonly own?: boolean;
  /** What of it is on its way, or was when its answer was lost: its write is then known by its key, or its body. */
  readonly sent?: { readonly values?: Values; readonly key?: string | undefined; readonly body?: Json } | undefined;
};

const isSame = (one: unknown, other: unknown): boolean => JSON.stringify(one) === JSON.stringify(other);

/** Whether a record has been saved since it was seen so. One that isn't read yet counts as older. */
function isNewer(record: object, seen: object): boolean {
  const [now, then] = [revisionOf(record), revisionOf(seen)];
  return typeof now === 'number' ? now > Number(then ?? 0) : now !== then;
}

/** How what was typed stands to the record as it is now. */
export function standing<Values extends object>(edit: Edit<Values> | undefined, record: Values) {
  const { seen, values } = edit ?? { seen: record, values: record };
  const over = merged(values, seen, record);
  const isUnread = typeof revisionOf(record) === 'number' && isNewer(seen, record);
  // What the server has by now, whichever way it got there, is no edit.
  const edited = !isUnread && !isSame(over, record);
  // While nobody knows what became of the person's own save, the change may well be that.
  const isOwn = edit?.own && isSame(record, { ...seen, revision: revisionOf(record) });
  const overtaken = edited && !edit?.sent && !isOwn && isNewer(record, seen);
  return {
    /** What the form shows. What it fills in by itself, as the time, is filled in anew. */
    values: overtaken ? values : edited ? over : record,
    /** The record under what was typed. */
    seen: overtaken ? seen : record,
    /** The record as it is now. */
    record,
    edited,
    /** Somebody else has changed it since. */
    overtaken,
  };
}

/** Where nothing is typed or on its way there is no edit. */
const unlessEmpty = <Values>(edit: Edit<Values>): Edit<Values> | undefined => (edit.sent || !isSame(edit.values, edit.seen) ? edit : undefined);

/** It is saved: only what was typed since stays, over what was sent. Without anything on its way, all of it was. */
function typedSince<Values>(edit: Edit<Values> | undefined): Edit<Values> | undefined {
  if (!edit?.sent) return edit;
  const { values, sent } = edit;
  return sent.values && !isSame(values, sent.values) ? { seen: sent.values, values, own: true } : undefined;
}

/** How something begun goes on once it is known what became of a write. */
const after = ({ key, body }: PendingIntent, isSaved: boolean) => (thing: unknown) => {
  const { sent } = Object(thing) as Partial<Edit<unknown>>;
  if (!sent) return settleLeft(thing, isSaved);
  if ((sent.key ?? key) !== key || (sent.body && !isSame(sent.body, body))) return thing;
  return isSaved ? typedSince(thing as Edit<unknown>) : unlessEmpty({ ...(thing as Edit<unknown>), sent: undefined });
};

/** What became of a write whose answer was lost is known: the form from which it came goes on, also where it is closed. */
export const settleDrafts = ({ renew }: Unfinished, write: PendingIntent, isSaved: boolean): void => renew(after(write, isSaved));

/** A write is recorded, and about to be forgotten: nobody is to find the form from which it came, and send it anew. */
export const storeRecorded = ({ keepAhead }: Unfinished, write: PendingIntent): Promise<void> => keepAhead(after(write, true));

/**
 * What a person types over a record. Until the first change the form follows the record as it is read again. From then
 * on it stands on the record as the person saw it, and so does the revision that the write carries. It outlives its page
 * and the app, until it is saved or discarded.
 */
export function useDraft<Values extends object>(whose: Whose, thing: string, read: Values) {
  const { unfinished } = useOwner();
  const [record = read, keep] = useNewest(identity(whose.actor, whose.business, thing), read);
  const [edit, hold] = useUnfinished<Edit<Values> | undefined>(whose, identity('draft', thing), undefined);
  const now = standing(edit, record);
  const hasMoved = (seen: Values) => (revisionOf(record) === undefined ? !isSame(record, seen) : isNewer(record, seen));
  const isSaved = edit !== undefined && !now.edited && hasMoved(edit.seen);
  useEnded(isSaved, () => hold(undefined));
  return {
    ...now,
    change: (typed: Partial<Values> | ((latest: Values) => Partial<Values>)) =>
      hold(latest => {
        const { seen, values } = latest ?? { seen: record, values: record };
        const next = { ...values, ...(typeof typed === 'function' ? typed(values) : typed) };
        return unlessEmpty({ ...latest, seen, values: next });
      }),
    /** What of it is on its way, or was when its answer was lost. */
    sent: edit?.sent?.values,
    /** Keeps what was typed, over the record as it is now. */
    rebase: () => hold(latest => latest && { seen: record, values: merged(latest.values, latest.seen, record) }),
    /** Saves the values with this write, also as they stood. What is typed meanwhile stays. */
    async sending<Answer>(write: () => Promise<Answer>): Promise<Answer> {
      hold((latest = { seen: record, values: record }) => ({ ...latest, sent: { values: latest.values } }));
      await storeNow(unfinished);
      try {
        const answer = await write();
        hold(typedSince);
        return answer;
      } catch (reason) {
        const original = endsWrite(reason) ? undefined : writeOf(reason);
        hold(latest => latest && unlessEmpty({ ...latest, sent: original && latest.sent && { ...latest.sent, key: original.key } }));
        throw reason;
      }
    },
    /** This is the record now, saved as it was sent. */
    saved(next: Values) {
      keep(next);
      hold(latest => {
        const since = typedSince(latest);
        const values = since && merged(since.values, since.seen, next);
        return values && !isSame(values, next) ? { seen: next, values } : undefined;
      });
    },
    /** Once it is saved, or given up. */
    reset: () => hold(undefined),
  };
}

export type Draft<Values extends object = object> = ReturnType<typeof useDraft<Values>>;

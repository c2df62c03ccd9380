import { useEffect, useEffectEvent } from 'react';
import { identity } from '../../base/ids';
import { basketLines } from '../../runtime/answers';
import type { TolvarAPI } from '../../runtime/api';
import { basketBinding } from '../../runtime/bindings';
import { isPaused, refusalDetail } from '../../runtime/failure';
import type { Basket, BasketLine } from '../../runtime/records/baskets';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useUnfinished } from '../../ui/page/useUnfinished';
import type { BuyerDesk } from '../desk';
import { quantityValue, validCartQuantity } from '../facts';

/** How much somebody has typed for a line. */
type Draft = {
  readonly text: string;
  /** "ready" goes out next; "failed" waits for its person. */
  readonly state?: 'ready' | 'failed';
};
type Drafts = Readonly<Record<string, Draft>>;

const nothing: Drafts = {};
const isSame = (one: string, other: string) => quantityValue(one) === quantityValue(other);

/** The drafts, with another one for this line, or none. */
const withDraft = (drafts: Drafts, id: string, draft?: Draft): Drafts => {
  const { [id]: _last, ...others } = drafts;
  return draft ? { ...others, [id]: draft } : others;
};

export type CartEntry = {
  readonly line: BasketLine;
  readonly text: string;
  /** It says another quantity than the basket as it was read. */
  readonly changed: boolean;
  /** And the server hasn't got it yet. */
  readonly edited: boolean;
  readonly valid: boolean;
  readonly state: Draft['state'];
};

/** Whatever else has changed in the basket since it was read: as long as this line is the same, so much of it is wanted. */
async function sendQuantity(api: Pick<TolvarAPI, 'basketById' | 'quantity'>, at: Basket, { id, quantity }: BasketLine, requested_quantity: string) {
  const { requested_quantity: last, tolerance_percent = null } = quantity;
  const write = (basket: Basket) => api.quantity(at.id, id, { ...basketBinding(basket), requested_quantity, tolerance_percent });
  try {
    return await write(at);
  } catch (failure) {
    if (refusalDetail(failure) !== 'tolvar_revision_conflict') throw failure;
    const now = await api.basketById(at.id);
    const there = basketLines(now).find(line => line.id === id)?.quantity.requested_quantity;
    // It may also have come here already, while its buyer was somewhere else.
    if (there !== last && !(there && isSame(there, requested_quantity))) throw failure;
    return write(now);
  }
}

/** The quantities of a basket: typed at any time, and sent one after the other. */
export function useCart({ present, command, basket }: Pick<BuyerDesk, 'present' | 'command' | 'basket'>) {
  const at = basket.value;
  const [drafts, keep] = useUnfinished(present, identity('cart', at?.id), nothing);
  const isOld = command.outdates(basket);
  // What has taken effect, until the basket is read again.
  const [sent, keepSent] = useKeyed<Readonly<Record<string, string>>>(identity(at?.id, basket.asked), {});

  const entries = basketLines<BasketLine>(at).map((line): CartEntry => {
    const saved = line.quantity.requested_quantity;
    const { text = sent[line.id] ?? saved, state }: Partial<Draft> = drafts[line.id] ?? {};
    const edited = drafts[line.id] !== undefined && !isSame(text, sent[line.id] ?? saved);
    return { line, text, state, changed: !isSame(text, saved), edited, valid: validCartQuantity(line.snapshot, text) };
  });

  const note = (id: string, draft?: Draft) => keep(latest => withDraft(latest, id, draft));

  const isEditable = at?.status === 'EDITABLE';
  const next = entries.find(({ state, valid }) => state === 'ready' && valid);
  const isFree = isEditable && present.active && !command.busy && !command.pending && !isOld;
  const send = useEffectEvent(async () => {
    if (!at || !next) return;
    const { line, text, edited } = next;
    // So much is in the basket already.
    if (!edited) return note(line.id);
    let hasFailed = false;
    const isDone = await command.run(api =>
      sendQuantity(api, at, line, text).catch(async failure => {
        // It was refused, or the phone had no room for it: by itself nothing comes of it any more.
        hasFailed = !isPaused(failure) && (await api.pending().catch(() => undefined)) === null;
        throw failure;
      }),
    );
    if (isDone) keepSent(latest => ({ ...latest, [line.id]: text }));
    // Typed anew meanwhile, it goes out anew; and so it does when it never arrived.
    const isOver = isDone || hasFailed;
    keep(latest =>
      isOver && latest[line.id]?.text === text ? withDraft(latest, line.id, isDone ? undefined : { text, state: 'failed' }) : latest,
    );
  });
  const due = isFree && next ? identity(next.line.id, next.text) : undefined;
  useEffect(() => {
    if (due) void send();
  }, [due]);

  /** It goes out as soon as nothing else is on its way. */
  const commit = ({ line, text: last }: CartEntry, text: string) => {
    if (drafts[line.id] || !isSame(text, last)) note(line.id, { text, state: 'ready' });
  };

  const isSettled = entries.every(({ edited }) => !edited);
  const [left, leave] = useKeyed<(() => void) | undefined>(identity(at?.id, entries.map(({ text }) => String(quantityValue(text)))), undefined);
  const goOn = useEffectEvent(() => {
    leave(undefined);
    left?.();
  });
  const isLeaving = left !== undefined && isSettled && isFree;
  useEffect(() => {
    if (isLeaving) goOn();
  }, [isLeaving]);

  return {
    entries,
    isEditable,
    isValid: entries.every(({ valid }) => valid),
    type: (id: string, text: string) => note(id, { text }),
    commit,
    /** Goes on once everything that is typed is in the basket. */
    settle(next: () => void) {
      if (!isEditable || (isSettled && isFree)) return next();
      for (const entry of entries) commit(entry, entry.text);
      leave(() => next);
    },
    remove: (line: BasketLine) =>
      void (at && command.run(api => api.remove(at.id, line.id, basketBinding(at)), () => note(line.id))),
  };
}

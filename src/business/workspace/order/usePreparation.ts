import type { PreparationDraft, PreparationEntry, SellerPortion } from '../../../runtime/records/portions';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { mergedFacts, typedSince } from '../../portions';

type Held = {
  readonly typed: PreparationDraft;
  /** The order as it was when the person began to type. */
  readonly seen?: SellerPortion | undefined;
  /** What is being saved. */
  readonly sent?: PreparationDraft | undefined;
  /** What was saved last. */
  readonly saved?: PreparationDraft;
  /** The order for which a command was answered: a newer one is on its way. */
  readonly past?: SellerPortion | undefined;
};

const nothing: Held = { typed: {} };

/** What is typed about an order in preparation. It lies over the order as the person saw it, and so does its revision. */
export function usePreparation(key: string, order: SellerPortion | undefined) {
  const [held, hold] = useKeyed(key, nothing);
  const { typed, seen = order, saved, past } = held;
  const isPast = order !== undefined && order === past;
  return {
    typed,
    /** The same with what was just saved, as long as the order on screen doesn't have it yet. */
    shown: isPast && saved ? mergedFacts(saved, typed) : typed,
    seen,
    edited: Object.keys(typed).length > 0,
    /** The newest order isn't there yet: nothing can be decided on this one. */
    waiting: isPast,
    /** It is there, with what became of the command. */
    answered: past !== undefined && !isPast,
    change: (line: string, facts: PreparationEntry) =>
      hold(latest => ({
        ...latest,
        seen: latest.seen ?? (order === latest.past ? undefined : order),
        typed: mergedFacts(latest.typed, { [line]: facts }),
      })),
    /** A command leaves, with what was typed or without. */
    send: (withFacts: boolean) => hold(latest => ({ ...latest, sent: withFacts ? latest.typed : undefined })),
    /** It took effect: what was sent is saved, and what was typed since stays. */
    done: () => hold(({ typed, sent = {} }) => ({ typed: typedSince(typed, sent), saved: sent, past: order })),
    /** It didn't: what was typed now lies over the newest order. */
    renew: () => hold(({ typed, sent }) => ({ typed, sent, past: order })),
    discard: () => hold(latest => ({ ...latest, typed: {}, seen: undefined })),
  };
}

export type Preparation = ReturnType<typeof usePreparation>;

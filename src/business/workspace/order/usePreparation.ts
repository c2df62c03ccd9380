import { identity } from '../../../base/ids';
import type { PreparationDraft, PreparationEntry, SellerPortion } from '../../../runtime/records/portions';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { useDraft } from '../../../ui/page/useDraft';
import type { Whose } from '../../../ui/page/useUnfinished';
import { mergedFacts } from '../../portions';

type Answered = {
  /** The order for which a command was answered: a newer one is on its way. */
  readonly past?: SellerPortion | undefined;
  /** What was saved last. */
  readonly saved?: PreparationDraft | undefined;
};

const nothing: PreparationDraft = {};

/** What is typed about an order in preparation. It lies over what was said of its goods when the person began. */
export function usePreparation(whose: Whose, key: string, order: SellerPortion | undefined) {
  const facts = order?.fulfillment?.data?.lines ?? nothing;
  // Whoever comes or pays for the goods changes the order too, but not what was prepared.
  const draft = useDraft(whose, identity('preparation', order?.id), { facts, revision: identity(order?.order_revision, facts) });
  const [{ past, saved }, answer] = useKeyed<Answered>(key, {});
  const isPast = order !== undefined && order === past;
  const typed = draft.edited ? draft.values.facts : nothing;
  return {
    draft,
    typed,
    /** The same with what was just saved, as long as the order on screen doesn't have it yet. */
    shown: isPast && saved ? mergedFacts(saved, typed) : typed,
    edited: draft.edited,
    /** The newest order isn't there yet: nothing can be decided on this one. */
    waiting: isPast,
    /** It is there, with what became of the command. */
    answered: past !== undefined && !isPast,
    change: (line: string, entry: PreparationEntry) => draft.change(latest => ({ facts: mergedFacts(latest.facts, { [line]: entry }) })),
    /** A command was answered. Whether or not it took effect, a newer order is on its way. */
    done: (next?: PreparationDraft) => answer({ past: order, saved: next }),
    discard: draft.reset,
  };
}

export type Preparation = ReturnType<typeof usePreparation>;

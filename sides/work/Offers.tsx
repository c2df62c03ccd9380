/*
 * Shows the offers still open to a courier or a runner as rows, and the tapped one as a full card
 * where it can be decided. The executors table supplies the read and the decision call for the
 * role, so the same component serves both. A decision runs through the command handed in, which
 * keeps the card busy meanwhile.
 */
import { WorkOfferCard } from '../../src/offers';
import { ExecutorOffer } from '../../src/offers/executor/ExecutorOffer';
import { executors } from '../../src/offers/executors';
import { identity } from '../../src/base/ids';
import type { WorkOffer } from '../../src/runtime/records/workOffers';
import { useKeyed } from '../../src/ui/hooks/useKeyed';
import { useRead } from '../../src/ui/page/useRead';
import { buyerAmount } from '../../src/ui/words/money';
import { WorkListRow } from '../../src/ui/work/rows';
import type { TabProps } from './tab';

const titles = { COURIER: 'tolvar.work.courier', KARVO: 'tolvar.work.karvo' } as const;

/**
 * Missing parts are dropped before joining, so no stray dots appear: without a venue, the items
 * Rice and Tea give "Rice · Tea" and then the earnings.
 */
const inBrief = ({ venue_name, executor_detail: detail }: WorkOffer, language: string): string =>
  [venue_name, ...(detail?.item_names ?? []), buyerAmount(detail?.earnings, detail?.currency, language)].filter(Boolean).join(' · ');

/** Work that is still to be had, also for whoever has closed its offer without an answer. */
export function Offers({ present, command, role, context }: Pick<TabProps, 'present' | 'command' | 'role' | 'context'>) {
  const { read, decide } = executors[role];
  const { key, t, language, actor, active } = present;
  // Holds one id, so opening another row folds the first card back into a row. An offer that
  // leaves the list after a reload takes its card with it.
  const [opened, open] = useKeyed<string | undefined>(key, undefined);
  const offers = useRead(identity(key, 'offers'), present, read);
  return offers.value?.map(offer =>
    offer.id === opened ? (
      <WorkOfferCard
        key={offer.id}
        Content={ExecutorOffer}
        offer={offer}
        actor={actor}
        t={t}
        busy={command.busy || command.pending || !active}
        onDecision={kind => void command.run(api => decide(api, offer, kind, context))}
        onRefresh={offers.reload}
      />
    ) : (
      <WorkListRow
        key={offer.id}
        icon="package"
        title={t(titles[role])}
        detail={inBrief(offer, language)}
        onPress={() => open(offer.id)}
      />
    ),
  );
}

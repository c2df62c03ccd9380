/*
 * Lists the offers a runner can still take, each as a row that turns into its full card when
 * pressed. Reading and deciding both come from the runner's executor, and a decision goes through
 * the page's shared command, whose running or waiting state blocks the card.
 */
import { WorkOfferCard } from '../src/offers';
import { ExecutorOffer } from '../src/offers/executor/ExecutorOffer';
import { executors } from '../src/offers/executors';
import { identity } from '../src/base/ids';
import { useKeyed } from '../src/ui/hooks/useKeyed';
import type { Present } from '../src/ui/page/Presence';
import type { Command } from '../src/ui/page/useCommand';
import { useRead } from '../src/ui/page/useRead';
import { WorkListRow } from '../src/ui/work/rows';

const { read, decide } = executors.KARVO;

/** Work that is still to be had, also for whoever has closed its offer without an answer. */
export function RunnerOffers({ present, command }: { present: Present; command: Command }) {
  const { key, t, actor, active } = present;
  // Holds a single id, so opening one offer folds the other back into its row.
  const [opened, open] = useKeyed<string | undefined>(key, undefined);
  const offers = useRead(identity(key, 'offers'), present, read);
  // Before the first answer there is no value and nothing is drawn; an empty list draws nothing
  // either.
  return offers.value?.map(offer =>
    offer.id === opened ? (
      <WorkOfferCard
        key={offer.id}
        Content={ExecutorOffer}
        offer={offer}
        actor={actor}
        t={t}
        busy={command.busy || command.pending || !active}
        onDecision={kind => void command.run(api => decide(api, offer, kind))}
        onRefresh={offers.reload}
      />
    ) : (
      <WorkListRow key={offer.id} icon="package" title={t('tolvar.work.karvo')} detail={offer.venue_name ?? ''} onPress={() => open(offer.id)} />
    ),
  );
}

/*
 * Reads the work that somebody has taken on, and shows it either as a history or as income. The
 * taken table brings the answers for both roles into the same CourierWork shape, so useTaken and
 * the pages do not depend on where the work came from. The list function makes both pages from a
 * title and a flag.
 */
import { identity } from '../../src/base/ids';
import { nameIn, rows } from '../../src/runtime/answers';
import type { TolvarAPI } from '../../src/runtime/api';
import type { CourierWork } from '../../src/runtime/records/delivery';
import { Notice } from '../../src/ui/controls/Notice';
import { useRead } from '../../src/ui/page/useRead';
import { stateText } from '../../src/ui/words/labels';
import { buyerAmount } from '../../src/ui/words/money';
import { workPresentationText as say } from '../../src/ui/words/workProfile';
import { workText } from '../../src/ui/words/workText';
import { WorkInfoPanel, WorkListRow } from '../../src/ui/work/rows';
import { WorkPage } from '../../src/ui/work/WorkPage';
import type { Role, TabProps } from './tab';

/**
 * A courier's answer already has the wanted shape; a runner's tasks are rebuilt into it. A missing
 * order id becomes an empty string there, because the pages cut the id with slice, and the venue
 * name is chosen by language at the time of reading.
 */
const taken: Readonly<Record<Role, (api: TolvarAPI, language: string) => Promise<readonly CourierWork[]>>> = {
  COURIER: async api => rows(await api.courierHistory()),
  KARVO: async (api, language) =>
    rows(await api.karvoTasks()).map(({ id, revision, order_id, venue, state, physical }) => ({
      id,
      revision: revision ?? 0,
      order_id: order_id ?? '',
      venue_name: nameIn(venue ?? {}, language),
      state,
      physical,
    })),
};

/** What somebody has taken on as this, the latest first. */
export const useTaken = ({ present, role }: Pick<TabProps, 'present' | 'role'>) =>
  useRead(identity(present.key, role, 'taken'), present, api => taken[role](api, present.language));

/**
 * Called once for each page, outside rendering. A component made anew during a render would be a
 * new type to React, which would unmount the old page and start over.
 */
const list = (title: 'history' | 'incomePage', isIncome: boolean) =>
  function Taken({ present, command, role, page }: TabProps) {
    const { t, language } = present;
    const work = useTaken({ present, role });
    return (
      <WorkPage {...present.frame(command, work)} {...page} title={say(language, title)}>
        {work.value?.length === 0 && <Notice text={workText(language, 'noWork')} />}
        {work.value?.map(({ id, order_id, venue_name, state, physical }) => {
          // Only the end of the id is shown: at a venue called Green Market, an order id ending in
          // 3fa9c01b reads "Green Market · #3FA9C01B". An id shorter than eight characters is
          // shown whole.
          const order = `${venue_name} · #${order_id.slice(-8).toUpperCase()}`;
          const fee = buyerAmount(physical?.fee?.fee, physical?.fee?.currency, language);
          const progress = stateText(state, language, t);
          return isIncome ? (
            <WorkInfoPanel key={id} icon="wallet" title={fee} detail={`${order} · ${progress}`} />
          ) : (
            <WorkListRow key={id} icon="history" title={order} detail={`${progress} · ${fee}`} />
          );
        })}
      </WorkPage>
    );
  };

/** What somebody has done, and what they get for it. */
export const History = list('history', false);
/**
 * The same work as in the history, but with the fee as the title and the order and its progress
 * beneath it.
 */
export const Income = list('incomePage', true);

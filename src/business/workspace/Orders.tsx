/*
 * Shows the portions ordered from the business, one page at a time, and opens the one that is
 * pressed. The pages are read for the context at hand, and the command only serves to disable the
 * queue while it is busy.
 */
import { subjectPoint } from '../../runtime/rights';
import { PageTurner } from '../../ui/business/PageTurner';
import { useIsPlain } from '../../ui/look/useLook';
import { usePages } from '../../ui/page/usePages';
import { TabPage, type TabProps } from '../desk';
import { BusinessPortionQueue, PlainPortions, readPortions } from '../portions';

/** Everything that buyers have ordered from the business, a page at a time. */
export function Orders({ desk }: TabProps) {
  const { work, command } = desk;
  const { context, points } = work;
  // Without a context there is no reader, as readPortions needs one.
  const orders = usePages(work.key, work, context && ((api, page) => readPortions(api, context, page)));
  // Both queues take the same props. No items can mean an empty page or one without an answer yet,
  // and known tells the two apart.
  const Queue = useIsPlain() ? PlainPortions : BusinessPortionQueue;
  return (
    <TabPage desk={desk} reads={[orders]}>
      {!orders.loading && (
        <Queue
          items={orders.value ?? []}
          known={orders.value !== undefined}
          paged={Boolean(orders.previous ?? orders.next)}
          disabled={command.busy || !work.active}
          pointLabel={id => points.value?.find(point => subjectPoint(point) === id)?.label}
          onOpen={portion => desk.show('portion', portion)}
          onRefresh={orders.reload}
          language={work.language}
          t={work.t}
        />
      )}
      <PageTurner page={orders} />
    </TabPage>
  );
}

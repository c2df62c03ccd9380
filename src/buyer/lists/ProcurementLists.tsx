/*
 * Opens a window of saved lists from a button and swaps it for a single list once one is chosen. A
 * choice comes from a row, from the footer button, which takes the first list, or from SaveList,
 * which hands over the id of what it has just saved. Closing the chosen list leads back to all of
 * them, and closing those removes the window.
 */
import { useState } from 'react';
import { identity } from '../../base/ids';
import { isCount } from '../../base/count';
import { aboutAsked } from '../../runtime/asked';
import type { Order } from '../../runtime/records/orders';
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessActionRow } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { useCursorPages } from '../../ui/page/usePages';
import type { BuyerDesk } from '../desk';
import { foodText, orderCopy } from '../words';
import { ChosenList } from './ChosenList';
import { ListsPage } from './ListsPage';
import { SaveList } from './SaveList';
import { listsCopy } from './texts';

type Props = { desk: BuyerDesk; /** What can be saved as a list. */ order?: Order };

/** Leads to what a buyer buys again and again. */
export function ProcurementLists(props: Props) {
  // The window is mounted only while this is true, so nothing is read before it is opened, and a
  // list chosen earlier is forgotten when it opens again.
  const [open, show] = useState(false);
  return (
    <>
      <Button literal compact secondary title={foodText(props.desk.present.language, 'saved')} onPress={() => show(true)} />
      {open && <ListsWindow {...props} onClose={() => show(false)} />}
    </>
  );
}

function ListsWindow({ desk, order, onClose }: Props & { onClose: () => void }) {
  const { present, disabled } = desk;
  const { t, language, key, actor } = present;
  const [chosen, choose] = useState<string>();
  // The first page has no cursor and must pass undefined itself, since String(undefined) would
  // send the word 'undefined'. Comparing with undefined also keeps a cursor of 0, which becomes
  // '0'.
  const lists = useCursorPages(identity(key, 'lists'), present, async (api, { after }) => {
    const { results, next_after } = aboutAsked(await api.procurementLists(after === undefined ? after : String(after)), { actor_user_id: actor });
    return { items: results, next_after };
  });
  // Has to stay below the hooks, which must run in the same order at each render. The state of the
  // pages also outlives the visit to a chosen list, as this component stays mounted.
  if (chosen) return <ChosenList desk={desk} id={chosen} onClose={() => choose(undefined)} />;
  // Undefined while the lists are loading and when there are none; the footer button is then
  // disabled.
  const [first] = lists.value ?? [];
  return (
    <ListsPage
      title={listsCopy(language, 'title')}
      onClose={onClose}
      footer={<Button literal presentation="primary" title={listsCopy(language, 'open')} disabled={disabled || !first} onPress={() => choose(first?.id)} />}
    >
      {order && <SaveList desk={desk} order={order} onSaved={choose} />}
      {lists.loading && <Notice text={t('tolvar.loading')} />}
      {lists.failure !== undefined && <Notice tone="problem" text={foodText(language, 'error')} />}
      {lists.value?.map(({ id, name, line_count }) => (
        <BusinessActionRow
          key={id}
          icon="clipboard-check"
          title={name}
          detail={[isCount(line_count) && `${orderCopy(language, 'items')}: ${line_count}`, listsCopy(language, 'preferences')].filter(Boolean).join(' · ')}
          disabled={disabled}
          onPress={() => choose(id)}
        />
      ))}
      {lists.value?.length === 0 && <Notice text={t('tolvar.empty')} />}
      <Notice text={listsCopy(language, 'check')} />
      <PageTurner page={lists} disabled={lists.turning} />
    </ListsPage>
  );
}

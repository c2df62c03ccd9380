/*
 * Shows one place of an order as a card and picks the parts that fit its state: sending somebody
 * out, choosing a runner by hand, feedback, and the progress of the task. Dispatch is read only
 * for an open place without a branch. The list of runners steps in while the place is open and
 * there is neither a dispatch to show nor one loading. A runner chosen there leads to a second
 * read, whose preview opens the selection.
 */
import { identity } from '../../base/ids';
import { pageSize, rows } from '../../runtime/answers';
import type { Order } from '../../runtime/records/orders';
import { errorCode } from '../../runtime/errorCode';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useKeyed } from '../../ui/hooks/useKeyed';
import type { BuyerDesk } from '../desk';
import { Dispatch } from './Dispatch';
import { Feedback } from './Feedback';
import { Selection } from './Selection';
import { TaskProgress } from './TaskProgress';
import { isOpen, placeName, taskOf, type Unit } from './units';
import { useOrderRead } from './useOrderRead';

type Props = { desk: BuyerDesk; order: Order; unit: Unit };

/** The runners of a market, one of whom can be chosen. */
function Runners({ desk, order, unit: { group, branch } }: Props) {
  const { present } = desk;
  const { t, key } = present;
  // A branch that already has a driver starts with that driver chosen, and the filter on the
  // profiles then keeps nobody else.
  const first = { runner: branch?.driver_id ?? undefined, offset: 0 };
  // The runner and the offset are kept together because turning a page also drops the choice.
  // Going back stops at 0.
  const [{ runner, offset }, look] = useKeyed(identity(key, order.id, group.id, branch?.id), first);
  // The offset is part of the read's name, so each page is a read of its own. Filtering happens
  // after the page arrives, so it can show fewer than pageSize runners, or none.
  const profiles = useOrderRead(present, order, group, identity('profiles', offset), async api =>
    rows(await api.karvoProfiles(group.venue_id, { limit: pageSize, offset })).filter(
      ({ id, venue_id }) => venue_id === group.venue_id && (!branch?.driver_id || id === branch.driver_id),
    ),
  );
  // Until somebody is chosen the last argument is false instead of a function, so there is no call
  // to make.
  const selection = useOrderRead(present, order, group, identity('selection', runner), runner !== undefined && (api => api.karvoSelection(order.id, group.id, runner)));
  // A failure of either read closes the list and the paging. If both fail, only that of the
  // profiles is told.
  const failure = profiles.failure ?? selection.failure;
  const isClosed = desk.disabled || failure !== undefined;
  // An answer about another runner is held back, so the terms of the one chosen before cannot
  // stand under the new choice.
  const preview = selection.value?.driver_id === runner ? selection.value : undefined;
  return (
    <>
      <Notice text={t('tolvar.karvo.choiceHonesty')} />
      {failure !== undefined && <Blockers values={[errorCode(failure)]} t={t} />}
      {profiles.value?.map(({ id, public_name, available }) => (
        <Button
          userText
          key={id}
          chosen={id === runner}
          title={`${public_name} — ${t(available ? 'tolvar.karvo.available' : 'tolvar.karvo.unavailable')}`}
          disabled={isClosed || !available}
          onPress={() => look({ runner: id, offset })}
        />
      ))}
      {profiles.loading && <Notice text={t('tolvar.loading')} />}
      {profiles.value?.length === 0 && <Notice text={t('tolvar.empty')} />}
      <Button secondary compact title={t('tolvar.previous')} disabled={isClosed || !offset} onPress={() => look({ runner: undefined, offset: Math.max(0, offset - pageSize) })} />
      <Button secondary compact title={t('tolvar.more')} disabled={isClosed} onPress={() => look({ runner: undefined, offset: offset + pageSize })} />
      {preview && <Selection key={runner} desk={desk} order={order} group={group} preview={preview} isUnread={selection.failure !== undefined} />}
    </>
  );
}

/** Who collects the goods of one place: how that is chosen, how far they are, and what the buyer thinks of it. */
export function GroupChoice({ desk, order, unit }: Props) {
  const { present } = desk;
  const { t, language } = present;
  const { group, branch } = unit;
  const task = taskOf(order, unit);
  const isWanted = isOpen(order, task);
  // The preview and the state are asked for together, and if either call fails the whole read
  // fails, so Dispatch is not handed one without the other.
  const dispatch = useOrderRead(present, order, group, 'dispatch', !branch && isWanted && (async api => {
    const [preview, { state }] = await Promise.all([api.karvoDispatchPreview(order.id, group.id), api.karvoDispatch(order.id, group.id)]);
    return { preview, state: state ?? '' };
  }));
  // The task knows its runner only by id, so the name is looked up among the profiles. A runner
  // who is not in that answer stays without a name. With a branch this read is skipped, and the
  // branch's own name is used.
  const name = useOrderRead(present, order, group, 'names', Boolean(task) && !branch && (async api =>
    rows(await api.karvoProfiles(group.venue_id)).map(({ id, public_name }) => [id, public_name] as const)
  )).value?.find(([id]) => id === task?.primary_driver_id)?.[1];
  // If a value stands beside a failure, Dispatch is still shown but is told that it is unread,
  // which closes its form.
  const now = dispatch.value;
  return (
    <Card userText={Boolean(branch?.public_name)} title={branch?.public_name || t('tolvar.karvo.groupChoice')}>
      <Value userText title={t('tolvar.map.venue')} value={placeName(order, group, language) ?? t('tolvar.map.venue')} />
      {dispatch.loading && <Notice text={t('tolvar.loading')} />}
      {now && now.state !== 'ASSIGNED' && <Dispatch desk={desk} order={order} group={group} now={now} isUnread={dispatch.failure !== undefined} />}
      {!branch && <Feedback desk={desk} order={order} group={group} />}
      {task && <TaskProgress desk={desk} order={order} task={task} name={name ?? branch?.public_name} />}
      {isWanted && !now && !dispatch.loading && <Runners desk={desk} order={order} unit={unit} />}
    </Card>
  );
}

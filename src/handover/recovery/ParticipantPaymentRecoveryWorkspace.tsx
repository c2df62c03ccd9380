/*
 * Pages through the payment recoveries of the current actor and hands one of them to
 * PaymentRecoveryWorkspace. The choice is remembered apart from the page that was read, so turning
 * pages or reading again doesn't replace what is on screen. On each render the remembered handle
 * is looked up in the page, and whatever ends up being shown is stored as the new choice. When the
 * workspace below opens a case, its id is added to that handle.
 */
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import type { PaymentHandle } from '../../runtime/records/recovery';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useRead } from '../../ui/page/useRead';
import { useLanguage } from '../../ui/words/language';
import { accessLost, recoveryKind, recoveryMessage } from '../../ui/words/recovery';
import type { HandoffDesk } from '../desk';
import { PaymentRecoveryWorkspace } from './PaymentRecoveryWorkspace';
import { type PaymentText, paymentRecoveryText } from './paymentTexts';

/**
 * The request carries only the offset, so a page of any other length would make the buttons below
 * skip or repeat handles.
 */
const pageSize = 50;

const sourceOf = ({ order_id, source }: PaymentHandle): string =>
  identity(order_id, source?.source_kind, source?.attempt_id, source?.goods_case_id, source?.financial_source_id);

/**
 * Opening a case changes this key from that of the source to that of the case, which mounts the
 * workspace below anew.
 */
const keyOf = (handle: PaymentHandle): string => (handle.case_id ? identity(handle.order_id, handle.case_id) : sourceOf(handle));

/** Whether it is the same money: that of a case, or else what a case may have been opened about since. */
const isAbout = (last: PaymentHandle) => (each: PaymentHandle) =>
  last.case_id ? keyOf(each) === keyOf(last) : Boolean(each.source) && sourceOf(each) === sourceOf(last);

/** All money of this person that has to be cleared up, one case at a time. What is shown stays until another is chosen. */
export function ParticipantPaymentRecoveryWorkspace({ desk }: { desk: HandoffDesk }) {
  const { t, language } = useLanguage();
  const { work, command } = desk;
  const text = (name: PaymentText) => paymentRecoveryText(language, name);
  const [offset, turn] = useKeyed(work.actor, 0);
  const [chosen, choose] = useKeyed<PaymentHandle | undefined>(work.actor, undefined);
  const read = useRead(identity(work.actor, offset), work, async api => {
    const page = await api.ownPaymentRecovery(offset);
    // Without a case or a source, two handles of one order would get the same key.
    ensure(page.items.every(({ case_id, source }) => case_id || source), 'EXACT_PAYMENT_RECOVERY_HANDLES_REQUIRED');
    return page;
  });
  const handles = read.value?.items ?? [];
  const hasMore = read.value?.has_more === true;
  const last = accessLost(read.failure) ? undefined : chosen;
  // The listed copy wins over the remembered one: a source chosen before its case existed is found
  // again by that source and now brings its case_id.
  const shown = last ? (handles.find(isAbout(last)) ?? last) : handles[0];
  // This settles after one round, because the same list then yields the very object that was
  // stored.
  if (shown && shown !== chosen) choose(shown);
  const isListed = shown !== undefined && handles.includes(shown);
  // An empty later page keeps the card, since the button back is on it.
  if (!shown && !handles.length && !offset && !hasMore && (read.value || read.failure === undefined)) return null;
  return (
    <Card title={text('title')}>
      {read.loading && <Notice text={t('tolvar.loading')} />}
      {read.failure !== undefined && <Notice tone="problem" text={recoveryMessage(recoveryKind(read.failure), language)} />}
      {handles.length > (isListed ? 1 : 0) &&
        handles.map((handle, index) => (
          <Button
            key={keyOf(handle)}
            secondary
            title={`${text('choose')} · ${index + 1}`}
            disabled={command.busy}
            onPress={() => choose(handle)}
          />
        ))}
      {read.value && !handles.length && <Notice text={text('empty')} />}
      {shown && (
        <PaymentRecoveryWorkspace
          key={keyOf(shown)}
          desk={{ ...desk, disabled: desk.disabled || read.failure !== undefined || !(shown.case_id || isListed) }}
          handle={shown}
          onOpened={({ id }) => choose({ ...shown, case_id: id })}
        />
      )}
      {offset > 0 && <Button secondary title={text('previous')} disabled={desk.disabled} onPress={() => turn(Math.max(0, offset - pageSize))} />}
      {hasMore && <Button secondary title={text('next')} disabled={desk.disabled} onPress={() => turn(offset + pageSize)} />}
    </Card>
  );
}

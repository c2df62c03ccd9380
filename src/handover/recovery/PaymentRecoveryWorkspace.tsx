/*
 * Shows one payment case, or a source that has no case yet, and offers what the participant can
 * say about it. With a case id the case is read, and its allowed_actions decide which statements
 * get a button; without one, the only command is to open a case, which then goes to onOpened. The
 * reason, the toggle and the returned amount are each kept under a key of their own, so they lapse
 * at different moments. Each command goes through run, wrapped in saying.
 */
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import type { PaymentCase, PaymentHandle } from '../../runtime/records/recovery';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Toggle } from '../../ui/controls/Toggle';
import { Value } from '../../ui/controls/Value';
import { useForeground } from '../../ui/hooks/useForeground';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useUnfinished } from '../../ui/page/useUnfinished';
import { useRead } from '../../ui/page/useRead';
import { useSaid } from '../../ui/page/useSaid';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { recoveryKind, recoveryMessage } from '../../ui/words/recovery';
import { type HandoffDesk, isShut, run } from '../desk';
import { lastClaim, openCase, state, statements } from './paymentCommands';
import { type PaymentText, paymentRecoveryText, states } from './paymentTexts';

type Props = {
  desk: HandoffDesk;
  handle: PaymentHandle;
  /** A case came about: it is the one to show from now on. */
  onOpened: (opened: PaymentCase) => void;
};

/** Money of an order on which its participants don't agree: what each of them says, until both say the same. */
export function PaymentRecoveryWorkspace({ desk, handle, onOpened }: Props) {
  const { t, language } = useLanguage();
  const { order_id, case_id: id, source } = handle;
  const key = identity(desk.work.key, order_id, id, source?.attempt_id, source?.financial_source_id);
  // A handle without a case id passes no loader, so known stays undefined and the status reads
  // 'unclear'.
  const read = useRead(
    key,
    desk.work,
    id &&
      (async api => {
        const known = await api.paymentRecoveryCase(order_id, id);
        // The revision and the amounts read here go into later statements, so an answer about
        // another case or order must not get through.
        ensure(known.id === id && known.order_id === order_id, 'PAYMENT_RECOVERY_SCOPE_INVALID');
        return known;
      }),
  );
  const known = read.value;
  const now = identity(key, known?.revision, known?.state);
  // The revision isn't in this key, so a reason half typed survives a refresh of the case. Opening
  // a case does change it, from the attempt or financial source to the case id.
  const [reason, setReason, saying] = useSaid(desk.work, identity('payment case', order_id, id ?? source?.attempt_id ?? source?.financial_source_id), '');
  // The tick counts for one revision, one state and one value of useForeground. When any of these
  // changes it is off again, and the statements stay disabled until the person ticks anew.
  const [checked, check] = useKeyed(identity(now, useForeground()), false);
  // It starts as the whole remaining return. A new revision starts it again, so an amount typed
  // against an older remainder isn't carried over.
  const [returned, setReturned] = useUnfinished(desk.work, identity('returned', id, known?.revision), known?.data?.remaining_return ?? '');
  const text = (name: PaymentText) => paymentRecoveryText(language, name);
  const money = (amount: string | null | undefined, currency = known?.binding?.currency) => buyerAmount(amount, currency, language);

  // The reason goes along with the opening and with every statement, so one of spaces alone
  // disables them all.
  const disabled = isShut(desk, read) || !reason.trim();
  // state looks an action up in statements without checking, so unknown ones have to be dropped
  // here. Object.hasOwn also keeps out inherited names such as toString.
  const actions = known?.allowed_actions?.filter(action => Object.hasOwn(statements, action)) ?? [];
  // While there is no case to tell the family, a source_kind marks a return; openCase picks its
  // request by the same test.
  const isReturn = known?.family === 'PARTICIPANT_RETURN' || Boolean(source?.source_kind);
  const { return_due: due, remaining_return: left } = known?.data ?? {};
  // The confirm statement sends this same claim, so the amount shown above its button is the
  // amount confirmed. With no claim the button stays disabled.
  const claim = known && lastClaim(known);
  return (
    <Card title={text(isReturn ? 'return' : 'title')}>
      <Value title={t('tolvar.order')} value={`#${order_id.slice(-8).toUpperCase()}`} />
      <Notice text={text(known ? (states[known.state] ?? 'waiting') : 'unclear')} />
      {!id && source?.display_amount && <Value title={isReturn ? text('amount') : t('tolvar.amount')} value={money(source.display_amount, source.currency)} />}
      {known?.binding?.amount && <Value title={t('tolvar.amount')} value={money(known.binding.amount)} />}
      {due && <Value title={text('amount')} value={money(due)} />}
      {left && <Value title={text('left')} value={money(left)} />}
      {((!id && source) || actions.length > 0) && <Field needed multiline title={text('reason')} value={reason} onChange={setReason} />}
      {!id && source && (
        <Button
          title={text(isReturn ? 'return' : 'open')}
          disabled={disabled}
          onPress={() => void run(desk, saying(api => openCase(api, handle, source, reason.trim())), opened => opened && onOpened(opened))}
        />
      )}
      {known && actions.length > 0 && <Toggle title={text('checked')} value={checked} disabled={desk.disabled} onChange={check} />}
      {actions.includes('claim') && (
        <Field number title={`${text('amount')} · ${known?.binding?.currency ?? ''}`} value={returned} onChange={setReturned} />
      )}
      {known &&
        actions.map(action => (
          <Card key={action}>
            {/* Whoever confirms has to see what. */}
            {action === 'confirm' && claim && <Value title={text('amount')} value={money(claim.amount, claim.currency)} />}
            <Button
              title={text(statements[action]!.title)}
              disabled={disabled || !checked || (action === 'claim' && !returned.trim()) || (action === 'confirm' && !claim)}
              onPress={() => void run(desk, saying(api => state(api, known, action, reason.trim(), returned)))}
            />
          </Card>
        ))}
      {read.failure !== undefined && <Notice tone="problem" text={recoveryMessage(recoveryKind(read.failure), language)} />}
    </Card>
  );
}

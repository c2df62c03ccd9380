import { isObject } from '../../base/json';
import type { TolvarAPI } from '../../runtime/api';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import type { BuyerDesk } from '../desk';

type Props = {
  desk: BuyerDesk;
  title: string;
  /** The money of which somebody says that it went. */
  attempt: string;
  send: (api: TolvarAPI) => Promise<unknown>;
};

/** Says once that money was sent. Without an answer, what became of that is asked first, and nothing is offered again. */
export function SentReport({ desk: { command, disabled, order, present }, title, attempt, send }: Props) {
  const { t } = present;
  const told = command.open?.body;
  if (!command.isLost || !isObject(told) || told['attempt_id'] !== attempt)
    return <Button title={title} disabled={disabled || command.outdates(order)} onPress={() => void command.run(send)} />;
  return (
    <>
      <Notice tone="problem" text={t('tolvar.unknownResult')} />
      <Button title={t('tolvar.reconcile')} disabled={command.busy} onPress={() => void command.settle()} />
    </>
  );
}

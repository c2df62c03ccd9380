/*
 * Shows how a command stands, and offers a way on when its answer is lost. Without a pending write
 * there is an error card or nothing; with one there is a notice, and buttons join it once the
 * write counts as lost.
 */
import { textIn } from '../base/texts';
import { Button } from '../ui/controls/Button';
import { Notice } from '../ui/controls/Notice';
import { ErrorCard } from '../ui/page/ErrorCard';
import { mayRetry, onItsWay, retryOriginal } from '../ui/page/PageNotices';
import type { Command } from '../ui/page/useCommand';
import { useLanguage } from '../ui/words/language';
import { recoveryMessage } from '../ui/words/recovery';

type Props = Pick<Command, 'failure' | 'pending' | 'isLost' | 'busy'> & {
  /**
   * One of the two is offered at a time: onRetry if the failure allows sending the write again,
   * onSettle otherwise.
   */
  onSettle: () => void;
  onRetry: () => void;
};

/** Why an answer did not do what it should, and the way out of a write whose outcome isn't known. */
export function OfferTrouble({ failure, pending, isLost, busy, onSettle, onRetry }: Props) {
  const { t, language } = useLanguage();
  // Pending is asked first, so a failure that comes with a pending write gets no error card and
  // merely decides between the buttons.
  if (!pending) return failure ? <ErrorCard error={failure} /> : null;
  if (!isLost) return busy ? null : <Notice text={textIn(onItsWay, language)} />;
  return (
    <>
      <Notice tone="problem" text={recoveryMessage('unknown', language)} />
      {mayRetry(failure) ? (
        <Button literal title={textIn(retryOriginal, language)} disabled={busy} onPress={onRetry} />
      ) : (
        <Button title={t('tolvar.reconcile')} disabled={busy} onPress={onSettle} />
      )}
    </>
  );
}

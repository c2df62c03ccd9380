/*
 * Turns the inbox's trouble into what the person can do next: a plain error card when no write is
 * open, else a notice with one button that either repeats the write or asks what became of it.
 */
import { textIn } from '../../base/texts';
import { errorCode } from '../../runtime/errorCode';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { ErrorCard, retryAvailable, retryOriginal } from '../../ui/page/PageNotices';
import type { Translate } from '../../ui/words/language';
import { recoveryMessage } from '../../ui/words/recovery';
import type { Trouble } from './inbox';

type Props = {
  trouble: Trouble;
  busy: boolean;
  onCheck: () => void;
  onRepeat: () => void;
  language: string;
  t: Translate;
};

/** Why an answer did not do what it should, and the way out of a write whose outcome isn't known. */
export function OfferTrouble({ trouble: { failure, open }, busy, onCheck, onRepeat, language, t }: Props) {
  if (!open) return <ErrorCard error={failure} t={t} language={language} />;
  // `open` is also true when the inbox couldn't find out whether a write is pending. Repeating is
  // offered only for the `retryAvailable` code.
  return (
    <>
      <Notice text={recoveryMessage('unknown', language)} />
      {errorCode(failure) === retryAvailable ? (
        <Button literal title={textIn(retryOriginal, language)} disabled={busy} onPress={onRepeat} />
      ) : (
        <Button title={t('tolvar.reconcile')} disabled={busy} onPress={onCheck} />
      )}
    </>
  );
}

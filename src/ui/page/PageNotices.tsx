import { identity } from '../../base/ids';
import { textIn, type Texts } from '../../base/texts';
import { isForeground } from '../../platform/foreground';
import { errorCode } from '../../runtime/errorCode';
import { failureMessage } from '../../runtime/failure';
import { Blockers } from '../controls/Blockers';
import { Button } from '../controls/Button';
import { Card } from '../controls/Card';
import { Notice } from '../controls/Notice';
import { RecoveryCard, type RecoveryIssue } from '../controls/RecoveryCard';
import { VisibleActions } from '../controls/VisibleActions';
import { useOwnedMutation } from '../hooks/useOwnedMutation';
import { blockerCodes, blockerText } from '../words/blockers';
import type { Translate } from '../words/language';
import { recoveryKind, recoveryMessage } from '../words/recovery';

/** What went wrong on a page, and the way out of it. */
export type PageState = {
  t: Translate;
  /** The code of a failure, perhaps with a detail after ":", or the failure itself. */
  error?: unknown;
  /** Why the page could not be read: stands in place of the error. */
  recovery?: RecoveryIssue;
  /** When the page was last read well. */
  lastReadAt?: number;
  /** A write whose outcome isn't known. */
  pending?: unknown;
  /** Asks what became of that write. */
  onReconcile?: () => void;
  /** Sends that write again, with the same key. */
  onRetryOriginal?: () => void;
};

type Props = PageState & { language: string; busy: boolean; inactive: boolean; page: string };

export const retryOriginal: Texts = [
  'Retry original command',
  'Повторить исходную команду',
  'Такрори фармони аслӣ',
  'Reintentar el comando original',
  'Asl buyruqni qayta yuborish',
];

/** Whether the server may never have got the original. On any page its person can have it sent again. */
export const mayRetry = (error: unknown): boolean =>
  /_ORIGINAL_\w*(UNRESOLVED|RETRY_AVAILABLE)$/.test(typeof error === 'string' ? error : (failureMessage(error) ?? ''));

const codeOf = (error: unknown): string => (typeof error === 'string' ? error : errorCode(error));

/** What a failure means to the person: its own text, if the catalogue has one, or else that of its kind. */
export function ErrorCard({ error, t, language }: { error: unknown; t: Translate; language: string }) {
  const code = codeOf(error);
  const kind = recoveryKind(error);
  // A conflict means that something has changed, unless its code names a condition.
  const condition = (kind === 'revision' ? recoveryKind(code) : kind) === 'business';
  const worded = condition || blockerCodes([code]).some(each => blockerText(each, t));
  // The server refuses with 401 and 403 alike what a person may not see.
  const shownKind = kind === 'auth' && error !== code ? 'privacy' : kind;
  const own = t(code);
  return (
    <Card>
      {worded ? (
        <Blockers values={[code]} language={language} t={t} />
      ) : (
        <Notice text={own === code ? recoveryMessage(shownKind, language) : own} />
      )}
    </Card>
  );
}

export function PageNotices(state: Props) {
  const { t, language, busy, inactive, page, error, recovery, lastReadAt, onReconcile, onRetryOriginal } = state;
  const pending = Boolean(state.pending);
  const { run } = useOwnedMutation(identity(page));
  const still = busy || inactive;
  const canRetry = pending && mayRetry(error) && onRetryOriginal !== undefined && !still;
  const retry = () => isForeground() && run(() => onRetryOriginal?.());
  return (
    <>
      {recovery && <RecoveryCard issue={recovery} language={language} lastReadAt={lastReadAt} />}
      {((pending && onReconcile) || canRetry) && (
        <VisibleActions>
          {pending && onReconcile && (
            <Button secondary={canRetry} title={t('tolvar.reconcile')} disabled={still} onPress={onReconcile} />
          )}
          {canRetry && <Button literal title={textIn(retryOriginal, language)} onPress={retry} />}
        </VisibleActions>
      )}
      {Boolean(error) && !recovery && <ErrorCard error={error} t={t} language={language} />}
      {pending && <Notice text={t('tolvar.unknownResult')} />}
    </>
  );
}

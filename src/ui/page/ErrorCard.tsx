import { errorCode } from '../../runtime/errorCode';
import { Blockers } from '../controls/Blockers';
import { Notice } from '../controls/Notice';
import { blockerCodes, blockerText } from '../words/blockers';
import { type TextKey, useLanguage } from '../words/language';
import { recoveryKind, recoveryMessage } from '../words/recovery';

export const codeOf = (error: unknown): string => (typeof error === 'string' ? error : errorCode(error));

/** The rows of an import have a text of their own for it, which may be loaded. Anywhere else it only means that something changed. */
const changed = 'tolvar_revision_conflict';

/** What a failure means to the person: its own text, if the catalogue has one, or else that of its kind. */
export function ErrorCard({ error }: { error: unknown }) {
  const { t, language } = useLanguage();
  const code = codeOf(error);
  const kind = recoveryKind(error);
  // A conflict means that something has changed, unless its code names a condition.
  const condition = (kind === 'revision' ? recoveryKind(code) : kind) === 'business';
  const worded = condition || (code !== changed && blockerCodes([code]).some(each => blockerText(each, t)));
  // The server refuses with 401 and 403 alike what a person may not see.
  const shownKind = kind === 'auth' && error !== code ? 'privacy' : kind;
  const own = t(code as TextKey);
  return worded ? (
    <Blockers tone="problem" values={[code]} language={language} t={t} />
  ) : (
    <Notice tone="problem" text={own === code ? recoveryMessage(shownKind, language) : own} />
  );
}

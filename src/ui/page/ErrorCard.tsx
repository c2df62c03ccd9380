import { errorCode } from '../../runtime/errorCode';
import { failureMessage } from '../../runtime/failure';
import { Blockers } from '../controls/Blockers';
import { Notice } from '../controls/Notice';
import { blockerCodes, blockerText } from '../words/blockers';
import { type TextKey, useLanguage } from '../words/language';
import { recoveryKind, recoveryMessage } from '../words/recovery';
import { refusalMessage } from '../words/refusals';

export const codeOf = (error: unknown): string => (typeof error === 'string' ? error : errorCode(error));

/** The rows of an import have a text of their own for it, which may be loaded. Anywhere else it only means that something changed. */
const changed = 'tolvar_revision_conflict';

/** What a failure means to the person: its own text, if there is one, or else that of its kind. */
export function ErrorCard({ error }: { error: unknown }) {
  const { t, language } = useLanguage();
  const code = codeOf(error);
  const isWorded = (each: string) => each !== changed && blockerCodes([each]).some(bare => blockerText(bare, t));
  // The app may refuse by a name that no screen tells apart, and have words for it.
  const worded = [code, failureMessage(error) ?? ''].find(isWorded);
  const kind = recoveryKind(error);
  // A conflict may be about a condition that only its code names.
  const condition = (kind === 'revision' ? recoveryKind(code) : kind) === 'business';
  if (worded || condition) return <Blockers tone="problem" values={[worded ?? code]} language={language} t={t} />;
  const own = t(code as TextKey);
  return <Notice tone="problem" text={own === code ? (refusalMessage(error, language) ?? recoveryMessage(kind, language)) : own} />;
}

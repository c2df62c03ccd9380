import { isDefiniteRefusal } from '../runtime/failure';
import { Notice } from '../ui/controls/Notice';
import { useLanguage } from '../ui/words/language';
import { recoveryMessage } from '../ui/words/recovery';
import { handoffText } from './codes/texts';

/** Why two people can't go on, or why a code can't be shown. In a dead spot nothing is wrong with either of them. */
export function Unready({ failure, code }: { failure?: unknown; code: unknown }) {
  const { language } = useLanguage();
  const reason = failure ?? code;
  if (reason === undefined) return null;
  const refused = handoffText(language, failure === undefined ? 'expired' : 'notReady');
  return <Notice tone="problem" text={isDefiniteRefusal(reason) ? refused : recoveryMessage('connection', language)} />;
}

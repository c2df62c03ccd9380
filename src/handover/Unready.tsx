import { isDefiniteRefusal } from '../runtime/failure';
import { Notice } from '../ui/controls/Notice';
import { Appearing } from '../ui/page/Viewport';
import { useLanguage } from '../ui/words/language';
import { recoveryMessage } from '../ui/words/recovery';
import { handoffText } from './codes/texts';

/** Why two people can't go on, or why a code can't be shown. In a dead spot nothing is wrong with either of them. */
export function Unready({ failure, code }: { failure?: unknown; code?: unknown }) {
  const { language } = useLanguage();
  const reason = failure ?? code;
  if (reason === undefined) return null;
  const refused = handoffText(language, failure === undefined ? 'expired' : 'notReady');
  const notice = <Notice tone="problem" text={isDefiniteRefusal(reason) ? refused : recoveryMessage('connection', language)} />;
  // Whoever has asked for a code looks for an answer.
  return failure === undefined ? <Appearing>{notice}</Appearing> : notice;
}

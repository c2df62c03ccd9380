import { isDefiniteRefusal } from '../runtime/failure';
import { Notice } from '../ui/controls/Notice';
import { useLanguage } from '../ui/words/language';
import { recoveryMessage } from '../ui/words/recovery';
import { handoffText } from './codes/texts';

/** Why two people can't go on. In a dead spot nothing is wrong with either of them. */
export function Unready({ failure }: { failure: unknown }) {
  const { language } = useLanguage();
  if (failure === undefined) return null;
  return <Notice tone="problem" text={isDefiniteRefusal(failure) ? handoffText(language, 'notReady') : recoveryMessage('connection', language)} />;
}

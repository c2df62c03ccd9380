import { BusinessHint } from '../../ui/business/presentation';
import { Card } from '../../ui/controls/Card';
import { Value } from '../../ui/controls/Value';
import { b } from '../../ui/look/business';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { staffPresentationText, type StaffWord } from './texts';

type Props = {
  /** It is about money that somebody has earned. */
  isPay: boolean;
};

/** Stands while nobody knows whether a fact was recorded. */
export function StaffPending({ isPay }: Props) {
  const { language } = useLanguage();
  const say = (word: StaffWord) => staffPresentationText(language, word);
  return (
    <Card>
      <ZunaText style={b.status}>{say('pending')}</ZunaText>
      <BusinessHint title={say('checking')} text={say('wait')} />
      <Value title={say(isPay ? 'pay' : 'record')} value={say('unknown')} />
      {isPay && <Value title={say('received')} value={say('unconfirmed')} />}
    </Card>
  );
}

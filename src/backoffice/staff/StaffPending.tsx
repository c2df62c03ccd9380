import { BusinessHint } from '../../ui/business/presentation';
import { Card } from '../../ui/controls/Card';
import { b } from '../../ui/look/business';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { staffPresentationText } from './texts';

/** Stands while nobody knows whether a fact was recorded. */
export function StaffPending() {
  const { language } = useLanguage();
  return (
    <Card>
      <ZunaText style={b.status}>{staffPresentationText(language, 'pending')}</ZunaText>
      <BusinessHint title={staffPresentationText(language, 'checking')} text={staffPresentationText(language, 'wait')} />
    </Card>
  );
}

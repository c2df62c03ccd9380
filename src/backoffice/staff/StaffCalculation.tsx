import type { AccrualPreview, StaffRecord } from '../../runtime/records/staff';
import { BusinessHint } from '../../ui/business/presentation';
import { Blockers } from '../../ui/controls/Blockers';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { staffPresentationText, type StaffWord } from './texts';

/** Seconds, which come as a fraction, in hours and minutes. */
function workedTime({ work_seconds_numerator: over, work_seconds_denominator: under }: Partial<AccrualPreview['calculation']>, language: string) {
  const minutes = Math.floor(Number(over ?? 0) / Number(under ?? 1) / 60);
  if (!minutes) return undefined;
  const say = (word: StaffWord) => staffPresentationText(language, word);
  return `${Math.floor(minutes / 60)} ${say('hours')} ${minutes % 60} ${say('minutes')}`;
}

/** What a rule comes to, as the server has calculated it. */
export function StaffCalculation({ preview, rule }: { preview: AccrualPreview | undefined; rule: StaffRecord | undefined }) {
  const { language, t } = useLanguage();
  const say = (word: StaffWord) => staffPresentationText(language, word);
  const money = (sum: string) => buyerAmount(sum, rule?.currency_code, language);
  const { reason, amount, sales_base_amount, ...time } = preview?.calculation ?? {};
  return (
    <Card>
      <Value userText title={say('time')} value={workedTime(time, language) ?? say('noTime')} />
      <Value userText title={say('base')} value={sales_base_amount ? money(sales_base_amount) : say('noBase')} />
      <Value userText title={say('amount')} value={amount ? money(amount) : '—'} />
      {reason ? <Blockers values={[reason]} language={language} t={t} /> : !preview && <BusinessHint title={say(rule ? 'check' : 'ruleFirst')} text={say('hint')} />}
      {preview && !reason && <Notice text={say('check')} />}
    </Card>
  );
}

import type { Order } from '../../runtime/records/orders';
import type { RunnerDispatchPreview, RunnerSelection } from '../../runtime/records/runners';
import { Notice } from '../../ui/controls/Notice';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { orderTotals } from '../facts';
import { MoneyRows } from '../kit';
import { consolidatedText, type RunnerWord } from '../words';

const none = ['0', '0.0', '0.00'];

/** What it costs at most to have somebody go, and to have them look for something. */
export function DispatchTerms({ order, preview }: { order: Order; preview: RunnerDispatchPreview }) {
  const { language, t } = useLanguage();
  const { compensation_terms: work, legacy_fee: least, maximum_find_reward_exposure: search } = preview;
  const say = (key: RunnerWord) => consolidatedText(language, key);
  return (
    <>
      <MoneyRows
        rows={[
          work && { title: say('maximum'), value: buyerAmount(work.maximum_fee, work.currency, language), strong: true },
          least && { title: say('minimumFee'), value: buyerAmount(least.minimum_amount, least.currency, language) },
          !none.includes(search) && { title: say('searchLimit'), value: buyerAmount(search, orderTotals(order).currency_code, language) },
        ]}
      />
      {least && <Notice text={least.formula === 'LEGACY_MINIMUM_10_PERCENT' ? say('legacyRate') : t('tolvar.karvo.legacyFee')} />}
    </>
  );
}

/** The same where one runner is chosen. */
export function SelectionTerms({ order, preview }: { order: Order; preview: RunnerSelection }) {
  const { language, t } = useLanguage();
  const { compensation_terms: work, legacy_fee: least, maximum_find_reward_exposure: search } = preview;
  return (
    <>
      <MoneyRows
        rows={[
          work && { title: t('tolvar.karvo.feeMaximum'), value: buyerAmount(work.maximum_fee, work.currency, language), strong: true },
          least && { title: t('tolvar.karvo.legacyMinimum'), value: buyerAmount(least.minimum_amount, least.currency, language) },
          { title: t('tolvar.expense.searchMaximum'), value: buyerAmount(search, orderTotals(order).currency_code, language) },
        ]}
      />
      {least && <Notice text={t('tolvar.karvo.legacyFee')} />}
      <Notice text={t('tolvar.karvo.rewardHonesty')} />
    </>
  );
}

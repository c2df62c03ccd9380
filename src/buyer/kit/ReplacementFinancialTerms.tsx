import type { ReplacementTerms } from '../../runtime/records/refusals';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { type Translate, useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';

/** What somebody is to pay for goods that take the place of others. What was paid before is a matter of its own. */
export function ReplacementFinancialTerms({ financial, t }: { financial: ReplacementTerms; t: Translate }) {
  const { language } = useLanguage();
  const { replacement_goods: goods, maximum_incremental_amount: most, currency } = financial;
  if (!goods) return null;
  return (
    <>
      {typeof goods.title === 'string' && <Value userText title={t('tolvar.product')} value={goods.title} />}
      <Value title={t('tolvar.replacementGoodsMaximum')} value={buyerAmount(goods.maximum_goods_exposure, goods.currency, language)} />
      {most != null && <Value title={t('tolvar.replacementIncrementalMaximum')} value={buyerAmount(String(most), currency, language)} />}
      <Notice text={t('tolvar.replacementOldPaymentSeparate')} />
    </>
  );
}

/*
 * Lists the most that a buyer may pay for a runner's work and search, with notices on how the fee
 * is set. Both exported views pass a preview and their own titles to the same table of limits. The
 * titles also decide whether the search limit is shown at all.
 */
import type { Order } from '../../runtime/records/orders';
import type { RunnerDispatchPreview, RunnerSelection } from '../../runtime/records/runners';
import { Notice } from '../../ui/controls/Notice';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { orderTotals } from '../facts';
import { MoneyRows } from '../kit';
import { consolidatedText } from '../words';

/**
 * The preview's type is left open, so the shared table takes either kind while each exported view
 * accepts just its own.
 */
type Props<Preview> = { order: Order; preview: Preview };
/** What each limit is called. One without a name isn't worth telling. */
type Titles = Readonly<Record<'work' | 'least', string> & { search: string | false }>;

function Limits({ order, preview, titles }: Props<RunnerDispatchPreview | RunnerSelection> & { titles: Titles }) {
  const { language } = useLanguage();
  // The search limit brings no currency with it, so its row uses that of the order's totals.
  // Missing work or minimum terms leave out their rows.
  const { compensation_terms: work, legacy_fee: least, maximum_find_reward_exposure: search } = preview;
  const row = (title: string, amount: string | null | undefined, currency: string | null | undefined) => ({ title, value: buyerAmount(amount, currency, language) });
  return (
    <MoneyRows
      rows={[
        work && { ...row(titles.work, work.maximum_fee, work.currency), strong: true },
        least && row(titles.least, least.minimum_amount, least.currency),
        titles.search !== false && row(titles.search, search, orderTotals(order).currency_code),
      ]}
    />
  );
}

/**
 * Amounts are compared as text, so only these spellings count as nothing.
 */
const none = ['0', '0.0', '0.00'];

/** What it costs at most to have somebody go, and to have them look for something. */
export function DispatchTerms({ order, preview }: Props<RunnerDispatchPreview>) {
  const { language, t } = useLanguage();
  const { legacy_fee: least, maximum_find_reward_exposure: search } = preview;
  // The names on the left follow the order of the words on the right, so both must be changed
  // together. The cast is needed because map returns an array of unknown length.
  const [work, minimum, find] = (['maximum', 'minimumFee', 'searchLimit'] as const).map(word => consolidatedText(language, word)) as [string, string, string];
  const isShare = least?.formula === 'LEGACY_MINIMUM_10_PERCENT';
  // With a limit of '0.00' the search title becomes false and its row is dropped, while '5.00'
  // keeps it.
  return (
    <>
      <Limits order={order} preview={preview} titles={{ work, least: minimum, search: !none.includes(search) && find }} />
      {least && <Notice text={isShare ? consolidatedText(language, 'legacyRate') : t('tolvar.karvo.legacyFee')} />}
    </>
  );
}

/** The same where one runner is chosen. */
export function SelectionTerms({ order, preview }: Props<RunnerSelection>) {
  const { t } = useLanguage();
  // The search title is a plain string here, so its row stays even when the limit is '0.00'.
  const titles = { work: t('tolvar.karvo.feeMaximum'), least: t('tolvar.karvo.legacyMinimum'), search: t('tolvar.expense.searchMaximum') };
  return (
    <>
      <Limits order={order} preview={preview} titles={titles} />
      {preview.legacy_fee && <Notice text={t('tolvar.karvo.legacyFee')} />}
      <Notice text={t('tolvar.karvo.rewardHonesty')} />
    </>
  );
}

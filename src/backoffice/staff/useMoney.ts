import type { Json } from '../../base/json';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';

/** Writes amounts of a record as people read them, and says which aren't known. */
export function useMoney(currency: string | null | undefined) {
  const { t, language } = useLanguage();
  return (amount: Json | undefined): string => (typeof amount === 'string' && amount ? buyerAmount(amount, currency, language) : t('st.unknown'));
}

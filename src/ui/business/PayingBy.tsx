import type { PaymentInstruction } from '../../runtime/records/portions';
import { Value } from '../controls/Value';
import { useLanguage } from '../words/language';

/** How money is to be sent, as far as that is told. */
export function PayingBy({ instruction }: { instruction: PaymentInstruction | null | undefined }) {
  const { t } = useLanguage();
  if (!instruction) return null;
  const { instruction: told, reference, public_instructions: known, method } = instruction.data ?? {};
  return <Value title={t('tolvar.instructions')} value={told || reference || known || method || t('tolvar.detailsUnavailable')} />;
}

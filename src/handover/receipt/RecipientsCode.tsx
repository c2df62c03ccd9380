import type { FinalReceipt } from '../../runtime/records/handoff';
import { Notice } from '../../ui/controls/Notice';
import { useLanguage } from '../../ui/words/language';
import { handoffExtraText, handoffText } from '../codes/texts';

/** Where somebody else receives the goods, only they get the code: whoever has ordered reads that it went. */
export function RecipientsCode({ receipt }: { receipt: FinalReceipt | undefined }) {
  const { language } = useLanguage();
  if (receipt?.recipient_kind !== 'THIRD_PARTY') return null;
  return (
    <>
      <Notice text={handoffText(language, 'third')} />
      {receipt.challenge?.state === 'AWAITING' && <Notice tone="success" text={handoffExtraText(language, 'sentFinal')} />}
    </>
  );
}

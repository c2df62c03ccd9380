import { identity } from '../../base/ids';
import { BuyerPage, type BuyerTabProps } from '../desk';
import { BuyerReplacementGate, BuyerResolutionProduct, replacementOriginalLine } from '../kit';
import { openCases } from './Around';
import { useReplacement } from './useReplacement';

/** Where somebody looks for other goods, in the market where the first ones were to come from. */
export function Replace({ desk }: BuyerTabProps) {
  const { present, about } = desk;
  const { t, language, active } = present;
  const at = desk.order.value;
  const { caseId } = useReplacement(desk, about);
  const known = at && openCases(at).find(({ case_id }) => case_id === caseId);
  return (
    <BuyerPage desk={desk} reads={[desk.order]}>
      {known ? (
        <BuyerResolutionProduct compact line={replacementOriginalLine(at.order, known)} language={language} scope={identity(present.key, at.order.id, caseId)} enabled={active} t={t} />
      ) : (
        at && <BuyerReplacementGate language={language} allowed={false} />
      )}
    </BuyerPage>
  );
}

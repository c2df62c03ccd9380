import { BuyerPage, type BuyerTabProps } from '../desk';
import { Around, Cases, openCases } from './cards';
import { Report } from './Report';

/** What is wrong with an order: what its buyer decides, or else what they can tell. */
export function Resolution({ desk }: BuyerTabProps) {
  const at = desk.order.value;
  if (at && !openCases(at).length) return <Report desk={desk} at={at} />;
  return (
    <BuyerPage desk={desk} reads={[desk.order]}>
      {at && (
        <>
          <Cases desk={desk} at={at} />
          <Around desk={desk} at={at} />
        </>
      )}
    </BuyerPage>
  );
}

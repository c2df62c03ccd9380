import type { SellerPortion } from '../../runtime/records/portions';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { useLanguage } from '../../ui/words/language';
import type { HandoffDesk } from '../desk';
import { checkStatus, pickupFreshnessCodes, pickupFreshnessRecovery } from './freshness';

/** Goods that are ready are held back because what is known of them is out of date. The button only reads again. */
export function SellerFreshnessRecovery({ desk, order }: { desk: HandoffDesk; order: SellerPortion }) {
  const { language } = useLanguage();
  const { work, command } = desk;
  const recovery = pickupFreshnessRecovery(language, order.status === 'READY' ? pickupFreshnessCodes(order.ready_blockers) : []);
  if (!recovery) return null;
  return (
    <Card title={recovery.title}>
      <Notice text={recovery.help} />
      {recovery.note && <Notice text={recovery.note} />}
      <Button secondary title={checkStatus(language)} disabled={command.busy || command.pending} onPress={work.refresh} />
    </Card>
  );
}

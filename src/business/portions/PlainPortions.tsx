import type { SellerPortionRow } from '../../runtime/records/portions';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Status } from '../../ui/controls/Status';
import { Value } from '../../ui/controls/Value';
import { useLanguage } from '../../ui/words/language';

type Props = {
  items: readonly SellerPortionRow[];
  disabled: boolean;
  pointLabel: (point: string | null | undefined) => string | undefined;
  onOpen: (portion: string) => void;
};

/** The seller's orders in the plain look of the kit: a card for each, in the order in which they came. */
export function PlainPortions({ items, disabled, pointLabel, onOpen }: Props) {
  const { t } = useLanguage();
  return items.map(({ id, fulfillment_state, trading_point_id }) => (
    <Card key={id} title={t('tolvar.sellerPortion')}>
      <Status value={fulfillment_state} t={t} />
      <Value userText title={t('tolvar.point')} value={pointLabel(trading_point_id)} />
      <Button title={t('tolvar.details')} disabled={disabled} onPress={() => onOpen(id)} />
    </Card>
  ));
}

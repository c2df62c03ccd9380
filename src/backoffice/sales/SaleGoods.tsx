import type { SaleProduct } from '../../runtime/records/sales';
import { BusinessFactRow } from '../../ui/business/presentation';
import { Press } from '../../ui/controls/Press';
import { b } from '../../ui/look/business';
import { colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { unitAfter } from '../../ui/words/units';

export const salePrice = ({ unit_price, currency_code, unit }: Pick<SaleProduct, 'unit_price' | 'currency_code' | 'unit'>, language: string): string =>
  `${buyerAmount(unit_price, currency_code, language)} / ${unitAfter('1', unit, language)}`;

type Props = {
  title: string;
  detail: string;
  amount?: string;
  /** Takes them out of the sale again. */
  onRemove?: (() => void) | undefined;
};

/** Goods of a sale, with what they cost where that is known. */
export function SaleGoods({ title, onRemove, ...goods }: Props) {
  const { t } = useLanguage();
  const remove = onRemove && (
    <Press label={`${t('tolvar.remove')}: ${title}`} onPress={onRemove} style={b.icon}>
      <ZunaIcon name="x" size={22} color={colors.muted} />
    </Press>
  );
  return <BusinessFactRow icon="tag" title={title} {...goods} end={remove} />;
}

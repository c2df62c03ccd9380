/*
 * Lists the goods of a portion, one row for each line, and puts their total below. The lines are
 * first flattened into plain goods, because both the rows and goodsTotal read from that same list.
 */
import { View } from 'react-native';
import { textIn, type Texts } from '../../base/texts';
import type { SellerPortion } from '../../runtime/records/portions';
import type { Translate } from '../words/language';
import { buyerAmount } from '../words/money';
import { quantityText } from '../words/units';
import { goodsTotal, productName } from './goods';
import { GoodsRow } from './GoodsRow';
import { BusinessTotal } from './presentation';

const totalText: Texts = ['Goods at your point', 'Товары на вашей точке', 'Молҳо дар нуқтаи шумо', 'Productos en tu punto', 'Nuqtangizdagi mahsulotlar'];

type Props = { portion: Pick<SellerPortion, 'lines'>; language: string; t: Translate };

/** What a portion holds, and what it comes to. */
export function BusinessPortionProducts({ portion, language, t }: Props) {
  // Missing lines count as none. A line without a requested quantity shows a dash, while its
  // amount is still passed on. Unit and currency come from the terms of each line, so they may
  // differ between rows.
  const goods = (portion.lines ?? []).map(({ id, snapshot: { snapshot: terms, quantity } }) => ({
    id,
    name: productName(terms, language, t),
    quantity: quantity.requested_quantity ? quantityText(quantity.requested_quantity, terms.unit, language) : '—',
    amount: quantity.goods_subtotal,
    currency: terms.currency_code,
  }));
  // An empty result leaves the total row out altogether.
  const total = goodsTotal(goods, language);
  return (
    <View>
      {goods.map(({ id, name, quantity, amount, currency }) => (
        <GoodsRow key={id} name={name} quantity={quantity} amount={buyerAmount(amount, currency, language)} />
      ))}
      {total && <BusinessTotal title={textIn(totalText, language)} amount={total} />}
    </View>
  );
}

/*
 * Shows a sale in two parts, the goods and the payment, which both read the same `sale` and keep
 * no state of their own. Its `preview` decides the stage. Without one, `Basket` lists the lines
 * with a way to remove them and `Payment` offers the review. With one, the checked lines and their
 * total take over, and `Confirmation` leads to the confirming or back to adding goods.
 */
import { nameIn } from '../../runtime/answers';
import type { SalePreview, SaleProduct } from '../../runtime/records/sales';
import { BusinessSelectField, BusinessTotal } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { quantityText } from '../../ui/words/units';
import { SaleGoods, salePrice } from './SaleGoods';
import { SaleStatus } from './SaleStatus';
import { salePresentationText } from './texts';
import type { Sale } from './useSale';

/**
 * `value` is what the sale stores as its method; `word` completes the key of the translated label,
 * as in `sale.cash`.
 */
const methods = [
  { value: 'CASH', word: 'cash' },
  { value: 'PHONE_TRANSFER_REPORTED', word: 'transfer' },
  { value: 'EXTERNAL_POS_REPORTED', word: 'pos' },
  { value: 'CREDIT', word: 'credit' },
] as const;

/**
 * Looks for a digit other than zero instead of parsing: '0.00' and an empty text are no money,
 * '0.05' is.
 */
const isMoney = (amount: string): boolean => /[1-9]/.test(amount);

type Props = { sale: Sale; disabled: boolean };

/** The last step. As long as nothing was received for goods that aren't sold on credit, that comes before it. */
function Confirmation({ sale, preview, disabled }: Props & { preview: SalePreview }) {
  const { t, language } = useLanguage();
  const { preview_hash, payment_method, net_amount, receivable_amount, currency_code } = preview;
  const money = (amount: string) => buyerAmount(amount, currency_code, language);
  const isOwed = isMoney(receivable_amount);
  const isUnpaid = isOwed && payment_method !== 'CREDIT';
  // With 30 outstanding in cash and nothing received, filling in the amount is the active step.
  // Once 10 is typed, confirming becomes active, though the rest is still shown as outstanding. On
  // credit the filling isn't offered at all.
  const paysFirst = isUnpaid && !isMoney(sale.payment.received);
  return (
    <>
      {isOwed && <BusinessTotal title={t('sale.outstanding')} amount={money(receivable_amount)} />}
      {isUnpaid && (
        <BusinessPrimaryAction active={paysFirst} intent={preview_hash}>
          <Button
            secondary
            title={`${salePresentationText(language, 'fill')}: ${money(net_amount)}`}
            disabled={disabled}
            onPress={() => sale.payAll(net_amount)}
          />
        </BusinessPrimaryAction>
      )}
      <BusinessPrimaryAction active={!paysFirst} intent={preview_hash}>
        <Button title={t('sale.confirm')} disabled={disabled} onPress={() => void sale.confirm()} />
      </BusinessPrimaryAction>
      <BusinessAdvanced>
        <Button secondary title={t('sale.add')} disabled={disabled} onPress={sale.goOn} />
      </BusinessAdvanced>
    </>
  );
}

/** What is being sold, as it stands among the goods on view. Once checked, it shows what all of it comes to. */
export function Basket({ sale, onView = [], disabled }: Props & { onView: readonly SaleProduct[] | undefined }) {
  const { language } = useLanguage();
  const { lines, preview } = sale;
  const inBasket = lines.map(({ product, line: { quantity } }) => {
    // The goods on view may be newer than those kept in the basket, so they supply the name and
    // price; goods out of view fall back to the kept ones.
    const now = onView.find(({ id }) => id === product.id) ?? product;
    // What a line comes to is known once it is checked. Clearing the amount keeps the row from
    // showing one before that.
    return { ...now, quantity, net_amount: undefined };
  });
  const goods = preview?.lines ?? inBasket;
  return (
    <>
      {preview && <SaleStatus />}
      {goods.map((each, index) => {
        const money = (amount: string) => buyerAmount(amount, each.currency_code, language);
        // The discount is found by position, also for checked lines, so these have to be in the
        // order of the basket. A line without a discount counts as '0', which adds no term.
        const { discount_amount: discount = '0' } = lines[index]?.line ?? {};
        const terms = [quantityText(each.quantity, each.unit, language), salePrice(each, language), isMoney(discount) && `−${money(discount)}`];
        // Removal goes by index too. That fits because it is offered only before the check, when
        // the goods shown are the basket's own lines one for one.
        return (
          <SaleGoods
            key={index}
            title={nameIn(each, language)}
            detail={terms.filter(Boolean).join(' · ')}
            amount={each.net_amount && money(each.net_amount)}
            onRemove={preview || disabled ? undefined : () => sale.remove(index)}
          />
        );
      })}
      {preview && (
        <BusinessTotal
          title={salePresentationText(language, 'cost')}
          amount={buyerAmount(preview.net_amount, preview.currency_code, language)}
        />
      )}
    </>
  );
}

/** How it is paid, and the way on. */
export function Payment({ sale, disabled }: Props) {
  const { t, language } = useLanguage();
  const { lines, preview, payment, pay } = sale;
  // The currency beside the amount is that of the first line, and an empty basket shows none. The
  // label of the field changes from what is to be received to what was received once there is a
  // preview.
  return (
    <>
      <BusinessSelectField
        title={t('sale.method')}
        value={payment.method}
        options={methods.map(({ value, word }) => ({ value, label: t(`sale.${word}`) }))}
        enabled={!disabled}
        onChange={method => pay({ method })}
      />
      <Field
        number
        title={t('sale.received')}
        compactLabel={salePresentationText(language, preview ? 'received' : 'toReceive')}
        unit={lines[0]?.product.currency_code}
        value={payment.received}
        onChange={received => pay({ received })}
      />
      {preview ? (
        <Confirmation sale={sale} preview={preview} disabled={disabled} />
      ) : (
        <BusinessPrimaryAction>
          <Button title={t('sale.review')} disabled={disabled} onPress={sale.review} />
        </BusinessPrimaryAction>
      )}
    </>
  );
}

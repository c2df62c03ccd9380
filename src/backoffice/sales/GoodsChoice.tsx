import { nameIn } from '../../runtime/answers';
import { OptionRow, Options } from '../../ui/business/OptionRow';
import { PageTurner } from '../../ui/business/PageTurner';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { RecordChoice, RecordSearch } from '../../ui/page/RecordChoice';
import { businessDay } from '../../ui/words/dates';
import { useLanguage } from '../../ui/words/language';
import { quantityText } from '../../ui/words/units';
import { SaleGoods, salePrice } from './SaleGoods';
import { salePresentationText } from './texts';
import type { Goods } from './useGoods';

type Props = { goods: Goods; mayDiscount: boolean; disabled: boolean };

/** How much of the chosen goods is sold, and from where they are taken. */
function Chosen({ goods, mayDiscount, disabled }: Props) {
  const { t, language } = useLanguage();
  const { product, sources, source, basis, typed, type } = goods;
  if (!product) return null;
  return (
    <>
      <SaleGoods title={nameIn(product, language)} detail={salePrice(product, language)} />
      <Field
        number
        title={t('sale.quantity')}
        compactLabel={salePresentationText(language, 'quantity')}
        unit={product.unit}
        value={typed.quantity}
        onChange={quantity => type({ quantity })}
      />
      {basis === 'TRACKED' && (
        <RecordChoice
          title={t('sale.source')}
          pages={{ ...sources, chosen: source ? [source] : [] }}
          show={each => ({
            title: `${each.address} · ${quantityText(each.available_quantity, each.unit, language)}`,
            detail: each.expiry_date && businessDay(each.expiry_date, language),
          })}
          disabled={disabled}
        />
      )}
      {basis === 'NOT_TRACKED' && <Notice text={t('sale.notTracked')} />}
      {mayDiscount && (
        <BusinessAdvanced>
          <Field number title={t('sale.discount')} unit={product.currency_code} value={typed.discount} onChange={discount => type({ discount })} />
        </BusinessAdvanced>
      )}
      <BusinessPrimaryAction>
        <Button title={t('sale.add')} disabled={disabled || !goods.mayAdd} onPress={goods.add} />
      </BusinessPrimaryAction>
      <Button secondary title={t('tolvar.cancel')} disabled={disabled} onPress={() => goods.take()} />
    </>
  );
}

/** Chooses the next goods: those that were scanned, or any on sale at the point. */
export function GoodsChoice(props: Props) {
  const { t, language } = useLanguage();
  const { goods, disabled } = props;
  const { scans, scan, products, product } = goods;
  if (product) return <Chosen {...props} />;
  return (
    <>
      {scans.length > 0 && (
        <>
          <Notice text={t('sale.packReview')} />
          <Options title={t('sale.packReview')}>
            {scans.map(row => (
              <OptionRow
                key={row.key}
                title={row.name || row.raw_code}
                detail={quantityText(row.quantity, row.unit ?? '', language)}
                chosen={row === scan}
                disabled={disabled}
                onPress={() => goods.chooseScan(row === scan ? undefined : row)}
              />
            ))}
          </Options>
        </>
      )}
      <RecordSearch title={t('tolvar.search')} pages={products} disabled={disabled} />
      {products.value?.length === 0 && <Notice text={t('tolvar.empty')} />}
      <Options title={t('sale.products')}>
        {products.value?.map(each => (
          <OptionRow
            key={each.id}
            title={nameIn(each, language)}
            detail={salePrice(each, language)}
            chosen={false}
            disabled={disabled || each.blocked === true}
            onPress={() => goods.take(each)}
          />
        ))}
      </Options>
      <PageTurner page={products} disabled={disabled} />
    </>
  );
}

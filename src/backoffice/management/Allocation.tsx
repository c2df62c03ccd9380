/*
 * Lets the user spread an expense over several goods. The goods, quantity and share being entered
 * live in the draft, and adding them appends a target to the draft's list. Nothing is kept here:
 * each change goes out through onChange as a part of the draft. A target is removed by its
 * position, so two entries for the same goods stay separate.
 */
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import type { Work } from '../../ui/page/Workplace';
import { useLanguage } from '../../ui/words/language';
import { quantityText } from '../../ui/words/units';
import { type Draft, mostTargets } from './entry';
import { GoodsPicker } from './GoodsPicker';

type Props = { work: Work; draft: Draft; onChange: (fields: Partial<Draft>) => void; disabled: boolean };

/** On which goods an expense falls, and on each how much of it. */
export function Allocation({ work, draft: { typed, targets, picked, quantity = '', share = '' }, onChange, disabled }: Props) {
  const { t, language } = useLanguage();
  const { sku, lot } = picked ?? {};
  // Shares are asked for and shown only on this basis.
  const isManual = typed['allocation_basis'] === 'MANUAL_SHARES';
  const add = () => {
    // The button is also off without goods; this check lets the code below rely on them.
    if (!sku) return;
    // Name, batch reference and unit are copied in, so the card can show the target after other
    // goods are picked. A null lot_id means no batch was chosen, and the card then shows the
    // unitTarget wording. A blank share becomes null, while the quantity is trimmed and stays
    // text.
    const target = {
      sku_id: sku.id,
      lot_id: lot?.id ?? null,
      name: sku.name ?? '—',
      lot_reference: lot?.reference ?? null,
      quantity: quantity.trim(),
      unit: sku.unit,
      manual_share_percent: share.trim() || null,
    };
    // Makes a new list instead of changing the one in the draft.
    onChange({ targets: [...targets, target] });
  };
  return (
    <>
      <Notice text={t('mg.allocationBoundary')} />
      {targets.map((target, index) => (
        <Card key={index} userText title={target.name}>
          <Value userText title={t('mg.LOT')} value={target.lot_reference ?? t('mg.unitTarget')} />
          <Value title={t('mg.quantity')} value={quantityText(target.quantity, target.unit, language)} />
          {isManual && <Value title={t('mg.manual_share_percent')} value={target.manual_share_percent} />}
          <Button
            secondary
            title={t('mg.removeTarget')}
            disabled={disabled}
            onPress={() => onChange({ targets: targets.toSpliced(index, 1) })}
          />
        </Card>
      ))}
      <GoodsPicker work={work} picked={picked} onPick={next => onChange({ picked: next })} disabled={disabled} />
      <Field number title={t('mg.quantity')} value={quantity} unit={sku?.unit} onChange={text => onChange({ quantity: text })} />
      {isManual && <Field number title={t('mg.manual_share_percent')} value={share} onChange={text => onChange({ share: text })} />}
      <Button
        secondary
        title={t('mg.addTarget')}
        disabled={disabled || !sku || !quantity.trim() || targets.length >= mostTargets}
        onPress={add}
      />
    </>
  );
}

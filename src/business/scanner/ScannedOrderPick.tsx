/*
 * Leads through setting scanned goods aside for an order: choose a product, choose the order line,
 * then give the staging place, quantity, package label and reason. The choices, reads and the
 * command live in usePick, and this code works out from them which step to draw. While an earlier
 * attempt still waits for its result, the steps give way to a button that settles it, so that the
 * same goods are not picked a second time on a guess.
 */
import { identity } from '../../base/ids';
import { OptionRow, Options } from '../../ui/business/OptionRow';
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessEmptyState, BusinessForm, BusinessProgress } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Hidden } from '../../ui/controls/Hidden';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { BusinessAdvanced, BusinessFrame, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import type { Scanned, ScreenProps } from '../../ui/page/place';
import { RecordChoice } from '../../ui/page/RecordChoice';
import { SyncNotice } from '../../ui/page/SyncNotice';
import { useWorkplace } from '../../ui/page/Workplace';
import { zunaBusinessMessage } from '../../ui/words/businessMessage';
import { businessFormCopy } from '../../ui/words/formCopy';
import { shoppingUnit } from '../../ui/words/units';
import { isGoods } from './modes';
import { useLostScans } from './useLostScans';
import { usePick } from './usePick';

/** Puts the goods of accepted orders aside, proved by their codes. */
export function ScannedOrderPick({ place, go }: ScreenProps) {
  const back = () => go({ ...place, screen: 'scan' });
  const { scanned } = place;
  // Without scanned rows nothing is drawn, so Pick can rely on having both a binding and rows.
  return scanned ? <Pick {...scanned} back={back} /> : null;
}

type Props = Scanned & { back: () => void };

function Pick({ binding, rows, back }: Props) {
  // The workplace supplies the context behind the denial notice: it waits for a context, so nobody
  // is told that they lack a permission before that is known.
  const work = useWorkplace();
  useLostScans(work);
  const { t, language, context } = work;
  const pick = usePick(work, binding);
  // The step follows from three values: nothing chosen is 0, a row is 1, a line is 2, and a
  // receipt goes back to 0. With a receipt the products are listed again and none is marked, ready
  // for the next pick. An empty list of lines or staging places is reported once it has been read;
  // while the value is undefined, no such notice appears.
  const { allowed, command, disabled, waits, row, lines, line, plan, staging, typed, type, receipt } = pick;
  // The confirm button needs a staging place, a quantity, and a label and reason that are more
  // than spaces.
  const { quantity, label, reason } = typed;
  // The frame gets the read that the current step rests on: the plan once a line is chosen, the
  // lines once a row is, and none before that. Back follows the same steps: with a line and no
  // receipt it drops the line by choosing nothing, otherwise it returns to the scanner. Products
  // are offered from rows that are goods and have a sku_id; the others are left out of the choice.
  return (
    <BusinessFrame
      {...work.frame(command, ...(line && !receipt ? [plan] : row ? [lines] : []))}
      lost={
        waits && (
          <>
            <BusinessEmptyState icon="clock" title={zunaBusinessMessage(language, 'pickPending')} detail={zunaBusinessMessage(language, 'pickPendingHelp')} />
            <BusinessPrimaryAction intent="read-original">
              <Button title={t('tolvar.reconcile')} disabled={command.busy} onPress={() => void command.settle()} />
            </BusinessPrimaryAction>
          </>
        )
      }
      title={businessFormCopy(language, waits ? 'result' : 'pick')}
      pageKey={identity(pick.key, receipt)}
      back={line && !receipt ? () => lines.choose() : back}
    >
      <SyncNotice state={work.sync} />
      {context && !allowed && <Notice tone="problem" text={t('tolvar.denied')} />}
      {receipt && (
        <Card title={t('scan.pickReceipt')}>
          <Notice text={t('scan.pickBoundary')} />
        </Card>
      )}
      {allowed && (
        <Hidden when={command.pending}>
          <BusinessProgress
            labels={['product', 'plan', 'pick'].map(step => businessFormCopy(language, step))}
            selected={receipt ? 0 : line ? 2 : row ? 1 : 0}
          />
          {(!line || receipt) && (
            <Options title={businessFormCopy(language, 'product')}>
              {rows.filter(each => isGoods(each) && each.sku_id).map(each => (
                <OptionRow
                  key={each.key}
                  icon="package"
                  title={each.name ?? each.raw_code}
                  chosen={!receipt && each.key === row?.key}
                  disabled={disabled}
                  onPress={() => pick.chooseRow(each)}
                />
              ))}
            </Options>
          )}
          {row && !line && lines.value?.length === 0 && <Notice text={t('scan.noPickLines')} />}
          {row && !line && Boolean(lines.value?.length) && (
            <RecordChoice title={businessFormCopy(language, 'chooseOrder')} pages={lines} show={each => ({ title: `${t('scan.choosePickLine')} · ${each.name ?? ''}` })} disabled={disabled} />
          )}
          {line && row && plan.value && (
            <BusinessForm title={t('scan.pickPlan')}>
              <Value userText title={t('scan.order')} value={line.name} />
              <Value userText title={t('scan.unit')} value={shoppingUnit(row.unit, language)} />
              {!plan.value.length && <Notice text={t('scan.noStaging')} />}
              <Options title={t('scan.staging')}>
                {plan.value.map(place => (
                  <OptionRow
                    key={place.id}
                    title={`${t('scan.staging')} · ${place.address}`}
                    chosen={place.id === staging?.id}
                    disabled={disabled}
                    onPress={() => plan.choose(place)}
                  />
                ))}
              </Options>
              <PageTurner page={plan} disabled={disabled} />
              <Field needed number title={t('scan.quantity')} value={quantity} unit={row.unit} onChange={next => type({ quantity: next })} />
              <Field needed title={t('scan.packageLabel')} value={label} onChange={next => type({ label: next })} />
              <Field needed title={t('tolvar.reason')} value={reason} onChange={next => type({ reason: next })} />
              <BusinessPrimaryAction intent={pick.key} active={!command.pending}>
                <Button title={t('scan.pickConfirm')} disabled={disabled || !staging || !quantity || !label.trim() || !reason.trim()} onPress={pick.confirm} />
              </BusinessPrimaryAction>
            </BusinessForm>
          )}
        </Hidden>
      )}
      <BusinessAdvanced>
        <Notice text={t('scan.pickBoundary')} />
        <Button secondary title={t('scan.backToScans')} disabled={command.busy} onPress={back} />
      </BusinessAdvanced>
    </BusinessFrame>
  );
}

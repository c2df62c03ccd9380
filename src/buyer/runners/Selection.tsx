/*
 * Shows what a single runner would cover for a group of goods and sends them the offer. The
 * preview drives it all: its lines and terms are rendered, and consent is asked over those same
 * terms. Ticking the consent box opens the button, and pressing it turns order, group and preview
 * into a request through selectionBinding.
 */
import type { Order, VenueGroup } from '../../runtime/records/orders';
import type { RunnerSelection } from '../../runtime/records/runners';
import { publicProductName } from '../../ui/business/goods';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import type { TextKey } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { quantityText } from '../../ui/words/units';
import { type BuyerDesk, useConsent } from '../desk';
import { orderTotals } from '../facts';
import { ConsentBox } from '../kit';
import { isFor, selectionBinding } from './bindings';
import { Part } from './Part';
import { SelectionTerms } from './Terms';

type Props = { desk: BuyerDesk; order: Order; group: VenueGroup; preview: RunnerSelection; isUnread: boolean };

/** What one runner would collect, and the offer to them to do exactly that. */
export function Selection({ desk, order, group, preview, isUnread }: Props) {
  const { present, command } = desk;
  const { language, t } = present;
  // The server's clock reading is left out, so two previews that differ only in server_now give
  // equal terms for the consent.
  const { server_now: _now, ...terms } = preview;
  const consent = useConsent(terms);
  // This locks both the box and the button. A preview read at order revision 6 is closed once the
  // order stands at 7.
  const isClosed = desk.disabled || isUnread || !isFor(preview, order, group);
  // The binding is built before selectKarvo is called, so a failed check there throws and no offer
  // goes out.
  const offer = () =>
    void command.run(api => api.selectKarvo(order.id, group.id, selectionBinding(order, group, preview, consent.given)));
  return (
    <Part title={t('tolvar.karvo.coverage')}>
      {preview.coverage?.map(({ line_id, quantity, unit, coverage, maximum_goods_exposure, blockers, ...product }) => (
        <Part key={line_id} title={`${publicProductName(product, language)} · ${quantityText(quantity, unit, language)}`}>
          <Notice text={t(`tolvar.karvo.coverage.${coverage}` as TextKey)} />
          <Value title={t('tolvar.maximumExposure')} value={buyerAmount(maximum_goods_exposure, orderTotals(order).currency_code, language)} />
          <Blockers values={blockers ?? []} t={t} />
        </Part>
      ))}
      <Value title={t('tolvar.karvo.estimateSeconds')} value={preview.estimated_operation_seconds} />
      <SelectionTerms order={order} preview={preview} />
      <Blockers values={preview.blockers ?? []} t={t} />
      <ConsentBox text={t('tolvar.karvo.consent')} given={consent.given} disabled={isClosed} onChange={consent.give} />
      <Button title={t('tolvar.karvo.select')} disabled={isClosed || !consent.given || !preview.can_select} onPress={offer} />
    </Part>
  );
}

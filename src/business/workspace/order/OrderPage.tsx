/*
 * Puts the whole page of one order together. useOrder gives one object, at, that most of the
 * sections share, so they agree on the order, on what is typed and on whether buttons are
 * disabled. The page itself chooses the title, decides where a failure is told, and holds the
 * package that is being photographed. Sections decide for themselves whether they have something
 * to show, so most of them are rendered without a condition once there is an order.
 */
import { identity } from '../../../base/ids';
import { errorCode } from '../../../runtime/errorCode';
import { isDenied } from '../../../runtime/failure';
import type { PickupPackage, SellerPortion } from '../../../runtime/records/portions';
import { subjectPoint } from '../../../runtime/rights';
import { BusinessPortionProducts } from '../../../ui/business/PortionProducts';
import { Blockers } from '../../../ui/controls/Blockers';
import { Button } from '../../../ui/controls/Button';
import { Notice } from '../../../ui/controls/Notice';
import { Status } from '../../../ui/controls/Status';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { CameraCapture } from '../../../ui/media/CameraCapture';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { Unsaved } from '../../../ui/page/unsaved';
import { useRecorded } from '../../../ui/page/useCommand';
import { Appearing } from '../../../ui/page/Viewport';
import { SellerFreshnessRecovery, withoutPickupFreshness } from '../../../handover';
import { TabPage, type TabProps } from '../../desk';
import { businessOrderReference, BusinessPreparationProgress, portionStage } from '../../portions';
import { type PageTitle, useTitles } from '../titles';
import { Command } from './Command';
import { isInPreparation } from './commands';
import { GroupWork } from './GroupWork';
import { Handover, parcelPhoto } from './Handover';
import { fulfillmentIssue, untold } from './issues';
import { NewOrder } from './NewOrder';
import { OrderRecords } from './OrderRecords';
import { Payments } from './Payments';
import { Preparing } from './Preparing';
import { Recovery } from './Recovery';
import { fulfillmentText } from './texts';
import { useOrder } from './useOrder';

/**
 * Looked up by the result of portionStage, so its keys have to match the stages that function
 * returns.
 */
const titles = {
  new: ['tolvar.fulfillment', 'newOrder'],
  working: ['tolvar.fulfillment', 'prepare'],
  done: ['tolvar.history', 'history'],
} as const;
/**
 * READY is tested before the stage, so a ready order gets the handoff title whatever its stage is.
 * With no order yet, the title is that of 'working'.
 */
const titleOf = (order?: SellerPortion): PageTitle =>
  order?.status === 'READY' ? ['tolvar.sellerHandoff', 'handoff'] : titles[order ? portionStage(order.status) : 'working'];

/** One order, from new to ready and on to whoever comes for it. */
export function OrderPage({ desk }: TabProps) {
  const { work, command } = desk;
  const { t, language } = work;
  const at = useOrder(desk);
  const titled = useTitles();
  const { order, preparation } = at;
  // Any recorded command on a path under this order's fulfillment/ ends the draft, not only
  // saving. The slashes around the id matter: for order p1, a path with /portions/p12/fulfillment/
  // does not match.
  useRecorded((_order, { path }) => void (path.includes(`/portions/${order?.id}/fulfillment/`) && preparation.done()));
  // Handover sets the package through onPhoto, and the CameraCapture at the end of the page turns
  // it into a request. Closing the camera sets it back to undefined, which leaves no request.
  const [photographed, photograph] = useKeyed<PickupPackage | undefined>(at.key, undefined);

  // Nobody is to wait for an order that is gone, or not theirs any more.
  const isGone = !order && isDenied(at.reads[0]?.failure);

  // The narrower desk that the handover and recovery sections take. Its disabled comes from at, so
  // they are locked together with the rest of the page.
  const handoff = { work, command, disabled: at.disabled };
  // Needed only for its label in the summary. While the points are not loaded it is undefined, and
  // filter(Boolean) drops it, so no stray separator is left.
  const point = work.points.value?.find(each => subjectPoint(each) === order?.trading_point_id);
  const code = command.failure === undefined ? null : errorCode(command.failure);
  // An order that is over goes before everything else: the text is then 'changed', whatever
  // failure or blockers there are. Otherwise it is drawn from the failure code and the ready
  // blockers together.
  const issue = at.isOver ? fulfillmentText(language, 'changed') : fulfillmentIssue(language, code, order?.ready_blockers ?? []);
  // That goods are still to be prepared is no problem yet.
  const notice = <Notice tone={issue === fulfillmentText(language, 'incomplete') ? undefined : 'problem'} text={issue ?? ''} />;
  // Asked again without the blockers, because issue may come from them alone. Only when the
  // failure itself has a text here is it taken out of the command given to TabPage; any other
  // failure must still be told there.
  const isTold = fulfillmentIssue(language, code) !== null;
  return (
    <TabPage
      desk={desk}
      reads={at.reads}
      // What went wrong with the goods stands beside them.
      command={isTold ? { ...command, failure: undefined } : command}
      title={titled(titleOf(order))}
      summary={[order && businessOrderReference(order), point?.label].filter(Boolean).join(' · ')}
      actionIdentity={identity(at.key, at.revisions)}
    >
      <Unsaved dirty={at.edited} stuck={command.pending} register={desk.registerLeaveGuard} discard={preparation.discard} />
      {isGone && (
        <BusinessPrimaryAction>
          <Button title={t('ops.orders')} onPress={() => desk.show('portions')} />
        </BusinessPrimaryAction>
      )}
      {order && (
        <>
          <Command at={at} name="reoffer" />
          {order.venue_group_id && <GroupWork desk={desk} order={order} disabled={at.disabled} run={at.run} />}
          {isInPreparation(order) && <BusinessPreparationProgress language={language} />}
          <BusinessAdvanced active={order.status === 'READY'}>
            <BusinessPortionProducts portion={order} language={language} t={t} />
          </BusinessAdvanced>
          {issue && (preparation.answered && !command.pending ? <Appearing>{notice}</Appearing> : notice)}
          <BusinessAdvanced>
            <Status value={order.status} t={t} />
            {order.status === 'READY' && <Notice text={t('tolvar.readyImmutable')} />}
          </BusinessAdvanced>
          <SellerFreshnessRecovery desk={handoff} order={order} />
          <Blockers
            values={untold(order.status === 'READY' ? withoutPickupFreshness(order.ready_blockers) : order.ready_blockers)}
            t={t}
            language={language}
          />
          {Boolean(order.delivery_review) && <Notice tone="problem" text={t('tolvar.failedHandoff')} />}
          <NewOrder at={at} />
          <Preparing at={at} />
          <Payments at={at} />
          <Handover at={at} order={order} desk={handoff} onPhoto={photograph} />
          <OrderRecords at={at} />
          <Recovery desk={handoff} order={order} />
        </>
      )}
      <CameraCapture request={photographed && parcelPhoto(at, photographed)} onClose={() => photograph(undefined)} />
    </TabPage>
  );
}

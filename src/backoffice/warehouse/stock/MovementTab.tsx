/*
 * Builds one stock movement from the desk's goods and places plus a few fields of its own, and
 * sends it when the person confirms what happened. The chosen kind drives the form: its entry in
 * movementKinds says which places, states and extra fields are asked for. The entries are gathered
 * into a single movement object that serves the advice, the completeness check and the request
 * alike. When an answer arrives it is recorded on the desk, the setup begins anew and the entries
 * are ended. While a setup task is open, its form takes the place of this one.
 */
import { identity } from '../../../base/ids';
import { randomUuid } from '../../../platform/crypto';
import { BusinessDetails } from '../../../ui/business/BusinessDetails';
import { ChoiceField } from '../../../ui/business/FormFields';
import { BusinessSelectField } from '../../../ui/business/presentation';
import { Button } from '../../../ui/controls/Button';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { useRepeated } from '../../../ui/page/useUnfinished';
import { useLanguage } from '../../../ui/words/language';
import { GoodsChoice, ManualReview, PlaceChoice, Reason, ToStorage } from './choices';
import { isWhole, itemOf, type Movement, type MovementKind, movementKinds, originOf, type State, statesFor, takesGoods } from './movement';
import { Advice } from './PlacementAdvice';
import { SetupChoice, SetupForm } from './ReceivingSetup';
import { ReturnSources } from './ReturnSources';
import type { Desk } from './useDesk';
import { useSetup } from './useSetup';

/**
 * Object.keys is typed as plain strings, hence the cast. The key order of movementKinds is also
 * the order of the options in the select, after kinds the person has no right to are filtered out.
 */
const kindNames = Object.keys(movementKinds) as readonly MovementKind[];
type How = Pick<Movement, 'kind' | 'sourceState' | 'destinationState'>;
/**
 * Kind and states are made together, so the states come from statesFor for that very kind. On a
 * change of kind the current source state is passed in as the preferred one; at the start it is
 * AVAILABLE.
 */
const begun = (kind: MovementKind, state: State = 'AVAILABLE'): How => ({ kind, ...statesFor(kind, state) });
/**
 * Only MOVE and RECEIVE are taken over from the desk's mode. Anything else, even another real kind
 * such as RETURN, or no mode at all, starts the form at PUTAWAY.
 */
const firstKind = (mode?: string): MovementKind => (mode === 'MOVE' || mode === 'RECEIVE' ? mode : 'PUTAWAY');

/** Records what has really happened to some goods: received, put away, moved, lost, used or come back. */
export function MovementTab({ desk }: { desk: Desk }) {
  const { t } = useLanguage();
  const { work, write, goods, disabled, mayWrite, receipt } = desk;
  const { key, business, can } = work;
  const { sku, lot, unit, quantity } = goods;
  // One value holds the kind and both states, so they can't be updated apart. The select ignores
  // picking the kind already set, because begun would otherwise replace states the person had
  // chosen by hand.
  const [{ kind, ...states }, become, endKind] = useRepeated<How>(work, key, identity('movement', desk.mode), begun(firstKind(desk.mode)));
  // Ties the return operation and the inspection reason to this kind, article and lot. The source
  // reference further down is tied to the page key alone, so it doesn't depend on which goods are
  // chosen.
  const about = identity(key, kind, sku?.id, lot?.id);
  const [returnOperation, nameReturn, endReturn] = useRepeated(work, about, identity('return', kind, sku?.id, lot?.id), '');
  const [inspectionReason, find, endInspection] = useRepeated(work, about, identity('inspection', sku?.id, lot?.id), '');
  const [sourceReference, nameSource, endSource] = useRepeated(work, key, 'source of stock', '');
  const { from, to, manualReview } = desk;
  // The check that enables the button, the item that is sent and the button's intent are all
  // computed from this object. A new field that affects the request belongs here, or they would
  // disagree about what is being confirmed.
  const movement: Movement = { kind, sku, lot, unit, quantity, from, to, ...states, returnOperation, inspectionReason, sourceReference, manualReview };
  // Governs which places and states are offered. The shortcut to storage also waits for the
  // places: before they load the test yields undefined, not false, so nothing shows, while a
  // loaded empty list yields false and does show it.
  const needs = movementKinds[kind];
  const setup = useSetup(desk);

  // The four entries this tab keeps itself; the goods bring their own. They are passed to write
  // and also called after the answer, so another useRepeated entry in this tab must be added here
  // to be ended with the rest.
  const ends = [endKind, endReturn, endInspection, endSource];
  const commit = () =>
    void write(
      (api, decided) => {
        // The id is drawn when the request is built, not while rendering, so each building of a
        // request gets its own. It stands after the spread and therefore wins over any
        // operation_id in decided.
        const whole = { ...decided, operation_id: randomUuid() };
        const items = [itemOf(movement)];
        // An inspection has its own call, which takes the return operation and the reason, both
        // trimmed, and no origin. Every other kind goes through the general call with its kind and
        // origin.
        return kind === 'RETURN_INSPECT'
          ? api.inspectInventoryReturn(business, {
              ...whole,
              return_operation_id: returnOperation.trim(),
              inspection_reason: inspectionReason.trim(),
              items,
            })
          : api.inventoryMovement(business, kind, { ...whole, origin: originOf(movement), items });
      },
      answer => {
        desk.record(answer);
        setup.begin();
        goods.end();
        for (const end of ends) end();
      },
      [...goods.ends, ...ends],
    );
  // True when the desk's last receipt is a return of exactly the goods and lot now chosen, which
  // lets the inspection offer that receipt's operation id. Goods without a lot match only if the
  // receipt's lot is undefined too, since null would fail the strict comparison.
  const isLastReturn = receipt?.operation === 'RETURN' && receipt.sku === sku?.id && receipt.lot === lot?.id;
  const usual = statesFor(kind, 'AVAILABLE');
  // Renders nothing for an empty list of options, which is what the calls below pass when the kind
  // has no such place. The section is active only while the state equals the usual one: if that is
  // AVAILABLE and another is picked, active turns false. Changing one state keeps the kind and the
  // other state.
  const stateChoice = (title: 'wh.sourceState' | 'wh.destinationState', name: keyof typeof states, options: readonly State[]) =>
    options.length > 0 && (
      <BusinessAdvanced active={states[name] === usual[name]}>
        <ChoiceField
          title={t(title)}
          options={options}
          value={states[name]}
          say={each => t(`wh.${each as State}`)}
          disabled={disabled}
          onChange={each => become({ kind, ...states, [name]: each as State })}
        />
      </BusinessAdvanced>
    );
  // This return must stay below the hooks, since React needs them called in the same order on each
  // render. The tab itself stays mounted meanwhile.
  if (setup.task) return <SetupForm desk={desk} setup={setup} task={setup.task} />;
  return (
    <>
      <BusinessSelectField
        title={t('wh.movement')}
        value={kind}
        placeholder={t('wh.movement')}
        options={kindNames.filter(name => can(movementKinds[name].right)).map(name => ({ value: name, label: t(`wh.${name}`) }))}
        onChange={next => next !== kind && become(begun(next, states.sourceState))}
        identity={key}
        enabled={!disabled}
      />
      <GoodsChoice desk={desk} />
      <BusinessAdvanced active={goods.skus.value?.length !== 0}>
        <SetupChoice desk={desk} setup={setup} />
      </BusinessAdvanced>
      {setup.isSaved && <Notice tone="success" text={t('wh.setupReceipt')} />}
      {desk.facility && needs.from && (
        <PlaceChoice title={t('wh.source')} pages={desk.places} chosen={from} onChoose={desk.setFrom} disabled={disabled} />
      )}
      {desk.facility && needs.to && (
        <PlaceChoice filled title={t('wh.destination')} pages={desk.places} chosen={to} onChoose={desk.setTo} disabled={disabled} />
      )}
      {desk.facility && needs.to && desk.places.value?.some(takesGoods) === false && <ToStorage desk={desk} title="storage.locations" />}
      <Field needed number title={t('wh.quantity')} value={quantity} unit={unit} onChange={goods.setQuantity} />
      {kind === 'RETURN' && (
        <>
          <Notice text={t('wh.returnBoundary')} />
          <ReturnSources desk={desk} movement={movement} onChoose={nameReturn} />
          <Field needed title={t('wh.returnOperation')} value={returnOperation} onChange={nameReturn} />
        </>
      )}
      {kind === 'RETURN_INSPECT' && (
        <>
          <Notice text={t('wh.inspectionBoundary')} />
          <Field needed title={t('wh.inspectionReturnOperation')} value={returnOperation} onChange={nameReturn} />
          {isLastReturn && receipt.operation_id && (
            <Button secondary title={t('wh.useReturnReceipt')} disabled={disabled} onPress={() => nameReturn(receipt.operation_id ?? '')} />
          )}
          <Field needed multiline title={t('wh.inspectionReason')} value={inspectionReason} onChange={find} />
        </>
      )}
      <Reason desk={desk} />
      <ManualReview desk={desk} />
      <BusinessAdvanced>
        <BusinessDetails title={t('wh.sourceReference')} identity={key}>
          <Field title={t('wh.sourceReference')} value={sourceReference} onChange={nameSource} />
        </BusinessDetails>
      </BusinessAdvanced>
      {stateChoice('wh.sourceState', 'sourceState', needs.from ? needs.sources : [])}
      {stateChoice('wh.destinationState', 'destinationState', needs.to ? needs.destinations : [])}
      <BusinessAdvanced>
        <Notice text={t('wh.actualConfirmation')} />
      </BusinessAdvanced>
      <Advice desk={desk} movement={movement} />
      <BusinessPrimaryAction intent={identity(itemOf(movement))}>
        <Button title={t('wh.confirmActual')} disabled={!mayWrite || !quantity.trim() || !isWhole(movement, can)} onPress={commit} />
      </BusinessPrimaryAction>
    </>
  );
}

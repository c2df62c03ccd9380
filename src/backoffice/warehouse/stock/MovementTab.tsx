import { identity } from '../../../base/ids';
import { randomUuid } from '../../../platform/crypto';
import { findReference, pageFor } from '../../../runtime/references';
import { BusinessDetails } from '../../../ui/business/BusinessDetails';
import { ChoiceField } from '../../../ui/business/FormFields';
import { BusinessSelectField } from '../../../ui/business/presentation';
import { Blockers } from '../../../ui/controls/Blockers';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { RecordChoice } from '../../../ui/page/RecordChoice';
import { useChecked } from '../../../ui/page/useChecked';
import { useCursorPages } from '../../../ui/page/usePages';
import { businessDate } from '../../../ui/words/dates';
import { useLanguage } from '../../../ui/words/language';
import { GoodsChoice, ManualReview, PlaceChoice, Reason, useAmount } from './choices';
import { isWhole, itemOf, type Movement, type MovementKind, movementKinds, originOf, type State, statesFor } from './movement';
import { SetupChoice, SetupForm, useSetup } from './ReceivingSetup';
import type { Desk } from './useDesk';

const kindNames = Object.keys(movementKinds) as readonly MovementKind[];
const firstKind = (mode?: string): MovementKind => (mode === 'MOVE' || mode === 'RECEIVE' ? mode : 'PUTAWAY');

type Part = { desk: Desk; movement: Movement };

/** What left the stock once, and may come back now. */
function ReturnSources({ desk, movement, onChoose }: Part & { onChoose: (id: string) => void }) {
  const { t, language } = useLanguage();
  const amount = useAmount();
  const { work, facility, disabled } = desk;
  const { sku, lot, returnOperation } = movement;
  const sources = useCursorPages(
    identity(desk.house, sku?.id, lot?.id),
    work,
    sku &&
      (async (api, { after: cursor }) => {
        const asked = { sku_id: sku.id, lot_id: lot?.id, facility_id: facility?.id };
        return pageFor(work, await api.inventoryReturnSources(work.business, { ...asked, limit: 30, cursor }), asked);
      }),
  );
  const chosen = sources.value?.filter(({ id }) => id === returnOperation) ?? [];
  if (!sku) return null;
  return sources.value?.length === 0 ? (
    <Notice text={t('wh.noReturnSources')} />
  ) : (
    <RecordChoice
      title={t('wh.returnSources')}
      pages={{ ...sources, chosen, choose: source => source && onChoose(source.id) }}
      show={({ created_at, remaining_quantity, unit }) => ({
        title: businessDate(created_at, language),
        detail: `${t('wh.returnRemaining')}: ${amount(remaining_quantity, unit)}`,
      })}
      disabled={disabled}
    />
  );
}

/** Where the goods have room, as far as anybody has said. */
function Advice({ desk, movement }: Part) {
  const { t, language } = useLanguage();
  const { work, command, facility, house, reason, setTo } = desk;
  const { business, context } = work;
  const { kind, sku, unit, quantity, from } = movement;
  const asked = facility &&
    sku && { facility_id: facility.id, sku_id: sku.id, unit, quantity, source_location_id: (kind !== 'RETURN' && from?.id) || null };
  const advice = useChecked(house, command, asked, (api, what) =>
    api.placementAdvice(business, { expected_version: context?.version ?? null, reason, ...what }),
  );
  const choose = (id: string) =>
    void command.run(
      api => findReference(api, work, 'locations', { facility_id: facility?.id }, place => place.id === id),
      place => {
        setTo(place);
        advice.forget();
      },
    );
  if (!asked || !work.can('inventory_move')) return null;
  return (
    <>
      <Button secondary title={t('wh.advice')} disabled={command.busy} onPress={() => void advice.ask()} />
      {advice.current?.answer.items.map(({ location_id, address, decision }) => {
        const { hard_upper_bound_quantity: most, status, blockers, unknown } = decision;
        return (
          <Card key={location_id} userText title={address}>
            <Value title={t('wh.capacity')} value={most ?? status ?? t('wh.unknownCapacity')} />
            <Blockers values={[...(blockers ?? []), ...(unknown ?? [])]} t={t} language={language} />
            <Button secondary title={t('wh.chooseDestination')} disabled={command.busy} onPress={() => choose(location_id)} />
          </Card>
        );
      })}
    </>
  );
}

/** Records what has really happened to some goods: received, put away, moved, lost, used or come back. */
export function MovementTab({ desk }: { desk: Desk }) {
  const { t } = useLanguage();
  const { work, write, goods, disabled, mayWrite, receipt } = desk;
  const { key, business, can } = work;
  const { sku, lot, unit, quantity } = goods;
  const [kind, setKind] = useKeyed<MovementKind>(key, firstKind(desk.mode));
  const [states, setStates] = useKeyed<{ sourceState: State; destinationState: State }>(key, statesFor(kind, 'AVAILABLE'));
  const about = identity(key, kind, sku?.id, lot?.id);
  const [returnOperation, nameReturn] = useKeyed(about, '');
  const [inspectionReason, find] = useKeyed(about, '');
  const [sourceReference, nameSource] = useKeyed(key, '');
  const { from, to, manualReview } = desk;
  const movement: Movement = { kind, sku, lot, unit, quantity, from, to, ...states, returnOperation, inspectionReason, sourceReference, manualReview };
  const needs = movementKinds[kind];
  const setup = useSetup(desk);

  const choose = (next: MovementKind) => {
    if (next !== kind) setStates(statesFor(next, states.sourceState));
    setKind(next);
  };
  const commit = () =>
    void write(
      (api, decided) => {
        const whole = { ...decided, operation_id: randomUuid() };
        const items = [itemOf(movement)];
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
        // How many come next may be typed already.
        goods.setQuantity(latest => (latest === undefined || latest === quantity ? '' : latest));
      },
    );
  const isLastReturn = receipt?.operation === 'RETURN' && receipt.sku === sku?.id && receipt.lot === lot?.id;
  const usual = statesFor(kind, 'AVAILABLE');
  const stateChoice = (title: 'wh.sourceState' | 'wh.destinationState', name: keyof typeof states, options: readonly State[]) =>
    options.length > 0 && (
      <BusinessAdvanced active={states[name] === usual[name]}>
        <ChoiceField
          title={t(title)}
          options={options}
          value={states[name]}
          say={each => t(`wh.${each as State}`)}
          disabled={disabled}
          onChange={each => setStates(latest => ({ ...latest, [name]: each as State }))}
        />
      </BusinessAdvanced>
    );
  if (setup.task) return <SetupForm desk={desk} setup={setup} task={setup.task} />;
  return (
    <>
      <BusinessSelectField
        title={t('wh.movement')}
        value={kind}
        placeholder={t('wh.movement')}
        options={kindNames.filter(name => can(movementKinds[name].right)).map(name => ({ value: name, label: t(`wh.${name}`) }))}
        onChange={choose}
        identity={key}
        enabled={!disabled}
      />
      <GoodsChoice desk={desk} />
      <BusinessAdvanced>
        <SetupChoice desk={desk} setup={setup} />
      </BusinessAdvanced>
      {setup.isSaved && <Notice text={t('wh.setupReceipt')} />}
      {desk.facility && needs.from && (
        <PlaceChoice title={t('wh.source')} pages={desk.places} chosen={from} onChoose={desk.setFrom} disabled={disabled} />
      )}
      {desk.facility && needs.to && (
        <PlaceChoice filled title={t('wh.destination')} pages={desk.places} chosen={to} onChoose={desk.setTo} disabled={disabled} />
      )}
      <Field number title={t('wh.quantity')} value={quantity} onChange={goods.setQuantity} />
      {kind === 'RETURN' && (
        <>
          <Notice text={t('wh.returnBoundary')} />
          <ReturnSources desk={desk} movement={movement} onChoose={nameReturn} />
          <Field title={t('wh.returnOperation')} value={returnOperation} onChange={nameReturn} />
        </>
      )}
      {kind === 'RETURN_INSPECT' && (
        <>
          <Notice text={t('wh.inspectionBoundary')} />
          <Field title={t('wh.inspectionReturnOperation')} value={returnOperation} onChange={nameReturn} />
          {isLastReturn && receipt.operation_id && (
            <Button secondary title={t('wh.useReturnReceipt')} disabled={disabled} onPress={() => nameReturn(receipt.operation_id ?? '')} />
          )}
          <Field multiline title={t('wh.inspectionReason')} value={inspectionReason} onChange={find} />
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

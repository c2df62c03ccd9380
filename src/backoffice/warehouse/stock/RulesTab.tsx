/*
 * Lists the replenishment rules, edits or creates one, and asks advice or proposes a task from a
 * saved one. The opened rule decides most of the tab: with it the draft starts from its facts and
 * goods and places are fixed; without it they come from the desk and the amounts from a template.
 * After a save the rule is put together locally and stays open while the list catches up. A
 * proposal that yields a task leads on to the tasks tab.
 */
import { identity } from '../../../base/ids';
import type { ReplenishmentAdvice, ReplenishmentRule } from '../../../runtime/records/warehouse';
import { pageFor } from '../../../runtime/references';
import type { Of } from '../../../base/schema';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { Toggle } from '../../../ui/controls/Toggle';
import { Value } from '../../../ui/controls/Value';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { Overtaken } from '../../../ui/page/unsaved';
import { useDraft } from '../../../ui/page/useDraft';
import { ReadingOf, RecordChoice } from '../../../ui/page/RecordChoice';
import { useCursorPages } from '../../../ui/page/usePages';
import { Appearing } from '../../../ui/page/Viewport';
import { useLanguage } from '../../../ui/words/language';
import { shoppingUnit } from '../../../ui/words/units';
import { GoodsChoice, PlaceChoice, Reason, useAmount } from './choices';
import { stockState } from './texts';
import type { Desk } from './useDesk';

/**
 * This order is also that of the fields and of the list, where a rule may read 5 / 10 / 20.
 */
const amounts = ['minimum', 'target', 'maximum'] as const;
/**
 * Amounts stay text, just as typed, so that an empty field can be told from 0.
 */
type Facts = Readonly<Record<(typeof amounts)[number], string>> & { readonly active: boolean; readonly auto_create: boolean };
const factsOf = ({ data: { minimum, target, maximum, active, auto_create } }: ReplenishmentRule): Facts => ({ minimum, target, maximum, active, auto_create });
/**
 * The optional revision gives a new rule and an opened one the same draft shape; here it is
 * absent, and reads as 0 below.
 */
const newFacts: Facts & { readonly revision?: number } = { minimum: '', target: '', maximum: '', active: true, auto_create: false };

/** How much of some goods a shelf should hold, and from where it is filled. */
export function RulesTab({ desk }: { desk: Desk }) {
  const { t, language } = useLanguage();
  const amount = useAmount();
  const { work, command, write, goods, from, to, places, disabled, mayWrite } = desk;
  const { key, business, can } = work;
  const { sku, unit } = goods;
  const rules = useCursorPages(identity(key, 'rules'), work, async (api, page) =>
    pageFor(work, await api.replenishmentRules(business, { ...page, limit: 30 })),
  );
  const [chosen, open] = useKeyed<ReplenishmentRule | undefined>(key, undefined);
  // After saving revision 4, a list that still has 3 is passed over for the local copy; once it
  // has 4 or more, the listed rule takes over. Finding a listed rule means that there is a chosen
  // one, which is why the assertion below holds.
  const listed = rules.value?.find(({ id }) => id === chosen?.id);
  // Until the list is read again, a rule stands as it was saved.
  const opened = listed && listed.current_revision >= chosen!.current_revision ? listed : chosen;
  const [like, begin] = useKeyed(key, newFacts);
  // Named by the rule's id, so each rule has a draft of its own. The revision travels with the
  // facts and tells which state of the rule they were written on.
  const draft = useDraft(work, identity('rule', opened?.id), opened ? { ...factsOf(opened), revision: opened.current_revision } : like);
  // Taken apart so that the revision goes out as expected_revision and not among the facts.
  const { revision = 0, ...facts } = draft.values;
  const [advice, advise] = useKeyed<Of<typeof ReplenishmentAdvice> | undefined>(identity(key, opened?.id), undefined);
  // An amount of 0 passes and one of blanks does not. An opened rule already has its goods and
  // places; a new one needs all three from the desk.
  const isWhole = amounts.every(name => facts[name].trim()) && (opened || (sku && from && to));

  const save = () =>
    void write(
      (api, decided) =>
        draft.sending(() => {
          if (!opened) {
            const ends = { source_location_id: from?.id ?? null, destination_location_id: to?.id ?? null };
            return api.createReplenishmentRule(business, { ...decided, sku_id: sku?.id ?? null, ...ends, unit, ...facts });
          }
          const { id, sku_id, source_location_id, destination_location_id, data } = opened;
          // Goods, places and unit are taken from the rule itself. The desk may hold quite
          // different ones at this moment, and they must not slip into an existing rule.
          const own = { sku_id, source_location_id, destination_location_id, unit: data.unit };
          // The revision of the draft, not of the opened rule: if a newer rule arrives in the list
          // while somebody types, the request still names the one the text was based on.
          return api.updateReplenishmentRule(business, id, { ...decided, ...own, ...facts, expected_revision: revision });
        }),
      answer => {
        desk.record(answer);
        // Counted here and not read from the answer: a new rule goes from 0 to 1, an opened one
        // from 3 to 4. The comparison with the list above depends on this number.
        const current_revision = revision + 1;
        if (opened) open({ ...opened, current_revision, data: { ...opened.data, ...facts } });
        else if (answer?.rule_id && sku && from && to) {
          // The addresses are kept as well as the ids, because the list shows a rule by its
          // addresses.
          const ends = { source_location_id: from.id, source_address: from.address, destination_location_id: to.id, destination_address: to.address };
          open({ id: answer.rule_id, current_revision, sku_id: sku.id, sku_name: sku.name, ...ends, data: { ...facts, unit } });
        }
      },
    );
  /** The next rule begins with the amounts of this one. */
  const beginAnother = () => {
    // These facts carry no revision, so the copy counts as a new rule and is saved by creating it.
    begin(facts);
    open(undefined);
  };
  // Works on the rule as saved: its id and revision are sent, and amounts still being typed are
  // not.
  const propose = ({ id, current_revision }: ReplenishmentRule) =>
    void write(
      (api, decided) => api.proposeReplenishment(business, id, { ...decided, expected_revision: current_revision }),
      answer => {
        desk.record(answer);
        // Without a task in the answer the user stays on this tab.
        if (!answer?.task_id) return;
        desk.openTask(answer.task_id);
        desk.go('tasks');
      },
    );
  // Goods and places can be chosen only while no rule is open, and the places only once the desk
  // has a facility. Saving needs both storage_manage and inventory_move, while a proposal needs
  // the latter alone.
  return (
    <>
      {!rules.value && <ReadingOf read={rules} />}
      {(rules.value?.length ?? 0) > 0 && (
        <RecordChoice
          title={t('wh.rules')}
          pages={{ ...rules, chosen: opened ? [opened] : [], choose: (rule?: ReplenishmentRule) => open(rule) }}
          show={({ sku_name, source_address, destination_address, data }) => ({
            title: sku_name ?? '—',
            detail: `${source_address} → ${destination_address} · ${amounts.map(name => data[name]).join(' / ')} ${shoppingUnit(data.unit, language)}`,
          })}
          disabled={disabled}
        />
      )}
      {opened && <Button secondary title={t('wh.newRule')} disabled={disabled} onPress={beginAnother} />}
      {!opened && (
        <>
          <GoodsChoice desk={desk} />
          {desk.facility && (
            <>
              <PlaceChoice title={t('wh.source')} pages={places} chosen={from} onChoose={desk.setFrom} disabled={disabled} />
              <PlaceChoice title={t('wh.destination')} pages={places} chosen={to} onChoose={desk.setTo} disabled={disabled} />
            </>
          )}
        </>
      )}
      <Overtaken
        draft={draft}
        disabled={disabled}
        titles={Object.fromEntries([...amounts.map(name => [name, t(`wh.${name}`)]), ['active', t('wh.ruleActive')], ['auto_create', t('wh.autoPlan')]])}
      />
      {amounts.map(name => (
        <Field needed key={name} number title={t(`wh.${name}`)} value={facts[name]} unit={opened?.data.unit ?? unit} onChange={text => draft.change({ [name]: text })} />
      ))}
      <BusinessAdvanced>
        <Toggle title={t('wh.ruleActive')} value={facts.active} onChange={active => draft.change({ active })} disabled={disabled} />
        <Notice text={t('wh.planBoundary')} />
      </BusinessAdvanced>
      <Toggle title={t('wh.autoPlan')} value={facts.auto_create} onChange={auto_create => draft.change({ auto_create })} disabled={disabled} />
      <Reason desk={desk} />
      <BusinessPrimaryAction intent={identity(opened?.id, facts)}>
        <Button title={t('wh.saveRule')} disabled={!mayWrite || !can('storage_manage') || !can('inventory_move') || !isWhole || draft.overtaken} onPress={save} />
      </BusinessPrimaryAction>
      {opened && (
        <>
          <Button
            secondary
            title={t('wh.ruleAdvice')}
            disabled={command.busy}
            onPress={() => void command.run(api => api.replenishmentAdvice(business, opened.id), advise)}
          />
          <Button secondary title={t('wh.propose')} disabled={!mayWrite || !can('inventory_move')} onPress={() => propose(opened)} />
        </>
      )}
      {advice && (
        <Appearing>
          <Card title={t('wh.ruleAdvice')}>
            <Value title={t('wh.state')} value={stockState(advice.status, language, t)} />
            <Value title={t('wh.quantity')} value={advice.quantity == null ? t('wh.unknownCapacity') : amount(advice.quantity, advice.unit)} />
          </Card>
        </Appearing>
      )}
    </>
  );
}

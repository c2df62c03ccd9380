/*
 * Shows a runner the tasks they have taken on, and leads them through finding goods that no
 * registered seller supplies. A task lists the goods still awaited from stalls, then a Sought card
 * for each line from elsewhere, and can be consolidated once nothing is outstanding. On a Sought
 * card the runner proposes a quantity and price, the buyer decides, and the runner records the
 * purchase or reports the goods as sold out. These steps share one command, so one in progress
 * holds up the others.
 */
import { identity } from '../../src/base/ids';
import { textIn, type Texts } from '../../src/base/texts';
import { nameIn, rows } from '../../src/runtime/answers';
import type { RunnerLine, RunnerTask } from '../../src/runtime/records/runners';
import { publicProductName } from '../../src/ui/business/goods';
import { Button } from '../../src/ui/controls/Button';
import { Card } from '../../src/ui/controls/Card';
import { Field } from '../../src/ui/controls/Field';
import { Notice } from '../../src/ui/controls/Notice';
import { Status } from '../../src/ui/controls/Status';
import { Toggle } from '../../src/ui/controls/Toggle';
import { Value } from '../../src/ui/controls/Value';
import type { Present } from '../../src/ui/page/Presence';
import { ReadingOf } from '../../src/ui/page/RecordChoice';
import type { Command } from '../../src/ui/page/useCommand';
import { useDraft } from '../../src/ui/page/useDraft';
import { useRead } from '../../src/ui/page/useRead';
import { buyerAmount } from '../../src/ui/words/money';
import { quantityText } from '../../src/ui/words/units';
import { workText } from '../../src/ui/words/workText';

type Props = { present: Present; command: Command };
type TaskProps = Props & { task: RunnerTask; /** The task has changed since it was read. */ isOld: boolean };

/**
 * The texts carry no language mark and are told apart by position: English, Russian, Tajik,
 * Spanish, Uzbek. The next list keeps the same order, and a new language has to take the same
 * place in both.
 */
const buyerDecides: Texts = [
  'Waiting for the buyer to decide',
  'Ждём решения покупателя',
  'Интизори қарори харидор',
  'Esperando la decisión del comprador',
  'Xaridor qarori kutilmoqda',
];

const whereToGo: Texts = [
  'The stalls to go to appear below as soon as their goods are ready.',
  'Места, куда идти за товаром, появятся ниже, как только его соберут.',
  'Ҳамин ки мол тайёр шавад, ҷойҳое, ки бояд рафт, дар поён пайдо мешаванд.',
  'Los puestos a los que hay que ir aparecen abajo en cuanto tengan listos los productos.',
  'Mahsulot tayyor bo‘lishi bilan boriladigan joylar pastda ko‘rinadi.',
];

/**
 * Goods from a registered seller are collected at a stall through a meeting, so they get no Sought
 * card; lines with another source do.
 */
const isAtStall = ({ source_type }: RunnerLine) => source_type === 'REGISTERED_SELLER';

/** The runner has it, or nobody does. */
const isSettled = ({ is_bought, purchase_blockers }: RunnerLine) => Boolean(is_bought || purchase_blockers?.length);

/**
 * The form of a line before the runner has entered anything. It starts with the requirements
 * unchecked, so the runner has to confirm them on purpose.
 */
const nothing = { actual_quantity: '', unit_price: '', requirements_checked: false, isMissing: false };

/** Goods that nobody had ready: what the runner found, and whether the buyer wants it. */
function Sought({ present, command, task, isOld, line }: TaskProps & { line: RunnerLine }) {
  const { t, language } = present;
  // The draft is kept by task and line, so what was typed for one line does not show up in
  // another.
  const { values, change, sending } = useDraft(present, identity('found', task.id, line.id), nothing);
  // isMissing only decides which controls the card shows. It is split off here so that the
  // proposal carries just the quantity, price and requirements.
  const { isMissing, ...find } = values;
  // A line without a candidate leaves these undefined, which means that nothing has been proposed
  // yet.
  const { state, unit_price, currency_code } = line.candidate?.data ?? {};
  const disabled = command.busy || command.pending || !present.active;
  // Goes with the proposal, the purchase and the refusal alike, and ties each to one line and one
  // assignment of the task. A missing generation is sent as an explicit null.
  const about = { line_id: line.id, assignment_generation: task.assignment_generation ?? null };
  const propose = () => void command.run(api => sending(() => api.karvoPropose(task.id, { ...about, ...find })));
  // Takes the action and gives back a press handler, so end('refuse') in the markup sends nothing
  // until the button is pressed.
  const end = (action: 'purchase-source' | 'refuse') => () => void command.run(api => sending(() => api.karvoSourcing(task.id, action, about)));
  // An empty list of blockers does not count; one entry is enough. The card then shows SOLD_OUT in
  // place of the candidate's own state.
  const isGone = Boolean(line.purchase_blockers?.length);
  // Takes away the form, the sold-out toggle and the buttons, either because the line is settled
  // or because the task was read before the latest change and must be read again first.
  const isOver = isOld || isSettled(line);
  const isApproved = state === 'APPROVED_TO_PURCHASE';
  const isAsked = !isGone && state === 'AWAITING_BUYER_DECISION';
  // Hides the form while a proposal is waiting or approved. With AWAITING_BUYER_DECISION the card
  // shows the waiting notice; with APPROVED_TO_PURCHASE it offers to record the purchase. In
  // another state, or with none, the form is there, so the runner can propose. The sold-out toggle
  // stays in each of these cases until the line is over.
  const isFound = isApproved || isAsked;
  return (
    <Card title={`${publicProductName(line, language)} · ${quantityText(line.quantity, line.unit, language)}`}>
      {line.requirements && <Notice text={line.requirements} />}
      {line.budget && <Value title={t('tolvar.karvo.budget')} value={buyerAmount(line.budget, task.compensation_terms?.currency, language)} />}
      {isAsked && <Notice text={textIn(buyerDecides, language)} />}
      {(isGone || state) && !isAsked && <Status value={isGone ? 'SOLD_OUT' : state} t={t} />}
      {unit_price && <Value title={t('tolvar.price')} value={buyerAmount(unit_price, currency_code, language)} />}
      {line.is_bought && <Notice text={t('tolvar.karvoUI.purchaseRecorded')} />}
      {!isOver && !isFound && !isMissing && (
        <>
          <Field number title={t('tolvar.karvoUI.actualQuantity')} value={find.actual_quantity} onChange={actual_quantity => change({ actual_quantity })} />
          <Field number title={t('tolvar.price')} value={find.unit_price} onChange={price => change({ unit_price: price })} />
          <Toggle title={t('tolvar.karvoUI.requirementsChecked')} value={find.requirements_checked} onChange={requirements_checked => change({ requirements_checked })} />
          <Button title={t('tolvar.karvoUI.propose')} disabled={disabled || !find.actual_quantity || !find.unit_price} onPress={propose} />
        </>
      )}
      {!isOver && isApproved && !isMissing && <Button title={t('tolvar.karvoUI.recordPurchase')} disabled={disabled} onPress={end('purchase-source')} />}
      {!isOver && <Toggle title={t('tolvar.state.SOLD_OUT')} value={isMissing} onChange={sold => change({ isMissing: sold })} />}
      {!isOver && isMissing && <Button title={workText(language, 'next')} disabled={disabled} onPress={end('refuse')} />}
    </Card>
  );
}

function Task({ task, ...at }: TaskProps) {
  const { present, command } = at;
  const { t, language } = present;
  const isCollecting = task.state === 'ACCEPTED';
  // Lines matter only while the task is ACCEPTED. In another state the list is empty, so the
  // awaited goods and the Sought cards disappear and only the title and status remain.
  const lines = (isCollecting && task.lines) || [];
  const awaited = lines.filter(line => line.is_awaited);
  // Nothing may be awaited, and each line from elsewhere must be bought or blocked. Two stall
  // lines no longer awaited and one bought line give true; the same with one sought line neither
  // bought nor blocked gives false, and the consolidate button stays disabled.
  const isWhole = !awaited.length && lines.every(line => isAtStall(line) || isSettled(line));
  // Closes the collecting for the whole task, so it names no line, only the assignment generation.
  const finish = () =>
    void command.run(api => api.karvoSourcing(task.id, 'consolidate', { assignment_generation: task.assignment_generation ?? null }));
  return (
    <Card userText title={`${nameIn(task.venue ?? {}, language)} · #${task.order_id?.slice(-8).toUpperCase()}`}>
      <Status value={task.state} t={t} />
      {awaited.map(line => (
        <Value key={line.id} userText title={publicProductName(line, language)} value={quantityText(line.quantity, line.unit, language)} />
      ))}
      {awaited.length > 0 && <Notice text={textIn(whereToGo, language)} />}
      {lines.filter(line => !isAtStall(line)).map(line => (
        <Sought key={line.id} {...at} task={task} line={line} />
      ))}
      {isCollecting && (
        <Button
          secondary
          title={t('tolvar.karvoUI.consolidate')}
          disabled={command.busy || command.pending || !present.active || !isWhole}
          onPress={finish}
        />
      )}
    </Card>
  );
}

/** What a runner has taken on, and looks for. */
export function Tasks({ present, command }: Props) {
  const { key, language } = present;
  // One reading serves the whole list. When the command outdates it, the tasks are marked old
  // together and their Sought cards lose their inputs until the list has been read again.
  const tasks = useRead(identity(key, 'tasks'), present, async api => rows(await api.karvoTasks()));
  return (
    <>
      {tasks.value?.length === 0 && <Notice text={workText(language, 'noWork')} />}
      <ReadingOf read={tasks} />
      {tasks.value?.map(task => <Task key={task.id} task={task} isOld={command.outdates(tasks)} present={present} command={command} />)}
    </>
  );
}

/*
 * Lays out the preparation of an order: its lines, a summary, and the commands to save and to mark
 * ready. Lines are open for typing only when isMine. If the record was overtaken while something
 * was typed, a comparison comes first. The flag edited swaps the weight of the two commands, so
 * one of them always stands aside.
 */
import type { PreparationDraft, SellerPortion } from '../../../runtime/records/portions';
import { productName } from '../../../ui/business/goods';
import { Button } from '../../../ui/controls/Button';
import { Overtaken } from '../../../ui/page/unsaved';
import { useLanguage } from '../../../ui/words/language';
import { BusinessPreparationSummary } from '../../portions';
import { Command } from './Command';
import { PreparationLine, preparationFields, preparationText } from './PreparationLine';
import { orderText } from './texts';
import type { OrderAtHand } from './useOrder';

type Props = { at: OrderAtHand };

/** Two people prepare one order: what the other has saved stands beside what was typed. */
function OvertakenFacts({ at: { preparation, disabled }, order }: Props & { order: SellerPortion }) {
  const { t, language } = useLanguage();
  // Turns facts nested by line and field into one flat record whose keys can be read by a person,
  // such as 'Dill · ' followed by the field's title. Two lines with five fields give ten entries.
  // A line without facts still gets its keys, with undefined as values.
  const flat = ({ facts }: { readonly facts: PreparationDraft }) =>
    Object.fromEntries(
      (order.lines ?? []).flatMap(({ id, snapshot }) =>
        preparationFields.map(({ name, title }) => [
          `${productName(snapshot.snapshot, language, t)} · ${t(title)}`,
          preparationText(facts[id]?.[name]),
        ]),
      ),
    );
  const { draft } = preparation;
  // All three pass through the same function and so have the same keys, which lets them be
  // compared entry by entry. As the keys are already readable, titles maps each one to itself.
  const [seen, values, record] = [flat(draft.seen), flat(draft.values), flat(draft.record)];
  return (
    <Overtaken
      draft={{ ...draft, seen, values, record }}
      disabled={disabled}
      titles={Object.fromEntries(Object.keys(record).map(name => [name, name]))}
    />
  );
}

/** What was prepared of each kind of goods. The next thing to do is to save what is typed, or else to tell that all is ready. */
export function Preparing({ at }: Props) {
  const { t, language } = useLanguage();
  const { order, preparation, edited, isMine } = at;
  if (!order) return null;
  const { shown, discard, draft } = preparation;
  return (
    <>
      {edited && draft.overtaken && <OvertakenFacts at={at} order={order} />}
      {order.lines?.map(line => (
        <PreparationLine key={line.id} line={line} order={order} open={isMine} preparation={preparation} />
      ))}
      {isMine && (
        <>
          <BusinessPreparationSummary portion={order} draft={shown} language={language} />
          <Command at={at} name="save" aside={!edited} />
        </>
      )}
      {edited && <Button secondary title={t('tolvar.store.discard')} onPress={discard} />}
      <Command at={at} name="ready" aside={edited} title={orderText(language, 'ready')} />
    </>
  );
}

/*
 * Takes a saved list through two steps: a preview of current prices, then, with consent, a draft
 * of a basket. The loaded list and the typed texts make up `next`, the body that the preview
 * sends. The preview's lines are kept in `priced` to fill the rows, while its totals bring up the
 * maximum cost and the consent box. `repeat` then sends the previewed body again along with the
 * preview's hash. Success clears what was typed, closes the window and leads to the basket;
 * failure drops the preview.
 */
import { useState } from 'react';
import { identity } from '../../base/ids';
import { spoken } from '../../base/texts';
import { basketLines } from '../../runtime/answers';
import { aboutAsked } from '../../runtime/asked';
import type { BasketLine } from '../../runtime/records/baskets';
import type { PricedLine, ProcurementIntent } from '../../runtime/records/procurement';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { useChecked } from '../../ui/page/useChecked';
import { useRecorded } from '../../ui/page/useCommand';
import { useRead } from '../../ui/page/useRead';
import { useUnfinished } from '../../ui/page/useUnfinished';
import { buyerAmount, unitPrice } from '../../ui/words/money';
import { shoppingUnit } from '../../ui/words/units';
import { type BuyerDesk, useConsent } from '../desk';
import { goodsName, quantityValue } from '../facts';
import { ConsentBox, GoodsLine, MoneyRow, QuantityField } from '../kit';
import { findText } from '../product';
import { foodText } from '../words';
import { ListsPage } from './ListsPage';
import { listsCopy } from './texts';

/**
 * Quantities and finds are kept by line_id, and a missing key means that the line wasn't touched.
 * For quantities the list's own amount then stands in. An emptied field is not a missing key: ''
 * passes `??` and is sent as ''.
 */
type Typed = { readonly budget: string; readonly quantities: Readonly<Record<string, string>>; readonly finds: Readonly<Record<string, string>> };
const nothing: Typed = { budget: '', quantities: {}, finds: {} };

/** Goods of a list as lines of a basket: as they were priced last, or else as they were ordered. */
const lineOf = ({ line_id: id, requested_quantity, preferred_name: name, unit, source_type, snapshot }: ProcurementIntent, priced?: PricedLine): BasketLine => ({
  id,
  snapshot: priced?.snapshot ?? snapshot ?? { name, unit, source_type },
  quantity: { requested_quantity, ...priced?.quantity },
});

/** For which of the intents a price is: the one that it names, or else the one at its place. */
function placeOf(intents: readonly ProcurementIntent[], { line_id, id }: PricedLine, place: number): number {
  const named = intents.findIndex(intent => intent.line_id === (line_id || id));
  // Tests for below 0, as 0 is a real place. With line_ids a and b, a price named b gives 1
  // wherever it stands in the answer. A price with an unknown name falls back to its own place,
  // which is right only while the answer keeps the order of the intents.
  return named < 0 ? place : named;
}

/** What was bought once, to be bought again: at the prices of the day, up to a budget, and only as it was shown. */
export function ChosenList({ desk, id, onClose }: { desk: BuyerDesk; id: string; onClose: () => void }) {
  const { present, command, disabled } = desk;
  const { t, language, key, actor } = present;
  const say = spoken(foodText, language);
  const read = useRead(identity(key, 'list', id), present, async api => {
    const [list, latest] = await Promise.all([api.procurementList(id), api.basket()]);
    // A buyer without a basket is no failure: the empty answer is kept, and context_generation is
    // sent as null. A failed read of either one fails both, since they are awaited together.
    return { list: aboutAsked(list, { id, actor_user_id: actor }), basket: latest && aboutAsked(latest, { buyer_id: actor }) };
  });
  const { list, basket } = read.value ?? {};
  const [typed, type] = useUnfinished(present, identity('list', id), nothing);
  const { budget, quantities, finds } = typed;
  const intents = list?.data.intents ?? [];
  // Stays undefined until the list is there, which keeps the preview button off. It names a
  // quantity for each intent, typed or not: with a at '2', b at '1' and '3' typed for b, it holds
  // a: '2' and b: '3'.
  const next = list && {
    expected_revision: list.revision,
    context_generation: basket?.context_generation ?? null,
    maximum_goods_exposure: budget,
    quantities: Object.fromEntries(intents.map(({ line_id, requested_quantity }) => [line_id, quantities[line_id] ?? requested_quantity])),
    find_maximum_unit_prices: finds,
  };
  // What decides on steps is known from the last time, also while the prices aren't.
  const [priced, price] = useState<readonly PricedLine[]>([]);
  const check = useChecked(identity(key, id, basket?.current_revision), command, next, async (api, body) =>
    aboutAsked(await api.previewProcurement(id, body), { actor_user_id: actor, list_id: id, list_revision: body.expected_revision }),
  );
  const { current } = check;
  // The hash ties consent to the terms of one preview rather than to the list as a whole.
  const consent = useConsent(id, current?.answer.preview_hash);
  // A draft is held back only by an editable basket with goods in it; with no basket, or an empty
  // one, it can go ahead.
  const isFilling = basket?.status === 'EDITABLE' && basketLines(basket).length > 0;

  const goOn = () => {
    type(undefined);
    onClose();
    desk.follow('basket');
  };
  // The path includes this list's id, so the recorded draft of another list doesn't close this
  // window.
  useRecorded((_basket, { path }) => path === `/procurement-lists/${id}/draft` && goOn());
  const repeat = async () => {
    if (!current) return;
    const { sent, answer } = current;
    // Built from what was sent for the preview and not from `next`, which follows the fields: the
    // hash belongs to the previewed quantities and budget, also if something was typed since.
    const body = { ...sent, preview_hash: answer.preview_hash, reason: 'BUYER_EXPLICIT_CURRENT_PROCUREMENT_NEW_DRAFT' };
    const isDone = await command.run(api => api.repeatProcurement(id, body), goOn);
    // A price has changed since: it is asked for anew.
    if (!isDone) check.forget();
  };
  // Builds on the latest state and not on the `typed` of this render, so that two quantities set
  // before the next render are both kept. Typing and committing both come through here.
  const set = (line: string, text: string) => type(latest => ({ ...latest, quantities: { ...latest.quantities, [line]: text } }));
  // What has to be found costs as much as its buyer says.
  const isLimited = intents.every(({ line_id, source_type }) => source_type !== 'FIND_FOR_ME' || quantityValue(finds[line_id], false));
  const totals = current?.answer.data.totals;
  // Before a preview the budget takes its unit from the first intent's snapshot; if that has none
  // either, the field shows no currency.
  const currency = totals?.currency_code ?? intents[0]?.snapshot?.currency_code;
  return (
    <ListsPage
      title={list?.data.name ?? listsCopy(language, 'repeat')}
      onClose={onClose}
      footer={
        current ? (
          <Button literal presentation="primary" title={say('draft')} disabled={disabled || !consent.given || isFilling} onPress={() => void repeat()} />
        ) : (
          <Button
            literal
            presentation="primary"
            title={say('preview')}
            disabled={disabled || !next || !isLimited || !quantityValue(budget, false)}
            onPress={() => void check.ask(({ data }) => price(data.lines))}
          />
        )
      }
    >
      {read.loading && <Notice text={t('tolvar.loading')} />}
      {read.failure !== undefined && <Notice tone="problem" text={say('error')} />}
      {intents.map((intent, place) => {
        const now = priced.find((each, at) => placeOf(intents, each, at) === place);
        const line = lineOf(intent, now);
        const { snapshot } = line;
        // Within this callback the name hides the state setter `price`. The text can come from an
        // old snapshot, which is why it is shown only with a current preview and a priced line.
        const price = unitPrice(snapshot.unit_price, snapshot, language);
        return (
          <GoodsLine
            key={line.id}
            line={line}
            language={language}
            scope={identity(key, id)}
            enabled={present.active}
            name={goodsName(snapshot, language, t)}
            // Prices of the past are none.
            details={[current && (now ? `${say('freshPrice')} · ${price}` : listsCopy(language, 'missing'))]}
            amount={current && now ? buyerAmount(line.quantity.goods_subtotal, snapshot.currency_code, language) : ''}
          >
            <QuantityField
              item={snapshot}
              unit={snapshot.unit}
              text={quantities[line.id] ?? intent.requested_quantity}
              language={language}
              onType={text => set(line.id, text)}
              onCommit={text => set(line.id, text)}
            />
            {intent.source_type === 'FIND_FOR_ME' && (
              <Field
                number
                needed
                title={findText(language, 'maximum')}
                unit={`${snapshot.currency_code} / ${shoppingUnit(snapshot.unit, language)}`}
                value={finds[line.id]}
                onChange={text => type({ ...typed, finds: { ...finds, [line.id]: text } })}
              />
            )}
          </GoodsLine>
        );
      })}
      <Field number title={say('budget')} unit={currency} value={budget} onChange={text => type({ ...typed, budget: text })} />
      {totals && (
        <>
          <MoneyRow strong title={t('tolvar.maximumExposure')} value={buyerAmount(totals.maximum_goods_exposure, currency, language)} />
          <ConsentBox text={say('consent')} given={consent.given} disabled={disabled} onChange={consent.give} />
          {isFilling && <Blockers values={['TOLVAR_LEGACY_BASKET_PRESERVED']} t={t} />}
        </>
      )}
    </ListsPage>
  );
}

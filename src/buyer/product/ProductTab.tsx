/*
 * Shows the goods that a buyer has chosen and puts them into the basket. Two versions of them are
 * in play: the goods as chosen give steady keys for what is typed, while the same goods read anew
 * give the price and tell whether they can still be had. Once quantity and description pass their
 * checks, the button sends them through addToBasket, and success clears the typed text and moves
 * on to the basket. A success that only turns up later as a recorded command ends in the same
 * steps.
 */
import { textIn, type Texts } from '../../base/texts';
import { identity } from '../../base/ids';
import { fieldsOf } from '../../base/json';
import { as } from '../../base/schema';
import { monotonicNow } from '../../platform/clock';
import { isOffer, isSeen, isWanted, type MarketSource } from '../../runtime/records/catalogue';
import { isConnectionFailure } from '../../runtime/failure';
import { Basket } from '../../runtime/records/baskets';
import { Value } from '../../ui/controls/Value';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useRecorded } from '../../ui/page/useCommand';
import { useRead } from '../../ui/page/useRead';
import { useUnfinished } from '../../ui/page/useUnfinished';
import { buyerAmount } from '../../ui/words/money';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { shoppingLabel } from '../../ui/words/shoppingLabel';
import { ObservationFacts } from '../catalogue';
import { type BuyerDesk, BuyerPage, type BuyerTabProps } from '../desk';
import { estimateCartMoney, type PricedItem, quantityValue, validCartQuantity } from '../facts';
import { cartCopy, catalogueAccessText, placeRefineText } from '../words';
import { addToBasket } from './add';
import { type Description, FindForm, findText } from './FindForm';
import { productTitle, ProductPresentation } from './Presentation';
import { ProductFacts } from './ProductFacts';
import { RelatedProducts } from './Related';

const seenTitle: Texts = ['Market observation', 'Находка на рынке', 'Бозёфти бозор', 'Hallazgo del mercado', 'Bozordagi topilma'];

/** Whoever looks for rice begins with "Rice", and says which. */
const asNamed = (chosen: MarketSource, language: string): Description => ({
  description: (isWanted(chosen) && (chosen.names?.[language] || chosen.name || chosen.product_name)) || '',
  maximum: '',
});

/**
 * Fits /baskets/b/lines and /baskets/b/sourced-lines, but not /baskets/b/lines/7, because the
 * pattern is closed at its end.
 */
const addsLine = /^\/baskets\/[^/]+\/(sourced-)?lines$/;

/** The least that can be ordered, where that isn't one. */
const firstQuantity = (item: PricedItem): string => (validCartQuantity(item, '1') ? '1' : String(item.quantity_rules?.minimum ?? '1'));

/** Where nobody knows how something is sold, it may be weighed. */
const measured = (source: MarketSource): PricedItem => (isOffer(source) || source.family ? source : { family: 'WEIGHT' });

/** Goods as they are now: their seller may change them while somebody looks. */
function useCurrent({ present, market }: BuyerDesk, chosen: MarketSource) {
  // What was refused is read again, too.
  const session = { ...market, revision: market.revision + present.revision };
  // Goods that are still to be found have no record to read, so false takes the place of the
  // request. A sighting needs both its id and its market here.
  const { value, failure } = useRead<MarketSource>(identity(present.key, chosen.id), session, !isWanted(chosen) && (api =>
    isOffer(chosen) ? api.offer(chosen.id) : api.karvoObservation(chosen.id!, chosen.market_id!)));
  // The goods as chosen stand in until an answer comes, so there is something to show at once and
  // loading is given as false. A failure marks the goods as lost, which closes the button.
  return { source: value ?? chosen, isLost: failure !== undefined, reading: { loading: false, failure } };
}

function Product({ desk, chosen }: BuyerTabProps & { chosen: MarketSource }) {
  const { present, basket, command, disabled, view } = desk;
  const { language, t, actor } = present;
  const { source, isLost, reading } = useCurrent(desk, chosen);
  // Keyed by the chosen goods, so reading them anew doesn't reset what was typed. If 1 can't be
  // ordered and the minimum is 5, the field begins with 5.
  const [quantity, want] = useKeyed(identity(chosen.source_type, chosen.id), firstQuantity(measured(chosen)));
  const [typed, type] = useUnfinished({ actor }, identity('find', chosen.market_id, chosen.id), asNamed(chosen, language));
  const scope = identity(present.key, view.city?.id, source.id);
  const offer = isOffer(source) ? source : undefined;
  const seen = isSeen(source) ? source : undefined;
  // Goods to be found may carry no currency of their own, and then the basket's is used for their
  // maximum price.
  const currency = source.currency_code ?? basket.value?.totals.currency_code;

  // A sighting has to be marked usable with true itself, so a missing mark is a no. Goods to be
  // found are neither offer nor sighting and pass.
  const canBeHad = offer ? offer.orderable : !seen || seen.usable_source === true;
  // Only goods to be found need a description, a maximum and a currency. A description of nothing
  // but spaces is trimmed away and counts as none.
  const isDescribed = !isWanted(source) || Boolean(typed.description.trim() && quantityValue(typed.maximum, false) && currency);
  const isWhole = isDescribed && validCartQuantity(measured(source), quantity);
  const estimate = offer && estimateCartMoney(offer, quantity);
  const added = (filled: Basket | undefined) => {
    type(undefined);
    desk.look({ added: filled ? { basket: filled.id, at: monotonicNow() } : null });
    desk.follow('basket');
  };
  // Remembers that the button was pressed for these goods. Without it, any recorded change of the
  // basket's place would put them into the basket unasked.
  const [isBegun, begin] = useKeyed(identity(chosen.source_type, chosen.id), false);
  // Works on the basket at hand unless another is passed. After a recorded change of place the
  // basket from that answer has to be passed, since the one at hand may still be at the old market
  // and would be moved again.
  const add = (to = basket.value) => command.run(api => addToBasket(api, to, source, quantity, { ...typed, currency: currency ?? '' }), added);
  // The answer was lost: the goods are in the basket all the same, and aren't put there twice.
  useRecorded((filled, { method, path, body }) => {
    // Only the basket has come to where they are.
    if (isBegun && path === '/basket/context') void add(as(Basket, filled));
    const { offer_id, product_id } = fieldsOf(body);
    // An offer is recognised by its own id, anything else by its product, so a line added for
    // another offer doesn't end this page.
    const isThis = isOffer(chosen) ? offer_id === chosen.id : product_id === chosen.product_id;
    if (isThis && method === 'POST' && addsLine.test(path)) added(as(Basket, filled));
  });
  const lacks = () => {
    // Has to come first: a broken connection also sets isLost, and the next line would then say
    // that the goods can't be had.
    if (isConnectionFailure(reading.failure)) return shoppingCopy(language, 'stale');
    if (isLost || !canBeHad) return catalogueAccessText(language);
    // An unfinished description closes the button without a reason. The message about the quantity
    // appears only once the description is complete and the quantity alone is wrong.
    return isWhole || !isDescribed ? undefined : cartCopy(language, 'invalid');
  };
  const title = offer ? shoppingLabel(productTitle(offer, language, t), language) : seen ? textIn(seenTitle, language) : findText(language, 'title');
  const label = offer ? placeRefineText(language, 'add') : findText(language, 'add');
  return (
    <BuyerPage
      desk={desk}
      reads={[basket, reading]}
      title={title}
      pageKey={scope}
      action={{
        title: [label, estimate && buyerAmount(estimate, source.currency_code, language)].filter(Boolean).join(' · '),
        disabled: disabled || isLost || !canBeHad || !isWhole,
        why: lacks(),
        onPress() {
          // Set before the request starts, so that an answer recorded later finds the mark.
          begin(true);
          void add();
        },
      }}
    >
      {isWanted(source) ? (
        <FindForm
          language={language}
          typed={typed}
          onType={change => type(latest => ({ ...latest, ...change }))}
          quantity={quantity}
          onQuantity={want}
          unit={source.unit}
          currency={currency}
        />
      ) : (
        <ProductPresentation source={source} quantity={quantity} onQuantity={want} language={language} t={t} scope={scope} enabled={present.active && !isLost}>
          {seen && (
            <>
              <Value title={t('tolvar.map.observer')} value={seen.observer_name ?? undefined} />
              <ObservationFacts value={seen} language={language} t={t} stale={isLost} />
            </>
          )}
          {offer && <ProductFacts source={offer} language={language} />}
          <RelatedProducts desk={desk} source={source} onOffer={selected => desk.look({ selected })} />
        </ProductPresentation>
      )}
    </BuyerPage>
  );
}

/** What somebody looks at closely, and puts into their basket. */
export const ProductTab = ({ desk }: BuyerTabProps) =>
  desk.view.selected ? <Product desk={desk} chosen={desk.view.selected} /> : <BuyerPage places desk={desk} />;

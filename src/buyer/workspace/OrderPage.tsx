import { identity } from '../../base/ids';
import { isPickup } from '../../runtime/records/orders';
import { Foot } from '../../ui/controls/Foot';
import { BuyerPage, type BuyerTabProps, type OrderAtHand } from '../desk';
import { buyerOrderHeaderLocation, orderStage } from '../facts';
import { CheckoutAction, Led, useLead } from '../kit';
import { isPaused, nextStepText } from '../orders';
import { isReceiving } from '../receipt';
import { orderCopy } from '../words';
import { orderCards } from './orderCards';

/** Whose heading and main action the page takes: those of the one thing to do now. */
function ownersOf(at: OrderAtHand): readonly string[] {
  if (isReceiving(at)) return ['receipt'];
  if (!isPickup(at.order)) return ['order'];
  const [task, ...more] = (at.order.karvo_groups ?? []).flatMap(({ id }) => id ?? []);
  return task && !more.length ? [`pickup:${task}`] : [];
}

/** While sellers only prepare the goods, their buyer may as well go on shopping. */
const isWaiting = (at: OrderAtHand): boolean => orderStage(at.order) === 1 && !isPickup(at.order) && !isPaused(at);

/** One order, from the agreement to its receipt: above all, what its buyer has to do for it. */
export function OrderPage({ desk }: BuyerTabProps) {
  const { order: read, present, view, look } = desk;
  const { language } = present;
  const { lead, timesTo } = useLead();
  const { value: whole, alone } = read;
  const at = whole ?? alone;
  const all = at ? orderCards.filter(({ shown }) => shown?.(at) ?? true) : [];
  const cards = all.filter(({ isDetail }) => !isDetail || (view.details && whole));
  const steps = whole && !isPaused(whole) ? all.map(({ name, due, dueIn }) => ({ name, text: due?.(whole, language), tab: dueIn?.(whole) })) : [];
  const next = steps.find(({ text }) => text);
  return (
    <BuyerPage
      desk={desk}
      reads={[read]}
      owners={at ? ownersOf(at) : []}
      places={whole !== undefined && !view.details && isWaiting(whole)}
      title={orderCopy(language, 'yourOrder')}
      location={at && buyerOrderHeaderLocation(at.order, language)}
      pageKey={identity(view.details, at && isReceiving(at))}
    >
      {next && (
        <CheckoutAction
          icon="clipboard-check"
          title={nextStepText(language, 'title')}
          detail={next.text!}
          onPress={() => {
            if (next.tab) return desk.show(next.tab, desk.about);
            look({ details: true });
            lead(next.name);
          }}
        />
      )}
      {/* What is agreed to next comes to where the last step was pressed. */}
      <Foot>
        {at &&
          cards.map(({ name, due, Content }, index) => {
            const card = <Content key={name} desk={desk} at={at} isFirst={index === 0} />;
            // Nothing leads to the others, and some of them have nothing to say.
            if (!due) return card;
            return (
              <Led key={name} times={timesTo(name)}>
                {card}
              </Led>
            );
          })}
      </Foot>
    </BuyerPage>
  );
}

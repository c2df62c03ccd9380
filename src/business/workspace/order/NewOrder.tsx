/*
 * Shows the seller a new order with a button to accept it and a button to turn it down. Turning
 * down opens SellerUnavailableForm over the draft kept here; the text it hands back goes through
 * at.run to rejectOrder as the reason.
 */
import { identity } from '../../../base/ids';
import { BusinessInlineAction } from '../../../ui/business/buttons';
import { Button } from '../../../ui/controls/Button';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { useUnfinished } from '../../../ui/page/useUnfinished';
import { useLanguage } from '../../../ui/words/language';
import { BusinessPortionInstructions } from '../../portions';
import { Command } from './Command';
import { isNew, rejectOrder } from './commands';
import { SellerUnavailableForm, type Unavailable } from './SellerUnavailableForm';
import type { OrderAtHand } from './useOrder';

type Props = { at: OrderAtHand };

const nothing: Unavailable = { chosen: [], note: '' };

/** An order that waits to be accepted or turned down. */
export function NewOrder({ at }: Props) {
  const { t, language } = useLanguage();
  const { order, disabled, run } = at;
  const [rejecting, reject] = useKeyed(identity(at.key, at.revisions), false);
  // Refused, or closed by mistake, it is there again as it was.
  const [said, say] = useUnfinished(at.whose, identity('turned down', order?.id), nothing);
  // The hooks stand above this return because React needs them in the same order on every render.
  // A part of a group order stops here too, since isNew is false once venue_group_id is set.
  if (!order || !isNew(order) || !at.isShown('accept')) return null;
  const confirm = (why: string) => {
    reject(false);
    void run(async api => {
      await rejectOrder(api, order, why);
      // Reached only when rejectOrder has succeeded. If it throws, the chosen goods and the note
      // stay for the next try.
      say(nothing);
    });
  };
  return (
    <>
      <Command at={at} name="accept" />
      <BusinessPortionInstructions language={language} />
      <BusinessInlineAction>
        <Button title={t('tolvar.rejectOrder')} disabled={disabled} onPress={() => reject(true)} />
      </BusinessInlineAction>
      {rejecting && (
        <SellerUnavailableForm
          said={said}
          onSay={say}
          lines={order.lines ?? []}
          disabled={disabled}
          onCancel={() => reject(false)}
          onConfirm={confirm}
        />
      )}
    </>
  );
}

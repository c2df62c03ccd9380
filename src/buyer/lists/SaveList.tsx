/*
 * Turns an order into a named list with wishes on quality, packaging, address and delivery times.
 * What is typed is kept under the order's id until it is saved. The saved list can arrive as the
 * direct answer of the command or as a recorded one, and both ways end in goOn, which clears the
 * form and hands the new id to onSaved.
 */
import { identity } from '../../base/ids';
import { businessDateReady } from '../../base/dates';
import { as } from '../../base/schema';
import { spoken } from '../../base/texts';
import { deviceTimeZone } from '../../platform/clock';
import type { Order } from '../../runtime/records/orders';
import { ProcurementList } from '../../runtime/records/procurement';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { DateField } from '../../ui/controls/DateField';
import { Field } from '../../ui/controls/Field';
import { useRecorded } from '../../ui/page/useCommand';
import { useUnfinished } from '../../ui/page/useUnfinished';
import type { TextKey } from '../../ui/words/language';
import { deliveryAddressLabel, savedAddresses } from '../delivery';
import type { BuyerDesk } from '../desk';
import { orderTimezone } from '../facts';
import { foodText } from '../words';

/**
 * A null address means that none is chosen, and the cast is needed for the field to take an id
 * later. The others start as '' because their fields hold text.
 */
const nothing = { name: '', quality: '', packaging: '', address: null as string | null, from: '', until: '' };

/** Both times or none, the earlier one first. */
const isWindow = (from: string, until: string): boolean =>
  (!from && !until) || (businessDateReady(from) && businessDateReady(until) && Date.parse(from) < Date.parse(until));

type Props = { desk: BuyerDesk; order: Order; onSaved: (id: string) => void };

/** Keeps the goods of an order, to buy them again. */
export function SaveList({ desk, order, onSaved }: Props) {
  const { present, command, disabled, person } = desk;
  const { t, language } = present;
  const say = spoken(foodText, language);
  const [typed, type] = useUnfinished(present, identity('list of', order.id), nothing);
  const { name, quality, packaging, address, from, until } = typed;
  // Called as a plain function and not used as a component: a component defined in here would be a
  // new one at each render, and its field would lose focus while typing.
  const field = (key: 'name' | 'quality' | 'packaging', title: string) => (
    <Field title={title} value={typed[key]} onChange={text => type({ ...typed, [key]: text })} />
  );
  // Uses the order's time zone where it is known, or else the device's. Equal times aren't
  // accepted as a window: from 10:00 until 10:00 keeps the save button off.
  const time = (key: 'from' | 'until', title: string) => (
    <DateField date="instant" timeZone={orderTimezone(order) ?? deviceTimeZone()} title={title} value={typed[key]} onChange={text => type({ ...typed, [key]: text })} />
  );
  const goOn = ({ id, data }: ProcurementList) => {
    // Clears the form only if it still holds the saved name. If 'Weekly' was saved and the field
    // now says 'Office', the newer text stays, while onSaved is called all the same.
    type(latest => (latest.name === data.name ? undefined : latest));
    onSaved(id);
  };
  // Saved without an answer, it isn't saved a second time.
  useRecorded((answer, { path }) => {
    // The path is tested before the answer is read as a list. It doesn't tell which order the list
    // came from.
    const saved = path === '/procurement-lists' && as(ProcurementList, answer);
    if (saved) goOn(saved);
  });
  // Names the revision of the order that the buyer is looking at. Times left empty go out as null
  // and not as '', whereas empty quality and packaging stay ''.
  const save = () =>
    void command.run(
      api =>
        api.saveProcurement({
          reason: 'BUYER_OWN_PROCUREMENT_PREFERENCES',
          name,
          order_id: order.id,
          source_order_revision: order.current_revision,
          expected_revision: 0,
          preferences: { quality, packaging, saved_address_id: address, delivery_from: from || null, delivery_until: until || null },
        }),
      saved => saved && goOn(saved),
    );
  return (
    <Card title={say('saveList')}>
      {field('name', say('listName'))}
      {field('quality', say('quality'))}
      {field('packaging', say('packaging'))}
      {savedAddresses(person.value).map(saved => (
        <Button
          literal
          key={saved.id}
          chosen={saved.id === address}
          title={`${t(`qel.${saved.label || 'OTHER'}` as TextKey)}: ${deliveryAddressLabel(saved)}`}
          onPress={() => type({ ...typed, address: saved.id === address ? null : saved.id })}
        />
      ))}
      {time('from', say('deliveryFrom'))}
      {time('until', say('deliveryUntil'))}
      <Button literal title={say('saveList')} disabled={disabled || !name.trim() || !isWindow(from, until)} onPress={save} />
    </Card>
  );
}

/*
 * Draws the controlled fields for a delivery's door, and in the longer form also the address,
 * instructions and coordinates. Neither form keeps state: each edit hands `set` a whole new
 * destination with one field replaced. Numbers stay text here, so half-typed input survives until
 * a request is built.
 */
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Toggle } from '../../ui/controls/Toggle';
import type { Translate } from '../../ui/words/language';
import type { DeliveryDestination } from './destination';

type Props = { value: DeliveryDestination; set: (next: DeliveryDestination) => void; t: Translate };

/** What a courier finds at the door of the chosen address. */
export const DestinationForm = ({ value, set, t }: Props) => (
  <>
    <Field number title={t('tolvar.floor')} value={value.floor} onChange={floor => set({ ...value, floor })} />
    <Toggle
      title={t('tolvar.workingElevator')}
      value={value.suitable_working_elevator}
      onChange={suitable_working_elevator => set({ ...value, suitable_working_elevator })}
    />
    <Field
      number
      title={t('tolvar.stairTrips')}
      value={value.required_stair_trips}
      onChange={required_stair_trips => set({ ...value, required_stair_trips })}
    />
  </>
);

/** The same for a door anywhere, with the way to it. */
export function AnyDestinationForm(form: Props) {
  // Typing another address leaves `saved_address_id` and `destination` as they were.
  // selectedAddressCurrent then answers false, because the line no longer equals the label of the
  // saved address.
  const { value, set, t } = form;
  // Gives a Field its value and handler for one name. With edit('lat'), typing 38.5 sets `lat` to
  // '38.5' and copies the rest of the destination unchanged.
  const edit = (name: 'address' | 'instructions' | 'lat' | 'lon') => ({ value: value[name], onChange: (text: string) => set({ ...value, [name]: text }) });
  return (
    <>
      <Field title={t('tolvar.address')} {...edit('address')} />
      <Field multiline title={t('tolvar.instructions')} {...edit('instructions')} />
      <Notice text={t('tolvar.destinationCoordinates')} />
      <Field number title={t('tolvar.latitude')} {...edit('lat')} />
      <Field number title={t('tolvar.longitude')} {...edit('lon')} />
      <DestinationForm {...form} />
    </>
  );
}

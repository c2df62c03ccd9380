import { Field } from '../../ui/controls/Field';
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

import { useWorkVisual } from '../../ui/look/work';
import { PersonCenter } from '../PersonCenter';
import { PlainPerson } from '../plain/PlainPerson';
import { WorkPerson } from './WorkPerson';

export { RunnerApplication } from './RunnerApplication';

const screen = (first?: 'COURIER') =>
  function WorkPersonScreen({ back }: { back: () => void }) {
    const Look = useWorkVisual() ? WorkPerson : PlainPerson;
    return <PersonCenter first={first} back={back} look={person => <Look of={person} back={back} />} />;
  };

/** Somebody wants to bring goods, or does already. */
export const CourierProfile = screen('COURIER');
/** Who somebody is, whatever they work as. */
export const WorkProfile = screen();

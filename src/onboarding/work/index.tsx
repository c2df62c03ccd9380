import { useWorkVisual } from '../../ui/look/work';
import { PersonCenter } from '../PersonCenter';
import { WorkPerson } from './WorkPerson';

export { RunnerApplication } from './RunnerApplication';

const screen = (first?: 'COURIER') =>
  function WorkPersonScreen({ back }: { back: () => void }) {
    return <PersonCenter first={first} back={back} look={useWorkVisual() ? person => <WorkPerson of={person} back={back} /> : undefined} />;
  };

/** Somebody wants to bring goods, or does already. */
export const CourierProfile = screen('COURIER');
/** Who somebody is, whatever they work as. */
export const WorkProfile = screen();

import { PersonCenter } from '../PersonCenter';
import { WorkPerson } from './WorkPerson';

export { RunnerApplication } from './RunnerApplication';

/** Somebody wants to bring goods, or does already. */
export const CourierProfile = ({ back }: { back: () => void }) => (
  <PersonCenter first="COURIER" back={back} look={person => <WorkPerson of={person} back={back} />} />
);

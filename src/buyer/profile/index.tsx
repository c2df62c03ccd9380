import { PersonCenter } from '../../onboarding';
import { BuyerPerson, type BuyerProfileProps } from './BuyerPerson';

/** Who a buyer is, how they are reached, and where their orders go. */
export const BuyerProfile = (props: BuyerProfileProps) => (
  <PersonCenter back={props.back} look={person => <BuyerPerson {...props} of={person} />} />
);

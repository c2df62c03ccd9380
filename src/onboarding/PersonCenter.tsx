import type { ReactNode } from 'react';
import type { ScreenProps } from '../ui/page/place';
import { usePresence } from '../ui/page/Presence';
import { BusinessPerson } from './BusinessPerson';
import { type Person, type Role, usePerson } from './usePerson';

type Props = Pick<ScreenProps, 'back'> & {
  first?: Role | undefined;
  /** How it is drawn, where it isn't for a business. */
  look?: (person: Person) => ReactNode;
};

/** Who the person is, and what they want to be in the marketplace. */
export function PersonCenter({ first, back, look = person => <BusinessPerson of={person} back={back} /> }: Props) {
  return look(usePerson(usePresence(), first));
}

import type { ReactNode } from 'react';
import type { ScreenProps } from '../ui/page/place';
import { useBusinessVisual } from '../ui/look/visual';
import { usePresence } from '../ui/page/Presence';
import { BusinessPerson } from './BusinessPerson';
import { PlainPerson } from './plain/PlainPerson';
import { type Person, type Role, usePerson } from './usePerson';

type Props = Pick<ScreenProps, 'back'> & {
  first?: Role | undefined;
  /** How it is drawn, where it isn't for a business. */
  look?: ((person: Person) => ReactNode) | undefined;
};

/** Who the person is, and what they want to be in the marketplace. */
export function PersonCenter({ first, back, look }: Props) {
  const person = usePerson(usePresence(), first);
  const Plain = useBusinessVisual() ? BusinessPerson : PlainPerson;
  return look ? look(person) : <Plain of={person} back={back} />;
}

import type { PersonCard } from '../../runtime/records/handoff';
import { MetPerson } from '../people/MetPerson';
import type { ReadPickup } from './usePickup';

type Props = { at: ReadPickup; card: PersonCard | null | undefined; party: 'SELLER' | 'RECIPIENT' | 'CASHIER'; role: string };

export const Person = ({ at, card, party, role }: Props) => <MetPerson session={at.session} card={card} read={at.portrait(party)} role={role} />;

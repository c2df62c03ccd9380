/*
 * Draws the card of one party through `MetPerson`, with the portrait reader for that same party
 * and a face sized by the current look, such as 48 in the `work` look.
 */
import type { PersonCard } from '../../runtime/records/handoff';
import { useLook } from '../../ui/look/useLook';
import { MetPerson } from '../people/MetPerson';
import type { ReadPickup } from './usePickup';

type Props = { at: ReadPickup; card: PersonCard | null | undefined; party: 'SELLER' | 'RECIPIENT' | 'CASHIER'; role: string };

/** How large a face is drawn. */
const sizes = { plain: 128, buyer: 72, business: 72, work: 48 };

export const Person = ({ at, card, party, role }: Props) => (
  <MetPerson session={at.session} card={card} read={at.portrait(party)} role={role} size={sizes[useLook().name]} />
);

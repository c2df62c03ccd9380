import { isPickup } from '../../runtime/records/orders';
import { type OrderAtHand, type OrderCard, there } from '../desk';
import { BuyerAccessChoice, isAccessOpen } from './AccessChoice';
import { payerQuestions } from './questions';
import { RecipientWorkspace } from './RecipientWorkspace';
import { recipientDueText } from './texts';

export { recipientIssueBinding } from './invite';

const isComing = ({ order }: OrderAtHand): boolean => !isPickup(order) && order.status !== 'CANCELLED';

const rolesOf = (at: OrderAtHand) => there(at.recipient)?.roles ?? at.order.recipient_roles;

/** What only the recipient can say, and the order waits for. */
function recipientDue(at: OrderAtHand, language: string): string | undefined {
  const { recipient_kind, willingness, payer_kind } = rolesOf(at) ?? {};
  if (recipient_kind !== 'THIRD_PARTY') return undefined;
  if (willingness === 'PENDING') return recipientDueText(language, 'willingness');
  if (willingness === 'DECLINED') return recipientDueText(language, 'declined');
  return payer_kind === 'RECIPIENT' && payerQuestions(at, language).some(({ isDue }) => isDue) ? recipientDueText(language, 'payer') : undefined;
}

/** Who receives an order, and how it comes up to them. */
export const recipientCards: readonly OrderCard[] = [
  // The courier waits for it, and what is to be paid depends on it.
  {
    name: 'access',
    isDetail: true,
    shown: ({ delivery }) => Boolean(there(delivery)?.access_change),
    due: (at, language) => (isAccessOpen(at) ? recipientDueText(language, 'access') : undefined),
    Content: BuyerAccessChoice,
  },
  {
    name: 'recipient',
    isDetail: true,
    shown: isComing,
    due: recipientDue,
    // An order is cancelled where its problems are.
    dueIn: at => (rolesOf(at)?.willingness === 'DECLINED' ? 'resolution' : undefined),
    Content: RecipientWorkspace,
  },
];

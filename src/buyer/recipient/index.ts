import { isPickup } from '../../runtime/records/orders';
import { type OrderAtHand, type OrderCard, there } from '../desk';
import { BuyerAccessChoice, isAccessOpen } from './AccessChoice';
import { RecipientWorkspace } from './RecipientWorkspace';
import { recipientDueText } from './texts';

export { recipientIssueBinding } from './invite';

const isComing = ({ order }: OrderAtHand): boolean => !isPickup(order) && order.status !== 'CANCELLED';
const isUnasked = ({ recipient, order }: OrderAtHand): boolean => {
  const { recipient_kind, willingness } = there(recipient)?.roles ?? order.recipient_roles ?? {};
  return recipient_kind === 'THIRD_PARTY' && willingness === 'PENDING';
};

/** Who receives an order, and how it comes up to them. */
export const recipientCards: readonly OrderCard[] = [
  {
    name: 'recipient',
    isDetail: true,
    shown: isComing,
    due: (at, language) => (isUnasked(at) ? recipientDueText(language, 'willingness') : undefined),
    Content: RecipientWorkspace,
  },
  {
    name: 'access',
    isDetail: true,
    shown: ({ delivery }) => Boolean(there(delivery)?.access_change),
    due: (at, language) => (isAccessOpen(at) ? recipientDueText(language, 'access') : undefined),
    Content: BuyerAccessChoice,
  },
];

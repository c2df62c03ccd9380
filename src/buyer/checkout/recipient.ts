import { ensure } from '../../base/failure';

/** Who receives an order, and who pays for it. */
export type RecipientDraft = {
  readonly kind: 'SELF' | 'THIRD_PARTY';
  readonly name: string;
  readonly phone: string;
  /** When they can receive it. */
  readonly timing: string;
  readonly payer: 'ORDERER' | 'RECIPIENT';
};

export const initialRecipient: RecipientDraft = { kind: 'SELF', name: '', phone: '', timing: '', payer: 'ORDERER' };

const phone = /^\+[1-9][0-9]{7,14}$/;
export const isPhone = (text: string): boolean => phone.test(text);

const isSaid = (text: string, most: number): boolean => text.trim() !== '' && text.trim().length <= most;

export const recipientValid = ({ kind, name, phone: number, timing }: RecipientDraft): boolean =>
  kind === 'SELF' || (isSaid(name, 100) && isPhone(number) && isSaid(timing, 500));

/** What the confirmation of goods says of somebody else who receives them. Only a basket of several places can go to them. */
export function recipientConfirmation(recipient: RecipientDraft, isWide: boolean) {
  const { kind, name, phone: number, timing, payer } = recipient;
  if (kind === 'SELF') return {};
  ensure(isWide && recipientValid(recipient), 'TOLVAR_RECIPIENT_DETAILS_REQUIRED');
  return { recipient_details: { name: name.trim(), phone: number, timing_context: timing.trim(), payer } };
}

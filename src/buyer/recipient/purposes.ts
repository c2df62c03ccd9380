/*
 * Gives the title key for each purpose a recipient can be asked about; an unknown purpose reads as
 * pending.
 */
import type { TextKey } from '../../ui/words/language';

const titles: Readonly<Record<string, TextKey>> = {
  WILLINGNESS: 'tolvar.recipient.invite',
  PAYER_CONSENT: 'tolvar.recipient.separateConsent',
  PAYMENT_SENT: 'tolvar.recipient.paymentClaim',
  HANDOFF: 'tolvar.recipient.handoffCode',
};

export const purposeTitle = (purpose: string): TextKey => titles[purpose] ?? 'tolvar.pending';

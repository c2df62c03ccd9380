import type { Texts } from '../base/texts';

/** The text of each server state. */
export const states = {
  // Orders, payment and handoff

  // Runner tasks

  // Transfers and expenses

  // Partner onboarding and work offers

  // Store and offers

  // Business, subscription and membership
  'tolvar.state.REVOKED': ['Membership revoked', 'Участие прекращено', 'Узвият қатъ шуд', 'Membresía revocada', 'A’zolik bekor qilindi'],

} satisfies Record<string, Texts>;

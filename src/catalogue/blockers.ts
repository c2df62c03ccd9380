import type { Texts } from '../base/texts';

/** The text of each server code that has words of its own. */
export const blockers = {
  // Orders, payment and handoff

  // Transfers and expenses

  // Maps and markets

  // Partner onboarding and work offers

  // Store and offers

  // Runners and couriers

  // Business, membership and places

} satisfies Record<string, Texts>;

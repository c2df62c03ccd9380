/** Keys that say what another key says: new key → the key that holds the texts. */
export const sameAs: Readonly<Record<string, string>> = {
  // Maps and markets

  // Partner onboarding and work offers

  // Runners and couriers

  // Transfers, expenses and recipients

  // Replacements

  // Business, membership and places

};

type Evidence = readonly { readonly description?: string | null | undefined }[] | null | undefined;

/** What a seller tells whoever reviews their paper, as it is typed. */
export const statementIn = (evidence: Evidence): string => (evidence ?? []).map(({ description }) => description).join('\n');

/** The same as it is sent. */
export const statementOf = (typed: string) => (typed.trim() ? [{ kind: 'SELLER_STATEMENT', description: typed.trim() }] : []);

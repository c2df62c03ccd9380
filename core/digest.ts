import { createHash } from 'node:crypto';

export const sha256 = (data: string | Uint8Array): string => createHash('sha256').update(data).digest('hex');

/** Some facts in a word, which is another one as soon as any of them changes. */
export const digest = (...facts: readonly unknown[]): string => sha256(JSON.stringify(facts));

import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';

/** What is kept of a password: enough to recognise it, too little to tell it. */
export type Secret = { readonly salt: Buffer; readonly hash: Buffer };

const derive = promisify<string, Buffer, number, Buffer>(scrypt);

export async function conceal(text: string): Promise<Secret> {
  const salt = randomBytes(16);
  return { salt, hash: await derive(text, salt, 32) };
}

export const matches = async (text: string, { salt, hash }: Secret): Promise<boolean> =>
  timingSafeEqual(await derive(text, salt, hash.length), hash);

export const token = (): string => randomBytes(32).toString('hex');

/** Three groups that a person can read out: letters and digits that aren't mistaken for each other. */
export function spokenCode(): string {
  const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567';
  const text = Array.from(randomBytes(12), byte => letters[byte % letters.length]).join('');
  return text.replace(/(.{4})(?=.)/g, '$1-');
}

/*
 * Gives random values and SHA-256 digests through the browser's own Web Crypto.
 */
import { hex } from '../base/bytes';

export const randomUuid = (): string => crypto.randomUUID();

export const randomToken = (): string => hex(crypto.getRandomValues(new Uint8Array(32)));

/**
 * A browser offers crypto.subtle only in secure contexts, such as HTTPS or localhost.
 */
export const sha256OfBytes = async (bytes: Uint8Array<ArrayBuffer>): Promise<string> =>
  hex(new Uint8Array(await crypto.subtle.digest('SHA-256', bytes)));

export const sha256OfText = (text: string): Promise<string> => sha256OfBytes(new TextEncoder().encode(text));

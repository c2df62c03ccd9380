/*
 * Gives random identifiers and SHA-256 digests from expo-crypto, with raw bytes written out by the
 * shared hex helper.
 */
import * as Crypto from 'expo-crypto';
import { hex } from '../base/bytes';

export const randomUuid = (): string => Crypto.randomUUID();

/** 32 random bytes as 64 lower-case hexadecimal digits. */
export const randomToken = (): string => hex(Crypto.getRandomBytes(32));

/**
 * Needs no hex() here, since digestStringAsync gives hexadecimal by default.
 */
export const sha256OfText = (text: string): Promise<string> =>
  Crypto.digestStringAsync(Crypto.CryptoDigestAlgorithm.SHA256, text);

export const sha256OfBytes = async (bytes: Uint8Array<ArrayBuffer>): Promise<string> =>
  hex(new Uint8Array(await Crypto.digest(Crypto.CryptoDigestAlgorithm.SHA256, bytes)));

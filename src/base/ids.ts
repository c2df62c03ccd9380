const hexAndHyphens = /^[0-9a-f-]{36}$/;
const uuid = /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/;
const sha256 = /^[0-9a-f]{64}$/;

/** 36 lower-case hexadecimal digits and hyphens, in any arrangement. */
export const isLooseId = (value: unknown): value is string => typeof value === 'string' && hexAndHyphens.test(value);
/** A lower-case UUID, 8-4-4-4-12. */
export const isUuid = (value: unknown): value is string => typeof value === 'string' && uuid.test(value);
/** 32 bytes as 64 lower-case hexadecimal digits: digests and secret tokens. */
export const isDigest = (value: unknown): value is string => typeof value === 'string' && sha256.test(value);

/** One text for a tuple of values: state kept under it belongs to exactly these. */
export const identity = (...parts: readonly unknown[]): string => JSON.stringify(parts.map(part => part ?? null));

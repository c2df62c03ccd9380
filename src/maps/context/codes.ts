import { textOf } from '../../base/lenient';

/** Reads a code in capital letters, however it was typed; null where it isn't one. */
const codeLike = (form: RegExp) => (value: unknown): string | null => form.exec(textOf(value).toUpperCase())?.[0] ?? null;

export const normalizeCountryCode = codeLike(/^[A-Z]{2}$/);
export const normalizeBrandCode = codeLike(/^[A-Z\d][\w-]{1,31}$/);

/** "+" and one to four digits, as they are put before a phone number. */
export const normalizeDialCode = (value: unknown): string | null => /^\+\d{1,4}$/.exec(textOf(value).replace(/\s/g, ''))?.[0] ?? null;

import { type Language, languages } from '../src/base/texts';
import type { Request } from './router';

/** The language of a tag such as "ru-RU", or of the first one in a list of them. */
export const languageIn = (tag: unknown): Language => languages.find(language => String(tag).startsWith(language.slice(0, 2))) ?? 'en';

/** In which language whoever asks reads, as far as their browser says so. */
export const languageOf = ({ headers }: Partial<Pick<Request, 'headers'>>): Language => languageIn(headers?.['accept-language']);

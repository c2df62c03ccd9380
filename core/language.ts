import { type Language, languages } from '../src/base/texts';
import type { Request } from './router';

/** In which language whoever asks reads, as far as their browser says so. */
export const languageOf = ({ headers }: Pick<Request, 'headers'>): Language =>
  languages.find(language => headers['accept-language']?.startsWith(language.slice(0, 2))) ?? 'en';

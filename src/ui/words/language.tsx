import { createContext, type PropsWithChildren, use, useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { ensure } from '../../base/failure';
import { type Catalogue, isLanguage, type Language } from '../../base/texts';
import type { Key } from '../../catalogue';
import { announceLanguage, deviceLocale } from '../../platform/locale';
import { secureStore, type TextStore } from '../../platform/secureStore';
import type { PlainerKey } from './overrides';

export { languages } from '../../base/texts';

/** The text of a key in the language on screen, or the key itself where no catalogue has one. */
export type Translate = (key: TextKey) => string;
export type TextKey = Key | PlainerKey;

const storedUnder = 'tolvar_dev_business_language';

/** The app's language for a device's locale: Spanish of any region is Latin American, a sixth language reads English. */
export function languageOfLocale(locale: string): Language {
  const code = locale.split(/[-_]/)[0];
  const language = code === 'es' ? 'es-419' : code;
  return isLanguage(language) ? language : 'en';
}

const deviceLanguage = languageOfLocale(deviceLocale());

/** The person's choice: stored first and shown second, so that the app never speaks a language it would forget. */
function languageChoice(store: TextStore, show: (language: Language) => void) {
  let mounted = false;
  let storing = false;
  let changes = 0;
  return {
    open() {
      mounted = true;
      const before = changes;
      const showStored = (stored: string | null) => {
        if (changes === before && isLanguage(stored)) show(stored);
      };
      store.get(storedUnder).then(showStored, () => undefined);
      return () => {
        mounted = false;
        changes += 1;
      };
    },
    async change(code: string) {
      ensure(mounted && !storing && isLanguage(code), 'LANGUAGE_CHANGE_UNAVAILABLE');
      storing = true;
      const change = ++changes;
      try {
        await store.set(storedUnder, code);
        if (changes === change) show(code);
      } finally {
        storing = false;
      }
    },
  };
}

const lookup =
  (catalogues: readonly Catalogue[], language: Language): Translate =>
  key => {
    for (const textOf of catalogues) {
      const text = textOf(language, key);
      if (text) return text;
    }
    return key;
  };

type Speech = { language: Language; setLanguage: (code: string) => Promise<void>; t: Translate };

const SpeechContext = createContext<Speech>({
  language: deviceLanguage,
  setLanguage: async () => undefined,
  t: key => key,
});

type Props = PropsWithChildren<{
  /** Asked in this order. The list may grow while the app runs. */
  catalogues: readonly Catalogue[];
  store?: TextStore;
}>;

export function LanguageProvider({ catalogues, store = secureStore, children }: Props) {
  const [language, show] = useState(deviceLanguage);
  const [choice] = useState(() => languageChoice(store, show));
  useEffect(() => choice.open(), [choice]);
  // Before any screen asks the server anew.
  useLayoutEffect(() => announceLanguage(language), [language]);
  const speech = useMemo(
    () => ({ language, setLanguage: choice.change, t: lookup(catalogues, language) }),
    [catalogues, choice, language],
  );
  return <SpeechContext value={speech}>{children}</SpeechContext>;
}

export const useLanguage = (): Speech => use(SpeechContext);

const languageOfBack: Readonly<Record<string, Language>> = {
  Назад: 'ru',
  Бозгашт: 'tg',
  Volver: 'es-419',
  Orqaga: 'uz',
};

/** The language that a lookup speaks, told by its word for "Back". */
export function languageFromT(t: Translate): Language {
  const back = t('tolvar.back');
  return Object.hasOwn(languageOfBack, back) ? languageOfBack[back]! : 'en';
}

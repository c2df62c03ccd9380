import { useIsPlain } from '../../ui/look/useLook';
import { type TextKey, useLanguage } from '../../ui/words/language';
import { businessPageTitle } from '../../ui/words/pageTitle';

/** What a page is called: a text of the catalogue, or in the seller's own look a name of its own, where it has one. */
export type PageTitle = readonly [text: TextKey, own?: string];

/** Names pages by the look in which they stand. */
export function useTitles() {
  const { t, language } = useLanguage();
  const isPlain = useIsPlain();
  return ([text, own]: PageTitle): string => (own && !isPlain ? businessPageTitle(language, own) : t(text));
}

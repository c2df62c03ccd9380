const tajik: Readonly<Record<string, string>> = { қ: 'к', ҳ: 'х', ҷ: 'ч', ғ: 'г' };

/** A name however it is written: few people type "ё", accents, Tajik letters, or the apostrophe that belongs there. */
export const spoken = (name: string): string =>
  name
    .trim()
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f'‘’ʻʼ`]/g, '')
    .replace(/[қҳҷғ]/g, letter => tajik[letter]!);

/** Whether every word that was typed stands in one of these texts. */
export function says(typed: unknown, texts: readonly (string | null | undefined)[]): boolean {
  const words = spoken(String(typed ?? ''));
  if (!words) return true;
  const all = spoken(texts.filter(Boolean).join('\n'));
  return words.split(/\s+/).every(word => all.includes(word));
}

/** Whether every word that was typed begins one of theirs: "арбуз" isn't "харбуза". */
export function begins(typed: unknown, texts: readonly (string | null | undefined)[]): boolean {
  const theirs = spoken(texts.filter(Boolean).join('\n')).split(/[\s«"(]+/);
  return spoken(String(typed ?? ''))
    .split(/\s+/)
    .every(word => theirs.some(other => other.startsWith(word)));
}

/** Blanks and letters in one form, and nothing that can't be seen. */
const plain = (name: string): string => name.normalize('NFKC').replace(/[\u200b-\u200d\ufeff]/g, '').replace(/\s+/g, ' ');

const words = (text: string): ReadonlySet<string> => new Set(text.split(', '));

/** Say nothing by themselves of which street it is. */
const streetWords = words('street, road, avenue, ave, drive, dr, boulevard, blvd, lane, ln, улица, ул, кӯча, куча, кӯчаи, кучаи');

/** Neither do these on a sign, among them what routers write where a road has no name. */
const signWords = new Set([
  ...streetWords,
  ...words('destination, the end, end, arrive, arrival, you have arrived, улицы'),
  ...words('left, right, left side, right side, the left, the right, the left side, the right side'),
]);

/** The texts in a list, or the one that is given. */
const textsIn = (names: unknown): readonly string[] => [names].flat().filter(name => typeof name === 'string');

const isGeneric = (name: string): boolean => streetWords.has(name.toLowerCase());

/** The name by which people know a street. "Avenue" before "Central" belongs to it. */
export function pickBestStreetName(...candidates: readonly unknown[]): string | null {
  for (const candidate of candidates) {
    const names = textsIn(candidate).map(name => plain(name).replace(/[.,;:]+$/, '').trim()).filter(Boolean);
    const [first, second] = names;
    if (first && second && isGeneric(first) && !isGeneric(second)) return `${first} ${second}`;
    const name = names.find(each => !isGeneric(each));
    if (name) return name;
  }
  return null;
}

/** The first name that a road sign could show; empty without one. */
export const getNavigationRoadLabel = (...candidates: readonly unknown[]): string =>
  candidates
    .flatMap(textsIn)
    .map(name => plain(name).replace(/^[\s,.;:]+|[\s,.;:]+$/g, ''))
    .find(name => name && !signWords.has(name.toLowerCase())) ?? '';

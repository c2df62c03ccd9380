/** The ids that a path holds, by the names of its template. */
type PathIds = Readonly<Record<string, string>>;

const patternOf = (template: string) => new RegExp(`^${template.replace(/\{(\w+)\}/g, '(?<$1>[0-9a-f-]{36})')}$`);

/**
 * Recognises paths by their templates, each whole. `{name}` stands for an id, which is 36 lower-case hexadecimal digits
 * and hyphens; everything else reads as in a regular expression. Gives the ids, or none when no template fits.
 */
export function paths(...templates: readonly string[]) {
  let patterns: readonly RegExp[] | undefined;
  return (path: string): PathIds | undefined => {
    patterns ??= templates.map(patternOf);
    for (const pattern of patterns) {
      const match = pattern.exec(path);
      if (match) return match.groups ?? {};
    }
    return undefined;
  };
}

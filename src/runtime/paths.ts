/** The ids that a path holds, by the names of its template. */
export type PathIds = Readonly<Record<string, string>>;

/**
 * Recognises paths by their templates, each whole: `{name}` stands for an id, everything else reads as in a regular
 * expression. Gives the ids of the first template that fits, or none.
 */
const recogniser =
  (id: string) =>
  (...templates: readonly string[]) => {
    const patterns = templates.map(template => new RegExp(`^${template.replace(/\{(\w+)\}/g, `(?<$1>${id})`)}$`));
    return (path: string): PathIds | undefined => {
      for (const pattern of patterns) {
        const match = pattern.exec(path);
        if (match) return match.groups ?? {};
      }
      return undefined;
    };
  };

/** Ids are 36 lower-case hexadecimal digits and hyphens, in any arrangement. */
export const path = recogniser('[0-9a-f-]{36}');
/** Ids are lower-case UUIDs. */
export const exactPath = recogniser('[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}');

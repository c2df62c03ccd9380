import { useKeyed } from './useKeyed';

/** Only numbers grow: another text says no more than that something has changed. */
const revisionOf = (record: object): number => {
  const { revision, current_revision = revision } = record as { readonly revision?: unknown; readonly current_revision?: unknown };
  return typeof current_revision === 'number' ? current_revision : Number.NaN;
};

/** A record as it was read, or as its person has saved it since: that stands until it is read again. */
export function useNewest<Row extends object>(key: string, read: Row | null | undefined) {
  const [saved, keep] = useKeyed<Row | undefined>(key, undefined, { remember: true });
  const isAhead = saved && (!read || revisionOf(saved) > revisionOf(read));
  return [isAhead ? saved : (read ?? undefined), keep] as const;
}

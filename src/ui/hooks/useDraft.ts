import { useKeyed } from './useKeyed';

/**
 * What a person types over a record. Until the first change the form follows the record as it is read again. From then
 * on it stands on the record as the person saw it, and so does the revision that the write carries.
 */
export function useDraft<Values extends object>(key: string, record: Values) {
  const [edit, setEdit] = useKeyed<{ seen: Values; typed: Partial<Values> } | undefined>(key, undefined);
  const seen = edit?.seen ?? record;
  const values: Values = { ...seen, ...edit?.typed };
  return {
    values,
    /** The record under what was typed. */
    seen,
    edited: edit !== undefined,
    change: (typed: Partial<Values>) =>
      setEdit(latest => ({ seen: latest?.seen ?? record, typed: { ...latest?.typed, ...typed } })),
    /** Once it is saved, or given up. */
    reset: () => setEdit(undefined),
  };
}

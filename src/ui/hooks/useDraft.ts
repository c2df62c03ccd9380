import { useKeyed } from './useKeyed';

/**
 * What a person types over a record. Until the first change the form follows the record as it is read again. From then
 * on it stands on the record as the person saw it, and so does the revision that the write carries.
 */
export function useDraft<Values extends object>(key: string, record: Values) {
  type Edit = { readonly seen: Values; readonly typed: Partial<Values>; /** What of it is on its way. */ readonly sent?: Partial<Values> };
  const [edit, setEdit] = useKeyed<Edit | undefined>(key, undefined);
  const seen = edit?.seen ?? record;
  const values: Values = { ...seen, ...edit?.typed };
  return {
    values,
    /** The record under what was typed. */
    seen,
    edited: edit !== undefined,
    change: (typed: Partial<Values>) =>
      setEdit(latest => ({ ...latest, seen: latest?.seen ?? record, typed: { ...latest?.typed, ...typed } })),
    /** Somebody else has changed the record meanwhile: keeps what was typed, over the record as it is now. */
    rebase: () => setEdit(latest => latest && { seen: record, typed: latest.typed }),
    /** The values are being saved. */
    send: () => setEdit(latest => latest && { ...latest, sent: latest.typed }),
    /** They are saved, and this is the record now. What was typed meanwhile stays. */
    saved: (now: Values) =>
      setEdit(latest => {
        const typed: Partial<Values> = latest?.typed ?? {};
        const sent: Partial<Values> = latest?.sent ?? {};
        const names = (Object.keys(typed) as (keyof Values)[]).filter(name => !(name in sent) || typed[name] !== sent[name]);
        return names.length > 0 ? { seen: now, typed: Object.fromEntries(names.map(name => [name, typed[name]])) as Partial<Values> } : undefined;
      }),
    /** Once it is saved, or given up. */
    reset: () => setEdit(undefined),
  };
}

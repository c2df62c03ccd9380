import { identity } from '../../../base/ids';
import { as, type Schema } from '../../../base/schema';
import { randomUuid } from '../../../platform/crypto';
import { rows } from '../../../runtime/answers';
import type { TolvarAPI } from '../../../runtime/api';
import { aboutAsked } from '../../../runtime/asked';
import type { Listed } from '../../../runtime/records';
import type { Paper, Revision } from '../../../runtime/records/setup';
import type { Query } from '../../../runtime/runtime';
import { useDraft } from '../../../ui/page/useDraft';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { useNewest } from '../../../ui/hooks/useNewest';
import type { Desk } from '../../desk/index';
import { useRecorded } from '../../../ui/page/useCommand';
import { useCursorPages } from '../../../ui/page/usePages';
import { useRead } from '../../../ui/page/useRead';
import { useUnfinished } from '../../../ui/page/useUnfinished';

type HistoryPage = { readonly items?: readonly Revision[] | null | undefined; readonly next_after_revision?: number | null | undefined };

/** A kind of paper that a business writes and hands in: where it is kept, and what is filled in on it. */
export type Kind<Row extends Paper, Values> = {
  /** What the kind is called among all papers. */
  readonly name: string;
  readonly record: Schema<Row>;
  list(api: TolvarAPI, business: string, page: Query): Promise<Listed<Row>>;
  one(api: TolvarAPI, business: string, id: string): Promise<Row>;
  history(api: TolvarAPI, business: string, id: string, page: Query): Promise<HistoryPage>;
  /** What the form begins with, for a new one too. */
  valuesOf(paper: Row | undefined): Values;
  /** The revision of the record with which a new one begins, if it does with one. */
  readonly basis?: number | undefined;
};

/** Where a list of papers belongs, and whether there is only one there. */
type Place = { readonly key: string; readonly query?: Query; readonly single?: boolean };

/** The papers of a business, and the one that is open. What is typed on it stays until it is saved or discarded. */
export function usePapers<Row extends Paper, Values extends object>(
  { work, command }: Desk,
  kind: Kind<Row, Values>,
  { key, query, single = false }: Place = { key: work.key },
) {
  const { business } = work;
  const own = { business_id: business };
  const list = useCursorPages(key, work, async (api, page) => {
    const found = await kind.list(api, business, { ...page, ...query });
    for (const row of rows(found)) aboutAsked(row, own);
    return found;
  });
  const [chosen, open] = useKeyed<string | undefined>(key, undefined);
  const [begun, begin] = useUnfinished<string | undefined>(work, identity('new paper', kind.name, query), undefined);
  const id = chosen ?? (single ? list.value?.[0]?.id : undefined);
  const isNew = id !== undefined && id === begun && !list.value?.some(row => row.id === id);

  const at = identity(key, id);
  const read = useRead(at, work, id && !isNew && (async api => aboutAsked(await kind.one(api, business, id), { id, ...own })));
  const [paper, keep] = useNewest(at, read.value ?? list.value?.find(row => row.id === id));
  const history = useCursorPages(at, work, id && !isNew && (async (api, { limit, after }) => {
    const { items, next_after_revision } = await kind.history(api, business, id, { limit, after_revision: after });
    return { items: items ?? [], next_after: next_after_revision };
  }));

  const revision = paper?.current_revision ?? kind.basis ?? 0;
  const draft = useDraft(work, identity('paper', id), { ...kind.valuesOf(paper), revision });

  const done = (result?: Row) => {
    keep(result);
    if (result) draft.saved({ ...kind.valuesOf(result), revision: result.current_revision });
    else draft.reset();
    open(id);
    begin(undefined);
  };
  useRecorded(result => {
    const found = as(kind.record, result);
    if (found && found.id === id) done(found);
  });
  return {
    list,
    id,
    paper,
    history,
    draft,
    revision,
    reads: [list, ...(id && !isNew ? [read] : [])],
    disabled: command.busy || command.pending,
    open,
    start() {
      const next = begun && !list.value?.some(row => row.id === begun) ? begun : randomUuid();
      begin(next);
      open(next);
    },
    close: single && !isNew ? undefined : () => open(undefined),
    reload: read.reload,
    /** Saves, hands in or withdraws the open one: the answer is what it is now. */
    write(act: (api: TolvarAPI, id: string) => Promise<Row | undefined>, then?: () => void) {
      if (!id) return;
      void command.run(
        api => draft.sending(() => act(api, id)),
        result => {
          done(result);
          then?.();
        },
      );
    },
  };
}

export type Papers<Row extends Paper, Values extends object> = ReturnType<typeof usePapers<Row, Values>>;

/** As much of them as every kind has. */
export type AnyPapers<Row extends Paper> = Omit<Papers<Row, object>, 'draft' | 'write'> & {
  readonly draft: Omit<Papers<Row, object>['draft'], 'change' | 'saved'>;
};

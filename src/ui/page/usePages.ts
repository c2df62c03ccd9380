import { useEffect, useEffectEvent } from 'react';
import { identity } from '../../base/ids';
import { goesOn, pageSize, rows as rowsOf } from '../../runtime/answers';
import type { TolvarAPI } from '../../runtime/api';
import type { Query } from '../../runtime/runtime';
import { useKeyed } from '../hooks/useKeyed';
import { type Session, useRead } from './useRead';

/** Where a page begins: the number of rows before it, or the mark that the page before it gave. */
type Mark = string | number;
type Start = { readonly at?: Mark; /** Where the page before it begins. */ readonly back?: Start };

/** Which page of which list was on screen: for whoever keeps that longer than the page lives. */
export type PageKept = { readonly list: string; readonly start: Start };
/** Where that is kept. */
type Keeper = { readonly kept: PageKept | undefined; keep(page: PageKept): void };

/** A list answer: the rows themselves, or a page that holds them. */
type Answer =
  | readonly object[]
  | {
      readonly items?: readonly object[] | null;
      readonly has_more?: boolean | null;
      readonly next_offset?: number | null;
      readonly next_after?: Mark | null;
      readonly next_cursor?: Mark | null;
    };
type RowOf<Found> = Found extends readonly (infer Row extends object)[]
  ? Row
  : Found extends { readonly items?: readonly (infer Row extends object)[] | null | undefined }
    ? Row
    : never;

/** The pages of a list, of which one is on screen. */
export type Pages<Row extends object, Search extends Query = Query, Found = unknown> = {
  /** The rows of the page on screen. */
  readonly value: readonly Row[] | undefined;
  /** That page as it was answered, with what it says besides its rows. */
  readonly answer: Found | undefined;
  /** When it was asked for. */
  readonly asked: number | undefined;
  /** When it came, by the phone's clock. */
  readonly readAt: number | undefined;
  /** Why the newest question has no answer. */
  readonly failure: unknown;
  /** Nothing is there yet, neither an answer nor a failure. */
  readonly loading: boolean;
  /** Another page was asked for, and isn't there yet. */
  readonly turning: boolean;
  /** Another page was asked for, and can't be read. */
  readonly stuck: boolean;
  /** The ways to the pages before and after it, where there are any. */
  readonly previous: (() => void) | undefined;
  readonly next: (() => void) | undefined;
  /** What is looked for. */
  readonly query: Search;
  /** Looks for something else, from the first page on; for the same, it looks again. */
  look(other?: Partial<Search>): void;
  reload(): void;
  /** The chosen records, as the page on screen shows them or as they were last seen on another. */
  readonly chosen: readonly Row[];
  /** Chooses this record alone, or none. */
  choose(row?: Row): void;
  /** Chooses a record beside the others, or no longer. */
  toggle(row: Row): void;
};

type Read<Found, Begin> =
  | ((api: TolvarAPI, page: Query & Begin & { readonly limit: number }) => Promise<Found>)
  | false
  | ''
  | 0
  | null
  | undefined;
type Offset = { readonly offset: number };
type Cursor = { readonly after?: Mark | undefined };
type Way<Begin> = {
  /** What asks for the page that begins there. */
  begin(at: Mark | undefined): Begin;
  /** Where the page after this one begins, if there is one. */
  next(found: Answer, at: Mark | undefined, limit: number): Mark | undefined;
};

const plain = (value: Query[string]) => (typeof value === 'string' ? value.trim() : value);
/** An empty text looks for everything: it isn't sent. */
const given = (query: Query): Query =>
  Object.fromEntries(Object.entries(query).flatMap(([name, value]) => (plain(value) === '' ? [] : [[name, plain(value)]])));
const isSame = (one: object, other: object) => one === other || ('id' in one && 'id' in other && one.id === other.id);

function usePaged<Found extends Answer, Search extends Query, Begin extends object>(
  key: string,
  session: Session,
  read: Read<Found, Begin>,
  first: Search,
  { begin, next }: Way<Begin>,
  keeper?: Keeper,
): Pages<RowOf<Found>, Search, Found> {
  type Row = RowOf<Found>;
  const [query, seek] = useKeyed(key, first);
  const list = identity(key, query);
  const [start, go] = useKeyed<Start>(list, keeper?.kept?.list === list ? keeper.kept.start : {});
  const [chosen, keep] = useKeyed<readonly Row[]>(key, []);

  const limit = Number(query['limit'] ?? pageSize);
  const { value, reload, ...reading } = useRead(
    list,
    session,
    read && (async api => ({ start, answer: await read(api, { limit, ...given(query), ...begin(start.at) }) })),
  );
  const { answer, start: shown = start } = value ?? {};
  const rows = answer && (rowsOf(answer) as readonly Row[]);
  const following = answer && next(answer, shown.at, limit);
  const turn = (to: Start) => {
    go(to);
    keeper?.keep({ list, start: to });
    reload();
  };
  const { back } = shown;
  // What stood on this page is gone. The rest of the list is on the ones before it.
  const isLeft = rows?.length === 0 && back !== undefined && shown === start;
  const leave = useEffectEvent(() => back && turn(back));
  useEffect(() => {
    if (isLeft) leave();
  }, [isLeft]);
  return {
    ...reading,
    reload,
    value: rows,
    answer,
    turning: shown !== start && reading.failure === undefined,
    stuck: shown !== start && reading.failure !== undefined,
    previous: back && (() => turn(back)),
    next: following === undefined ? undefined : () => turn({ at: following, back: shown }),
    query,
    look(other) {
      seek(latest => ({ ...latest, ...other }));
      turn({});
    },
    chosen: chosen.map(each => rows?.find(row => isSame(row, each)) ?? each),
    choose: row => keep(row ? [row] : []),
    toggle: row =>
      keep(latest => {
        const others = latest.filter(each => !isSame(each, row));
        return others.length < latest.length ? others : [...latest, row];
      }),
  };
}

const lastOffset = 10_000;

const counted: Way<Offset> = {
  begin: at => ({ offset: Number(at ?? 0) }),
  next(found, at, limit) {
    const offset = Number(at ?? 0) + limit;
    return goesOn(found, limit) && offset <= lastOffset ? offset : undefined;
  },
};

const marked: Way<Cursor> = {
  begin: after => ({ after }),
  next: found =>
    'items' in found && found.has_more !== false ? found.next_after || found.next_cursor || found.next_offset || undefined : undefined,
};

/**
 * A list, read a page at a time, whose pages are counted by the rows before them. The page on screen stays until the
 * next one is there, and what was chosen stays chosen in every page and every search. `first` is what is looked for at
 * first.
 *
 *     const staff = usePages(work.key, work, (api, page) => api.businessMembers(business, page));
 *     const goods = usePages(work.key, work, (api, page) => api.skus(business, page), { q: '' });
 */
export const usePages = <Found extends Answer, Search extends Query = Record<never, never>>(
  key: string,
  session: Session,
  read: Read<Found, Offset>,
  first = {} as Search,
  keeper?: Keeper,
) => usePaged(key, session, read, first, counted, keeper);

/** The same for a list in which each page says where the next one begins. */
export const useCursorPages = <Found extends Answer, Search extends Query = Record<never, never>>(
  key: string,
  session: Session,
  read: Read<Found, Cursor>,
  first = {} as Search,
  keeper?: Keeper,
) => usePaged(key, session, read, first, marked, keeper);

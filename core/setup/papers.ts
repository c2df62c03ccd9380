/*
 * Runs every kind of paper through the same routes: list, revisions, read, draft, and the acts
 * that its kind allows. The kind supplies the checks, the data and the states, while `move` is the
 * one place that stores a paper and raises its revision. A submitted paper turns up in `handedIn`,
 * and the office route then approves it or sends it back with a reason.
 */
import { isLooseId } from '../../src/base/ids';
import { textIn } from '../../src/base/texts';
import { languageOf } from '../language';
import type { Reader } from '../market/businesses';
import { current, fits, type Operation, pageAfter, post, put, read, readable } from '../operation';
import { type Body, type Deed, refuse } from '../router';
import type { World } from '../world';
import type { AtPaper, Kind, Paper } from './paper';
import { participations } from './participations';
import { placeRequests } from './placeRequests';
import { profileDrafts } from './profileDrafts';

/**
 * Each key is also a part of the paths and the key of the list in `papers`.
 */
const kinds = {
  'market-place-requests': placeRequests,
  'profile-drafts': profileDrafts,
  'market-participations': participations,
} satisfies Readonly<Record<string, Kind>>;
type Name = keyof typeof kinds;
const names = Object.keys(kinds) as Name[];

export const papers = (): Record<Name, Paper[]> => ({
  'market-place-requests': [],
  'profile-drafts': [],
  'market-participations': participations.seed(),
});

/** A paper's next state, which stays in its history. */
function move(all: Paper[], paper: Paper, change: Partial<Paper>): Paper {
  // A new draft comes with revision 0 and is stored as 1. The number is set after the change, so
  // no change can override it.
  const current_revision = paper.current_revision + 1;
  const next = { ...paper, ...change, current_revision };
  const step = { revision: current_revision, state: next.state, reason: next.reason };
  // The newest step goes first, and the route for revisions relies on that order.
  const changed = { ...next, history: [step, ...paper.history] };
  const index = all.findIndex(({ id }) => id === paper.id);
  // A paper not in the list yet is put at its front with nothing removed. A known one is replaced
  // where it stands, so the order of the list holds.
  all.splice(index < 0 ? 0 : index, index < 0 ? 0 : 1, changed);
  return changed;
}

/**
 * The history and the approved data stay out of the answer, but the kind gets them back to work
 * out what it adds.
 */
function shown(reader: Reader, kind: Kind, { history: _history, approved: _approved, ...paper }: Paper): Body {
  return { ...paper, ...kind.shown?.(reader, { ...paper, history: _history, approved: _approved }) };
}

const reasonIn = ({ body }: AtPaper): string => String(body['reason'] ?? '').slice(0, 500);

const routesOf = (name: Name) => {
  // Typed as the general kind, so that the parts which some kinds leave out can be asked for.
  const kind: Kind = kinds[name];
  // A paper of another business isn't found, as if it didn't exist.
  const own = ({ the, at }: Pick<Operation<'{business}'>, 'the' | 'at'>) => the(papers)[name].filter(({ business_id }) => business_id === at.business);
  const find = (request: Pick<AtPaper, 'the' | 'at'>) => own(request).find(({ id }) => id === request.at.paper);
  const known = (request: AtPaper) => find(request) ?? refuse(404, 'paper_unknown');

  return [
    read(`/businesses/{business}/${name}`, 'points_view', request => {
      const { at, query } = request;
      const found = own(request).map(paper => shown(request, kind, paper) as Paper);
      // Filters the rows as shown, because a kind may add the field of the point only there.
      const page = pageAfter(found.filter(row => fits(row, query, 'commercial_subject_point_id')), query);
      return { business_id: at.business, ...page };
    }),
    read(`/businesses/{business}/${name}/{paper}/revisions`, 'points_view', request => {
      const { at, query } = request;
      const { history } = known(request);
      // The last revision the caller has seen. With revisions 5 to 1 and a limit of 2, the first
      // page has 5 and 4 and gives 4, the next has 3 and 2 and gives 2, and the last has 1 and
      // gives null.
      const after = Number(query['after_revision'] ?? Infinity);
      const rest = history.filter(({ revision }) => revision < after);
      const rows = rest.slice(0, Number(query['limit'] ?? 20));
      const next_after_revision = rows.length < rest.length ? rows.at(-1)!.revision : null;
      return { items: rows, next_after_revision, business_id: at.business, [kind.subject]: at.paper };
    }),
    read(`/businesses/{business}/${name}/{paper}`, 'points_view', request => {
      return shown(request, kind, known(request));
    }),
    put(`/businesses/{business}/${name}/{paper}/draft`, 'business_view', request => {
      const { the, at, body } = request;
      kind.permit(request, 'draft');
      const before = find(request);
      // The caller picks the id, and the office finds a paper by its id alone. So it has to be
      // free among all kinds and businesses, unless it is this very paper.
      const isTaken = names.some(each => the(papers)[each].some(({ id }) => id === at.paper)) && !before;
      if (!isLooseId(at.paper) || isTaken) return refuse(409, 'paper_unknown');
      current(body['expected_revision'], before?.current_revision ?? 0);
      if (before && kind.closed.includes(before.state)) return refuse(409, 'PAPER_NOT_EDITABLE');
      const blank = { id: at.paper, business_id: at.business, state: 'DRAFT', reason: null, current_revision: 0, data: {}, history: [] };
      // Whatever was approved before stays in the paper while its data is written anew.
      const draft = { ...(before ?? blank), data: kind.dataOf(request, before), state: 'DRAFT', reason: reasonIn(request) };
      // Tried as the app will read it, before `move` stores anything.
      readable(kind.record, shown(request, kind, draft));
      return shown(request, kind, move(the(papers)[name], draft, {}));
    }),
    ...Object.entries(kind.acts).map(([act, { from, to, effect }]) =>
      post(`/businesses/{business}/${name}/{paper}/${act as 'act'}`, 'business_view', request => {
        kind.permit(request, 'act');
        const paper = known(request);
        current(request.body['expected_revision'], paper.current_revision);
        if (!from.includes(paper.state)) return refuse(409, 'PAPER_STATE_CHANGED');
        // Comes before the move: if it throws, the paper stays in its old state.
        effect?.(request, paper);
        return shown(request, kind, move(request.the(papers)[name], paper, { state: to, reason: reasonIn(request), language: languageOf(request) }));
      }),
    ),
  ];
};

const submitted = (the: World['the']) =>
  names.flatMap(name => the(papers)[name].filter(({ state }) => state === 'SUBMITTED').map(paper => ({ name, paper })));

/** The papers on which the market's office has to decide. */
export const handedIn = (the: World['the']): readonly Deed[] =>
  submitted(the).map(({ paper: { id, business_id, current_revision: expected_revision } }) => [
    `/office/businesses/${business_id}/papers/${id}/decide`,
    { expected_revision },
  ]);

export const paperwork = [
  ...names.flatMap(routesOf),

  post('/office/businesses/{owner}/papers/{paper}/decide', request => {
    const { the, at, body } = request;
    // Looks among submitted papers only, so a paper already decided on is unknown here.
    const { name, paper } = submitted(the).find(({ paper: { id } }) => id === at.paper) ?? refuse(404, 'paper_unknown');
    current(body['expected_revision'], paper.current_revision);
    const kind: Kind = kinds[name];
    const fault = kind.fault?.(the, paper);
    if (!fault) kind.approved?.effect?.(the, paper);
    // A rejection doesn't mention the approved data, so that of an earlier approval remains. The
    // reason is put in the language in which the paper was handed in.
    const decided = fault
      ? { state: 'REJECTED', reason: textIn(fault, paper.language ?? 'en') }
      : { state: kind.approved?.state ?? 'APPROVED', reason: null, approved: paper.data };
    return shown(request, kind, move(the(papers)[name], paper, decided));
  }),
];

/*
 * Keeps on which terms each person works as a courier or a karvo, and answers whether a job's cash
 * is within them. The settings lie in one shared map; whoever has saved nothing yet reads atFirst.
 * Saving replaces the whole entry, one revision higher.
 */
import type { WorkSettings } from '../../src/runtime/records/runners';
import { moneyIn } from '../books/money';
import { current, type Operation, put, read } from '../operation';
import { isMore } from '../stock/amounts';
import type { Reach } from '../world';

type Work = 'courier' | 'karvo';
type Settings = { readonly [Name in keyof WorkSettings]-?: NonNullable<WorkSettings[Name]> };

/**
 * It isn't stored for anybody, but its revision counts: the first save has to name 1 and stores 2.
 */
const atFirst: Settings = { revision: 1, context_generation: 1, accepts_work: true, purchase_cash: '' };
const settings = () => new Map<string, Settings>();
/**
 * The kind of work is part of the key, so one person can take work as a courier and decline it as
 * a karvo.
 */
const keyOf = (work: Work, user: string): string => `${work} ${user}`;

/** How somebody works now as a courier or a market runner. */
export const settingsOf = ({ the }: Reach, work: Work, user: string): Settings => the(settings).get(keyOf(work, user)) ?? atFirst;

/** Whether somebody can be asked for work that takes so much money. */
export function takesOn(reach: Reach, work: Work, user: string, cash: string): boolean {
  const { accepts_work, purchase_cash } = settingsOf(reach, work, user);
  return accepts_work && (!purchase_cash || !isMore(cash, purchase_cash));
}

/**
 * Nothing is merged with the last settings: leaving out accepts_work stops the work, and leaving
 * out purchase_cash lifts the limit.
 */
function save(request: Operation, work: Work): Settings {
  const { the, actor, body } = request;
  const { revision: last } = settingsOf(request, work, actor.id);
  current(body['revision'], last);
  const revision = last + 1;
  const purchase_cash = body['purchase_cash'] ? moneyIn(body['purchase_cash']) : '';
  const next = { revision, context_generation: revision, accepts_work: body['accepts_work'] === true, purchase_cash };
  the(settings).set(keyOf(work, actor.id), next);
  return next;
}

/** On which terms somebody works for others. */
export const working = (['courier', 'karvo'] as const).flatMap(work => [
  read(`/${work}/me`, request => settingsOf(request, work, request.actor.id)),
  put(`/${work}/context`, request => save(request, work)),
]);

import type { WorkSettings } from '../../src/runtime/records/runners';
import { moneyIn } from '../books/money';
import { current, type Operation, put, read } from '../operation';
import { isMore } from '../stock/amounts';
import type { World } from '../world';

type Settings = { readonly [Name in keyof WorkSettings]-?: NonNullable<WorkSettings[Name]> };

const atFirst: Settings = { revision: 1, context_generation: 1, accepts_work: true, purchase_cash: '' };
const settings = () => new Map<string, Settings>();

/** How a courier or a market runner works now. */
export const settingsOf = ({ the }: Pick<World, 'the'>, user: string): Settings => the(settings).get(user) ?? atFirst;

/** Whether somebody can be asked for work that takes so much money. */
export function takesOn(reach: Pick<World, 'the'>, user: string, cash: string): boolean {
  const { accepts_work, purchase_cash } = settingsOf(reach, user);
  return accepts_work && (!purchase_cash || !isMore(cash, purchase_cash));
}

const shown = (request: Operation): Settings => settingsOf(request, request.actor.id);

function save(request: Operation): Settings {
  const { the, actor, body } = request;
  const { revision: last } = shown(request);
  current(body['revision'], last);
  const revision = last + 1;
  const purchase_cash = body['purchase_cash'] ? moneyIn(body['purchase_cash']) : '';
  const next = { revision, context_generation: revision, accepts_work: body['accepts_work'] === true, purchase_cash };
  the(settings).set(actor.id, next);
  return next;
}

/** On which terms somebody works for others. */
export const working = [read('/courier/me', shown), put('/courier/context', save), read('/karvo/me', shown), put('/karvo/context', save)];

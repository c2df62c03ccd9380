/*
 * Reads single fields out of a request body and gives back a cleaned value. A text, word, time or
 * currency that doesn't fit ends in a 422 named after its field.
 */
import { businessDateReady } from '../../src/base/dates';
import { type Body, refuse } from '../router';
import { type Known, moneyIn } from './money';

/** What a request says in a field that it has to fill in. */
export const textIn = (body: Body, name: string): string => {
  // Text beyond 500 characters is cut, not refused, once the blanks around it are gone.
  const text = body[name];
  return typeof text === 'string' && text.trim() ? text.trim().slice(0, 500) : refuse(422, `${name}_required`);
};

export function wordIn<const Word extends string>(body: Body, name: string, ...words: readonly Word[]): Word {
  return words.find(word => word === body[name]) ?? refuse(422, `${name}_required`);
}

/**
 * Comes out in UTC, whatever offset the time was given with.
 */
export const instantIn = (body: Body, name: string): string => {
  const text = textIn(body, name);
  return businessDateReady(text) ? new Date(text).toISOString() : refuse(422, `${name}_required`);
};

/** Money that somebody knows, or doesn't. */
export const knownIn = (body: Body, name: string): Known => (body[name] === null || body[name] === undefined ? null : moneyIn(body[name]));

export const currencyIn = ({ currency_code }: Body): string =>
  typeof currency_code === 'string' && /^[A-Z]{3}$/.test(currency_code) ? currency_code : refuse(422, 'currency_code_required');

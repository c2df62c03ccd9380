import { amountOf, type Collection } from '../orders/collection';
import type { Portion } from '../orders/order';
import { givenOut } from '../orders/portions';
import type { World } from '../world';
import type { Code } from './codes';

/** How far two people are who stand before each other: one gives goods away, the other collects them. */
export type Meeting = {
  /** Who gives the goods away, and how often that or the person at the counter has changed. */
  releasing?: string;
  revision: number;
  /** Who has recognised the other. */
  readonly seenBy: Set<string>;
  authorized: boolean;
  pickup?: Code;
  /** The collector's word that the money was given, and whose word it is that it came. */
  paid?: string;
  cashier?: string;
  receipt?: Code;
  receiptRead: boolean;
};

const meetings = () => new Map<string, Meeting>();

/** Cash for goods that a buyer fetches themselves, as they and the counter have seen it. */
export function paidAtCounter(the: World['the'], portion: Portion) {
  const { paid, receiptRead } = meetingOf(the, { portion });
  if (!paid || portion.terms.collector !== 'BUYER') return undefined;
  return { id: paid, amount: amountOf(portion), state: receiptRead ? 'RECIPIENT_CONFIRMED_RECEIVED' : 'PAYER_REPORTED_SENT' };
}

/** Whoever comes in place of somebody else begins anew. */
export function meetingOf(the: World['the'], { portion: { id, terms } }: Pick<Collection, 'portion'>): Meeting {
  const key = `${id} ${terms.collector}`;
  const met = the(meetings).get(key) ?? { revision: 0, seenBy: new Set(), authorized: false, receiptRead: false };
  the(meetings).set(key, met);
  return met;
}

/** Whether some of it has left its seller, or was paid for at the counter. */
export const isSold = (the: World['the'], portion: Portion): boolean =>
  givenOut.includes(portion.status) || portion.packages.some(({ handed_over }) => handed_over) || meetingOf(the, { portion }).paid !== undefined;

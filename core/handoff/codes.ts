import { randomInt, randomUUID } from 'node:crypto';
import type { PrivateCode } from '../../src/runtime/records/handoff';
import { signal } from '../../src/base/signal';
import { guesses } from '../guesses';
import type { Body } from '../router';
import type { Reach } from '../world';
import { qrImage } from './picture';

/** Six digits that one person shows another, good for one purpose and a short time. */
export type Code = {
  readonly id: string;
  readonly purpose: string;
  readonly digits: string;
  /** Milliseconds since 1970. */
  ends: number;
  guesses: number;
  /** Its owner has had a look at it. */
  shown: boolean;
};

const mostGuesses = 5;

/** The codes that people show each other. What others of the market show is told, too: whoever tries it may have no second phone. */
class ShownCodes {
  readonly told = signal<string>();
  readonly latest = new Map<string, string>();
  private open: readonly Code[] = [];
  private seconds = 300;

  make(purpose: string): Code {
    const digits = String(randomInt(1_000_000)).padStart(6, '0');
    const code = { id: randomUUID(), purpose, digits, ends: Date.now() + this.seconds * 1000, guesses: 0, shown: false };
    this.open = [...this.open.filter(isOpen), code];
    return code;
  }

  /** Codes are good for so long from now on, also those that are open. */
  last(seconds: number): void {
    this.seconds = seconds;
    for (const code of this.open.filter(isOpen)) code.ends = Date.now() + seconds * 1000;
  }

  show(who: string, order: string, { digits }: Code): void {
    this.latest.set(who, digits);
    this.told.notify(`${who} shows the code ${digits} for order #${order.slice(-8).toUpperCase()}`);
  }

  /** Nobody gets a message from the demo market: it is told instead. */
  send(who: string, phone: string, { digits }: Code): void {
    this.latest.set(who, digits);
    this.told.notify(`Message to ${phone}: ${digits} is your code for ZUNA`);
  }
}

export const shownCodes = () => new ShownCodes();

export const isOpen = (code: Code | undefined): code is Code =>
  code !== undefined && code.ends > Date.now() && code.guesses < mostGuesses;

export const challengeOf = (code: Code | undefined) =>
  code && { challenge_id: code.id, state: isOpen(code) ? 'AWAITING' : 'EXPIRED' };

type Guess = Reach & { readonly actor: { readonly id: string }; readonly body: Body };

/** Whether somebody has read the code right. Wrong guesses count for the code, and for whoever makes them at any. */
export function isRight({ the, actor, body }: Guess, code: Code | undefined): boolean {
  if (!isOpen(code) || body['challenge_id'] !== code.id) return false;
  const takeBack = the(guesses).begin(`codes ${actor.id}`);
  code.guesses += 1;
  if (body['code'] !== code.digits) return false;
  takeBack();
  return true;
}

/** The code as the phone of its owner shows it. */
export function secretOf(code: Code): PrivateCode {
  code.shown = true;
  const { purpose, id, digits, ends } = code;
  return {
    code: digits,
    qr_content_base64: qrImage(['ZUNA2', purpose, id, digits].join(':')).toString('base64'),
    purpose,
    deadline: new Date(ends).toISOString(),
  };
}

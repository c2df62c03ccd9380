import type { User } from './accounts';
import { digest } from './digest';
import { type Body, refuse } from './router';

type Writer = Pick<User, 'id' | 'keeper'>;
type Asked = { readonly method: string; readonly path: string; readonly body: Body };

/** What a write did, under the key that its sender gave it. */
type Effect = {
  readonly key: string;
  readonly actor: string;
  readonly method: string;
  readonly path: string;
  readonly digest: string;
  /** As JSON. */
  answer: string;
};

const digestOf = ({ method, path, body }: Asked): string => digest(method, path, body);

/** So many characters of what one person was answered are kept: more than anybody can still be waiting for. */
const mostKept = 1_000_000;

/** Every effect, for good: the same key never acts twice. */
export class Ledger {
  private readonly effects = new Map<string, Effect>();
  /** What each person was answered last, the oldest first. */
  private readonly answered = new Map<string, { readonly effects: Effect[]; size: number }>();
  /** How much is kept in each name, in characters of JSON. */
  private readonly taken = new Map<string, number>();

  /** With how much is left for all. */
  constructor(private left: number) {}

  readonly list = (): readonly Effect[] => [...this.effects.values()];
  readonly find = (actor: string, key: string): Effect | undefined => this.effects.get(`${actor} ${key}`);
  readonly isSame = (effect: Effect, asked: Asked): boolean => effect.digest === digestOf(asked);

  /** Acts, or gives the answer of the time when it did. `act` is one step: nothing else happens meanwhile. */
  once(writer: Writer, key: string, asked: Asked, act: () => Body): Body {
    const { id: actor, keeper } = writer;
    const effect = this.find(actor, key);
    if (effect) return this.isSame(effect, asked) ? this.answerOf(effect) : refuse(409, 'idempotency_key_reuse_conflict');
    // Nobody has more than a fourth of what is left: so others always find some.
    if ((this.taken.get(keeper) ?? 0) > this.left / 4) return refuse(409, 'room_full');
    const { method, path } = asked;
    const done = { key, actor, method, path, digest: digestOf(asked), answer: JSON.stringify(act()) };
    const answer = this.answerOf(done);
    this.effects.set(`${actor} ${key}`, done);
    this.keep(done);
    this.take(writer, [key, asked]);
    return answer;
  }

  /** Counts what a person has the service keep. */
  take({ keeper }: Writer, kept: unknown): void {
    const size = JSON.stringify(kept).length;
    this.taken.set(keeper, (this.taken.get(keeper) ?? 0) + size);
    this.left -= size;
  }

  readonly answerOf = ({ answer }: Effect): Body => JSON.parse(answer);

  private keep(effect: Effect): void {
    const last = this.answered.get(effect.actor) ?? { effects: [], size: 0 };
    this.answered.set(effect.actor, last);
    last.effects.push(effect);
    last.size += effect.answer.length;
    while (last.size > mostKept) {
      const oldest = last.effects.shift()!;
      last.size -= oldest.answer.length;
      oldest.answer = '{}';
    }
  }
}

export const ledger = () => new Ledger(800_000_000);

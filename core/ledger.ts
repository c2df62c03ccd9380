import { createHash } from 'node:crypto';
import { type Body, refuse } from './router';

type Asked = { readonly method: string; readonly path: string; readonly body: Body };

/** What a write did, under the key that its sender gave it. */
type Effect = {
  readonly key: string;
  readonly actor: string;
  readonly method: string;
  readonly path: string;
  readonly digest: string;
  readonly answer: Body;
};

const digestOf = ({ method, path, body }: Asked): string =>
  createHash('sha256').update(JSON.stringify([method, path, body])).digest('hex');

/** Every effect, for good: the same key never acts twice. */
class Ledger {
  private readonly effects = new Map<string, Effect>();

  readonly list = (): readonly Effect[] => [...this.effects.values()];
  readonly find = (actor: string, key: string): Effect | undefined => this.effects.get(`${actor} ${key}`);
  readonly isSame = (effect: Effect, asked: Asked): boolean => effect.digest === digestOf(asked);

  /** Acts, or gives the answer of the time when it did. `act` is one step: nothing else happens meanwhile. */
  once(actor: string, key: string, asked: Asked, act: () => Body): Body {
    const effect = this.find(actor, key);
    if (effect) return this.isSame(effect, asked) ? effect.answer : refuse(409, 'idempotency_key_reuse_conflict');
    const { method, path } = asked;
    const answer = structuredClone(act());
    this.effects.set(`${actor} ${key}`, { key, actor, method, path, digest: digestOf(asked), answer });
    return answer;
  }
}

export const ledger = () => new Ledger();

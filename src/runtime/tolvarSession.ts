import { ensure } from '../base/failure';
import { errorCode } from './errorCode';
import { failureMessage, isDenied } from './failure';
import type { Owner } from './owner';
import type { RuntimeContext } from './runtime';

/** A screen's part in the marketplace. It may act while there is an `actor` and it is `active`. */
export type TolvarSessionState = {
  readonly actor: string | null;
  /** The auth generation under which the actor entered. */
  readonly generation: number | null;
  readonly active: boolean;
  /** Grows with every entry: what was read before may be old. */
  readonly revision: number;
  /** "tolvar.denied", or the code of a failure after which the entry is tried again. */
  readonly error: string | null;
  /** Enters now, where that has failed and would only be tried again later. */
  readonly hurry?: (() => void) | undefined;
  readonly account?: { readonly full_name?: string; readonly phone?: string; readonly country_code?: string };
};

type Update = (previous: TolvarSessionState) => TolvarSessionState;
type Foreground = { isForeground(): boolean; onForeground(listener: (active: boolean) => void): () => void };

/** The account roles that may take part in each context. */
const roles: Readonly<Record<RuntimeContext, readonly string[]>> = {
  BUYER: ['passenger', 'driver'],
  SELLER: ['passenger', 'driver'],
  COURIER: ['driver'],
  KARVO: ['driver'],
};

const roleDenied = 'TOLVAR_ACTOR_SCOPE_DENIED';
const retryAfter = 15000;

export const firstSessionState = (active: boolean): TolvarSessionState => ({
  actor: null,
  generation: null,
  active,
  revision: 0,
  error: null,
});

/** Whether it has yet to be learnt who acts. */
export const isEntering = ({ actor, error }: TolvarSessionState): boolean => actor === null && error === null;

/**
 * Keeps the runtime entered for one screen: from now until the returned operation ends it, while the app is in front,
 * and anew after every change of the account session.
 */
export function takePart(
  { runtime, unfinished, authGeneration, subscribeAuth, mobileSessionScope, currentUser, watchProtocol }: Owner,
  context: RuntimeContext,
  { isForeground, onForeground }: Foreground,
  update: (change: Update) => void,
): () => void {
  let inFront = isForeground();
  let attempt = 0;
  let retry: ReturnType<typeof setTimeout> | undefined;
  let endWatch: (() => void) | undefined;

  /** Ends the attempt under way, and the wait for another. */
  function halt() {
    attempt += 1;
    clearTimeout(retry);
    retry = undefined;
    endWatch?.();
    endWatch = undefined;
  }

  const hurry = () => void (retry && enter());

  function enterLater() {
    retry = setTimeout(enter, retryAfter);
    // A word from the server says that it can be reached again.
    endWatch ??= watchProtocol(hurry, () => undefined);
  }

  async function enter() {
    clearTimeout(retry);
    retry = undefined;
    const own = (attempt += 1);
    const generation = authGeneration();
    try {
      const user = await currentUser();
      if (attempt !== own || authGeneration() !== generation) return;
      ensure(roles[context].includes(user.role), roleDenied);
      halt();
      unfinished.open(user.id);
      runtime.enter({ actor: user.id, authGeneration: generation, context });
      update(({ revision }) => ({
        actor: user.id,
        generation,
        active: true,
        revision: revision + 1,
        error: null,
        account: { full_name: user.full_name, phone: user.phone, country_code: user.country_code },
      }));
    } catch (failure) {
      if (attempt !== own) return;
      const denied = isDenied(failure) || failureMessage(failure) === roleDenied;
      update(previous => ({ ...previous, active: true, error: denied ? 'tolvar.denied' : errorCode(failure), hurry }));
      if (denied) halt();
      else enterLater();
    }
  }

  runtime.leave();
  update(previous => ({ ...previous, actor: null, generation: null, active: inFront }));
  if (inFront) void enter();

  let signedIn = mobileSessionScope();
  const endAuth = subscribeAuth(() => {
    const before = signedIn;
    signedIn = mobileSessionScope();
    // A session that was only renewed is still the same person's: they wait as they do after a phone call.
    const person = signedIn && signedIn === before ? {} : { actor: null, generation: null };
    halt();
    runtime.leave();
    update(previous => ({ ...previous, ...person, active: false }));
    if (inFront) void enter();
  });
  const endForeground = onForeground(active => {
    inFront = active;
    halt();
    runtime.foreground(false);
    update(previous => ({ ...previous, active: false }));
    if (inFront) void enter();
  });

  return () => {
    halt();
    endAuth();
    endForeground();
    runtime.leave();
  };
}

import { ensure } from '../base/failure';
import { fieldsOf, type Json } from '../base/json';
import { monotonicNow } from '../platform/clock';
import { failureMessage, isDenied } from './failure';
import { dropCopies, type Projection, projections } from './lastKnown';
import type { Presence } from './presence';
import type { Reads } from './reads';
import type { Shelf } from './shelf';

/** A commerce search that a screen shows, and for whom. */
export type CommerceChangeSubscription = {
  readonly projection: Projection;
  readonly actor: string;
  readonly generation: number;
  readonly country?: string;
  readonly city?: string;
  readonly business?: string;
};

const period = 5000;
const longestSilence = 30000;
const otherScope = 'COMMERCE_CHANGE_SCOPE_INVALID';

/** Whether two places are the same; an empty text is none. */
const same = (one: unknown, other: unknown) => (one || null) === (other || null);

/** The generation that an answer names for what is watched. */
function generationIn(answer: Json, watched: CommerceChangeSubscription): string {
  const { actor_user_id, projection, scope, generation } = fieldsOf(answer);
  const { country_code, city_id, business_id } = fieldsOf(scope);
  const isOurs =
    actor_user_id === watched.actor &&
    projection === watched.projection &&
    same(country_code, watched.country) &&
    same(city_id, watched.city) &&
    same(business_id, watched.business);
  ensure(isOurs && typeof generation === 'string' && /^[0-9a-f]{32,64}$/.test(generation), otherScope);
  return generation;
}

/**
 * Asks every few seconds whether what one screen shows has changed. A change is told when the generation moves, when
 * the feed comes back, and at the latest after half a minute. One answer lost on a bad line is no news yet.
 */
function createRevisionObserver(read: (watched: CommerceChangeSubscription) => Promise<Json>) {
  let end: (() => void) | undefined;
  const stop = () => end?.();

  function bind(watched: CommerceChangeSubscription, changed: () => void, denied: () => void, silent?: () => void): () => void {
    stop();
    let live = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let seen: string | undefined;
    let toldAt = 0;
    let missed = 0;
    const unbind = () => {
      live = false;
      clearTimeout(timer);
    };

    async function poll() {
      try {
        const generation = generationIn(await read(watched), watched);
        if (!live) return;
        const isFirst = seen === undefined && !missed;
        const isNews = generation !== seen || missed > 0 || monotonicNow() - toldAt >= longestSilence;
        missed = 0;
        if (isNews) [seen, toldAt] = [generation, monotonicNow()];
        if (isNews && !isFirst) changed();
      } catch (failure) {
        if (!live) return;
        if (isDenied(failure) || failureMessage(failure) === otherScope) {
          unbind();
          return denied();
        }
        missed += 1;
        if (missed === 2) silent?.();
      }
      if (live) timer = setTimeout(poll, period);
    }

    end = unbind;
    void poll();
    return unbind;
  }

  return { bind, stop };
}

/** Watches one commerce search at a time, for as long as nobody enters, leaves or turns away. */
export function createCommerceChanges(presence: Presence, reads: Reads, shelf: Shelf) {
  const observer = createRevisionObserver(({ projection, country, city, business }) =>
    reads.read('/commerce-map/changes', { projection, country_code: country, city_id: city, business_id: business }),
  );
  presence.onMove(observer.stop);

  return function observeCommerce(
    watched: CommerceChangeSubscription,
    changed: () => void,
    denied: () => void,
    silent?: () => void,
  ): () => void {
    const { scope } = presence.guard();
    const isOurs = watched.actor === scope.actor && projections[watched.projection] === scope.context;
    ensure(isOurs, 'COMMERCE_OBSERVER_CONTEXT_REQUIRED');
    const end = () => {
      void dropCopies(shelf, watched.projection, scope);
      denied();
    };
    return observer.bind(watched, changed, end, silent);
  };
}

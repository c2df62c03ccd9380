/** What all who show the offers of one runtime share. It goes with the runtime. */

type End = () => void;
type Host = { readonly begin: () => End; end?: End };

const lines = new WeakMap<object, Set<Host>>();

/** Of all hosts of a runtime one is at work; when it leaves, the next begins. Gives the operation that leaves. */
export function inTurn(runtime: object, begin: () => End): End {
  const line = lines.get(runtime) ?? new Set();
  lines.set(runtime, line);
  const callFirst = () => {
    const [first] = line;
    if (first) first.end ??= first.begin();
  };
  const host: Host = { begin };
  line.add(host);
  callFirst();
  return () => {
    line.delete(host);
    host.end?.();
    callFirst();
  };
}

const most = 128;
const memories = new WeakMap<object, { readonly whose: string; readonly keys: Set<string> }>();

/** The offers that somebody has been shown already. Only the latest are remembered, and only for who acts now. */
export function seenOffers(runtime: object, whose: string) {
  const known = memories.get(runtime);
  const { keys } = known?.whose === whose ? known : { keys: new Set<string>() };
  memories.set(runtime, { whose, keys });
  return {
    has: (key: string) => keys.has(key),
    add(key: string) {
      keys.add(key);
      const [oldest] = keys;
      if (keys.size > most && oldest !== undefined) keys.delete(oldest);
    },
  };
}

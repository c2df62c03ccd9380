import { useEffect, useEffectEvent, useState } from 'react';
import { deadline } from '../../base/deadline';
import { identity } from '../../base/ids';
import { monotonicNow } from '../../platform/clock';
import { useKeyed } from './useKeyed';

/** An answer, and the server's times between which it counts; without an end it counts until the next one. */
export type Timed<Value> = { readonly value: Value; readonly from?: string; readonly until?: string | null | undefined };

type Reading<Value> = {
  readonly state: 'loading' | 'current' | 'stale' | 'failed';
  /** There while it is current. */
  readonly value?: Value;
  /** When it ends, on the monotonic clock. */
  readonly end?: number;
  /** The question to which this was the answer. */
  readonly answered?: string;
};

type Options = { /** Asks nothing for now; what is there stays as long as it counts. */ paused?: boolean };

/**
 * Reads what counts for a limited time, drops it when that is over, and reads it again. Without a key nothing is read;
 * under another one the reading starts anew. `read` may ask whether its answer is still wanted.
 */
export function useTimedRead<Value>(
  key: string | undefined,
  read: (wanted: () => boolean) => Promise<Timed<Value>>,
  { paused = false }: Options = {},
) {
  const [{ state, value, end, answered }, hold] = useKeyed<Reading<Value>>(key ?? '', { state: 'loading' });
  const [round, setRound] = useState(0);
  const question = key === undefined ? undefined : identity(key, round);
  const asking = paused || answered === question ? undefined : question;
  const again = () => setRound(latest => latest + 1);
  const show = useEffectEvent(hold);

  const ask = useEffectEvent(async (wanted: () => boolean): Promise<Reading<Value>> => {
    const began = monotonicNow();
    const { value, from = '', until } = await read(wanted);
    if (!until) return { state: 'current', value };
    const end = began + Date.parse(until) - Date.parse(from);
    return end > monotonicNow() ? { state: 'current', value, end } : { state: 'stale' };
  });
  useEffect(() => {
    if (asking === undefined) return undefined;
    let wanted = true;
    const settle = (reading: Reading<Value>) => wanted && show({ ...reading, answered: asking });
    ask(() => wanted).then(settle, () => settle({ state: 'failed' }));
    return () => void (wanted = false);
  }, [asking]);

  const expire = useEffectEvent(() => {
    hold({ state: 'stale', answered });
    again();
  });
  useEffect(() => {
    if (end === undefined) return undefined;
    return deadline(monotonicNow, end - monotonicNow(), () => expire());
  }, [end]);

  /** The answer turned out to be of no use. */
  const reject = () => hold({ state: 'failed', answered });
  return { state, value, reading: asking !== undefined, again, reject };
}

/*
 * Exposes the garbage collector and measures how far memory rises above a collected baseline:
 * start must come first to set that baseline, look may raise the peak, and grown subtracts.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';

setFlagsFromString('--expose-gc');
const collectGarbage = runInNewContext('gc') as () => void;

function used(): number {
  const { heapUsed, external } = process.memoryUsage();
  return heapUsed + external;
}

/** The most memory that was in use whenever somebody looked. */
export function memoryWatch() {
  let before = 0;
  let most = 0;
  return {
    start() {
      collectGarbage();
      before = most = used();
    },
    look: () => void (most = Math.max(most, used())),
    grown: () => most - before,
  };
}

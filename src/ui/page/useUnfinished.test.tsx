/*
 * Follows a begun '12' through sendBegun and checks what is left of it once the write's fate is
 * known. Each row ends the write its own way; 'typed' in another form has to survive them all.
 */
import { expect, test } from 'vitest';
import type { PendingIntent } from '../../runtime/intent';
import { anOwner } from '../../testing/AtWork';
import { deferred } from '../../testing/deferred';
import { settleDrafts } from './useDraft';
import { sendBegun } from './useUnfinished';

const intent = { key: 'k1' } as PendingIntent;

test.each<[string, (answer: ReturnType<typeof deferred<void>>, begun: ReturnType<typeof anOwner>['unfinished']) => void, unknown]>([
  ['is answered', ({ resolve }) => resolve(), undefined],
  ['is refused', ({ reject }) => reject(new Error('refused')), '12'],
  ['was recorded, as is learnt after a restart', (_answer, begun) => settleDrafts(begun, intent, true), undefined],
  ['never arrived', (_answer, begun) => settleDrafts(begun, intent, false), '12'],
  ['is answered, when another could not be sent meanwhile', ({ resolve }, begun) => {
    // The second write's refusal puts 'typed' back, and only then is the first one answered.
    sendBegun(begun, 'ann', [{ thing: 'another form' }], () => Promise.reject(new Error('TOLVAR_MUTATION_IN_PROGRESS'))).catch(() => resolve());
  }, undefined],
  ['is answered, with something new typed since', ({ resolve }, begun) => (begun.set('ann', 'quantity', '5'), resolve()), '5'],
])('what was begun for a write that %s', async (_what, happens, left) => {
  const { unfinished } = anOwner({});
  unfinished.set('ann', 'quantity', '12');
  unfinished.set('ann', 'another form', 'typed');
  const answer = deferred<void>();
  const sending = sendBegun(unfinished, 'ann', [{ thing: 'quantity' }, { thing: 'never begun' }], () => answer.promise);
  // sendBegun marks what leaves before its first await, so { left: '12' } already stands here; a
  // '5' set now replaces the mark and is kept.
  happens(answer, unfinished);
  // The rows that settle through settleDrafts never answer the write, so the timeout ends the
  // wait.
  await Promise.race([sending.catch(() => undefined), new Promise(resolve => setTimeout(resolve))]);
  expect([unfinished.get('quantity'), unfinished.get('another form'), unfinished.get('never begun')]).toEqual([left, 'typed', undefined]);
});

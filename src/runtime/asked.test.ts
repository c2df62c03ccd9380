import { expect, test } from 'vitest';
import { aboutAsked } from './asked';

test.each<[object | undefined, object, boolean]>([
  [{ business_id: 'b', point_id: null }, { business_id: 'b', point_id: undefined }, true],
  [{ business_id: 'b' }, { business_id: 'b', point_id: null }, true],
  [{ business_id: 'b', point_id: 'p' }, { business_id: 'b', point_id: null }, false],
  [{}, { business_id: 'b' }, false],
  [undefined, {}, false],
])('whether %o is about %o: %s', (answer, asked, isMeant) => {
  const read = () => aboutAsked(answer, { ...asked });
  if (isMeant) expect(read()).toBe(answer);
  else expect(read).toThrow('TOLVAR_CURRENT_BINDING_REQUIRED');
});

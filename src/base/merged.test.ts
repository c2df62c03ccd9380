import { expect, test } from 'vitest';
import { merged } from './merged';

test('what was typed stays, whatever others have saved of the rest', () => {
  const seen = { name: 'Dill', size: { length: '10', width: '20' }, packs: ['box'], note: 'old' as string | undefined };
  const typed = { ...seen, name: 'Dill, washed', size: { length: '10', width: '25' } };
  const now = { name: 'Dill, fresh', size: { length: '12', width: '20' }, packs: ['box', 'crate'], note: undefined };
  expect(merged(typed, seen, now)).toEqual({ name: 'Dill, washed', size: { length: '12', width: '25' }, packs: ['box', 'crate'] });
});

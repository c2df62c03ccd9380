import { expect, test, vi } from 'vitest';
import { signal } from './signal';

test('a listener that fails keeps no other from hearing, and is told of after that', () => {
  const { subscribe, notify } = signal<string>();
  const heard = vi.fn();
  subscribe(() => {
    throw new Error('deaf');
  });
  subscribe(heard);
  expect(() => notify('news')).toThrow('deaf');
  expect(heard).toHaveBeenCalledWith('news');
});

// @vitest-environment node
import { expect, test } from 'vitest';
import { printable } from './printable';

// The line break and U+202E form one run, so they become one space.
test('what people type steers no terminal', () => {
  expect(printable('Зарина\u001b[2J\r\n\u202eadmin')).toBe('Зарина [2J admin');
});

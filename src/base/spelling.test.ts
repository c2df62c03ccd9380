import { expect, test } from 'vitest';
import { says } from './spelling';

test.each([
  ['свекла', 'Свёкла', true],
  ['сабзи', 'Сабзӣ', true],
  ['чормагз', 'Чормағз', true],
  ["ko'k  piyoz", 'Ko‘k piyoz', true],
  ['sandia', 'Sandía', true],
  ['dill spring', 'Spring dill', true],
  ['spring onions', 'Spring dill', false],
  [' ', '', true],
  ['dill', '', false],
])('%j finds %j: %s', (typed, name, isFound) => expect(says(typed, [null, name])).toBe(isFound));

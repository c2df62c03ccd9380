import { expect, test } from 'vitest';
import { begins, says } from './spelling';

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

test.each([
  ['арбуз', 'Харбуза', false],
  ['анор', 'Супермаркет «Анор»', true],
  ['piyoz ko', 'Ko‘k piyoz', true],
  ['', '', true],
])('%j begins %j: %s', (typed, name, isFound) => expect(begins(typed, [null, name])).toBe(isFound));

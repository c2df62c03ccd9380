/*
 * Checks which texts handoffCode takes as the answer to one MONEY_RECEIPT question, and which make
 * it throw.
 */
import { expect, test } from 'vitest';
import { handoffCode } from './handoffCode';

const id = '0b8f6c1e-5f0a-4a53-9a2e-6b1c9f3d7e21';
const read = (text: string) => handoffCode(text, 'MONEY_RECEIPT', id);

test.each(['123456', `ZUNA2:MONEY_RECEIPT:${id}:123456`])('%s answers the question', text => {
  expect(read(text)).toEqual({ code: '123456', challenge_id: id });
});

// The changed id still has the right form, so it fails by the comparison with the question and not
// by the pattern.
test.each([
  ' 123456',
  '12345',
  `ZUNA2:GOODS_RECEIPT:${id}:123456`,
  `ZUNA2:MONEY_RECEIPT:${id.replace('0', '1')}:123456`,
  `ZUNA2:MONEY_RECEIPT:${id}:123456:7`,
  `ZUNA2:MONEY_RECEIPT:${id}:12345`,
  `ZUNA1:MONEY_RECEIPT:${id}:123456`,
])('%s answers another one, or none', text => {
  expect(() => read(text)).toThrow('PURPOSE_CODE_INVALID');
});

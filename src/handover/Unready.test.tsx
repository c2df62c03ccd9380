/*
 * Checks which words Unready picks for a reason, and that a missing code is brought into view. A
 * refusal reads differently by the prop that it came through, while a lost connection reads the
 * same through both.
 */
import { render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { RevealContext } from '../ui/hooks/reveal';
import { Unready } from './Unready';

const refusal = { response: { status: 409 } };
/**
 * No response came back, so this counts as a lost connection and not as the server's refusal.
 */
const deadSpot = { request: {}, code: 'ERR_NETWORK' };

test.each([
  ['the two can’t go on', { failure: refusal, code: undefined }, /^Current verified working profile or assignment is missing/],
  ['a code has run out', { code: refusal }, /^The code expired/],
  ['the line is gone', { failure: deadSpot, code: undefined }, 'Could not update details.'],
  ['the line was gone for a code', { code: deadSpot }, 'Could not update details.'],
])('that %s is said in its own words', (_what, why, text) => {
  render(<Unready {...why} />);
  expect(screen.getByText(text)).toBeTruthy();
});

test('whoever has asked for a code sees why there is none, wherever they are on the page', () => {
  const reveal = vi.fn();
  render(
    <RevealContext value={reveal}>
      <Unready code={refusal} />
    </RevealContext>,
  );
  expect(reveal).toHaveBeenCalledOnce();
});

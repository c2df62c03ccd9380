/*
 * Checks that PurposeCodeEntry has a code verified once when the camera reports it twice in a row.
 * The camera is replaced by a mock that hands its callback to the test.
 */
import { act, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { deferred } from '../../testing/deferred';
import type { CodeFailure } from './handoffCode';
import { PurposeCodeEntry } from './PurposeCodeEntry';

/**
 * It is set when the mocked camera renders, so scanning has to be opened before it can be called.
 */
let see: (text: string) => void;
vi.mock('../../ui/media/CodeCamera', () => ({
  CodeCamera({ onCode }: { onCode: (text: string) => void }) {
    see = onCode;
    return null;
  },
}));

test('a code that the camera tells twice is checked once', async () => {
  const answer = deferred<CodeFailure | undefined>();
  // A second check beside the first one is refused.
  const onVerify = vi.fn(async (): Promise<CodeFailure | undefined> => 'notCompleted').mockReturnValueOnce(answer.promise);
  const challenge = { challenge_id: '1', state: 'AWAITING' };
  render(<PurposeCodeEntry purpose="PICKUP_AUTHORIZATION" challenge={challenge} disabled={false} onVerify={onVerify} />);
  act(() => screen.getByRole('button', { name: 'Scan pickup QR' }).click());
  await act(async () => {
    see('123456');
    see('123456');
  });
  // A second check would have answered notCompleted, and this text would be there.
  expect(screen.queryByText(/^Verification did not complete/)).toBeNull();
  await act(async () => answer.resolve('invalid'));
  screen.getByText(/^This code does not match/);
  expect(onVerify.mock.calls).toEqual([[{ code: '123456', challenge_id: '1' }]]);
});

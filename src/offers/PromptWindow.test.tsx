import { act, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { PromptWindow } from './PromptWindow';

/**
 * Set when an observer is made, so it can be called only after a window was rendered; a later
 * observer replaces it.
 */
let grow: () => void;

/** Tells of every box that it watches when the test lets the window grow. */
class Boxes {
  private readonly boxes: { target: Element }[] = [];
  constructor(tell: (changed: readonly { target: Element }[]) => void) {
    // The list is read when grow() is called, so boxes that were added after the constructor are
    // told too.
    grow = () => tell(this.boxes);
  }
  observe(target: Element) {
    this.boxes.push({ target });
  }
  unobserve() {}
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('ResizeObserver', Boxes);
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

function takesTouches(after: number): boolean {
  act(() => vi.advanceTimersByTime(after));
  const above = [];
  // A single blocked ancestor is enough to keep touches away, so the whole chain up to the root is
  // looked at.
  for (let part: Element | null = screen.getByText('Close'); part; part = part.parentElement) above.push(part);
  return above.every(part => getComputedStyle(part).pointerEvents !== 'none');
}

test('a finger that was on its way to something else presses nothing in a window that has just come, or grown', () => {
  render(<PromptWindow title="Offer" closeLabel="Close" closing onClose={() => undefined} foot={null} />);
  // The two waits add up: the first looks at 100 ms, within the 400 ms of settling, the second at
  // 500 ms, after it.
  expect([takesTouches(100), takesTouches(400)]).toEqual([false, true]);
  grow();
  expect([takesTouches(100), takesTouches(400)]).toEqual([false, true]);
});

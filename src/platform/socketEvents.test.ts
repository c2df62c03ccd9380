/*
 * Ends a socket through close or abandon before it opens, then opens it, and checks that listen
 * shuts it at once without telling `opened`.
 */
import { expect, test, vi } from 'vitest';
import { listen } from './socketEvents';

/** As a phone has it: `close` does nothing before the socket is open. */
class PhoneSocket extends EventTarget {
  isOpen = false;
  open() {
    this.isOpen = true;
    this.dispatchEvent(new Event('open'));
  }
  close() {
    if (!this.isOpen) return;
    this.isOpen = false;
    this.dispatchEvent(new Event('close'));
  }
}

// The number counts calls of `closed`: close leaves the handlers attached, so one arrives; abandon
// detaches them first, so none does.
test.each([
  ['close', 1],
  ['abandon', 0],
] as const)('%s also ends a socket that is still connecting', (end, told) => {
  const phone = new PhoneSocket();
  const events = { opened: vi.fn(), message: vi.fn(), failed: vi.fn(), closed: vi.fn() };
  listen(phone as unknown as WebSocket, events)[end]();
  phone.open();
  expect(phone.isOpen).toBe(false);
  expect([events.opened.mock.calls.length, events.closed.mock.calls.length]).toEqual([0, told]);
});

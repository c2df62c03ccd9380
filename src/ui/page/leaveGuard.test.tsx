/*
 * Checks when unsaved work holds a person back. Each test renders a screen whose Back button asks
 * the leave guard first, and `gone` counts how often the way out was really taken.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { type ComponentType, useState } from 'react';
import { expect, test, vi } from 'vitest';
import { type RegisterLeaveGuard, useLeaving } from './leaveGuard';
import { Unsaved } from './unsaved';

/**
 * The async `act` lets the promises that a press starts, such as a save, settle before the next
 * expectation.
 */
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));

/** A page that saves on the way out, which its person may not do: while it tries, it is busy. */
function Page({ register }: { register: RegisterLeaveGuard }) {
  const [typed, type] = useState(true);
  const [busy, setBusy] = useState(false);
  // Goes busy, waits one step and answers false, which means not saved: the leaving that asked for
  // it doesn't go through.
  const save = async () => {
    setBusy(true);
    await Promise.resolve();
    setBusy(false);
    return false;
  };
  // Discarding clears `typed`, so the page is no longer dirty and the next Back meets no
  // resistance.
  return <Unsaved dirty={typed} waiting={busy} register={register} save={save} discard={() => type(false)} />;
}

/** A screen with this part, and a way out of it. */
function leaving(Part: ComponentType<{ register: RegisterLeaveGuard }>) {
  const gone = vi.fn();
  function Screen() {
    const { registerLeaveGuard, leave } = useLeaving();
    return (
      <>
        <button type="button" onClick={() => leave(gone)}>
          Back
        </button>
        <Part register={registerLeaveGuard} />
      </>
    );
  }
  render(<Screen />);
  return gone;
}

test('who can’t save what they typed is told so at once, and can go without it', async () => {
  const gone = leaving(Page);
  await press('Back');
  expect(gone).not.toHaveBeenCalled();
  await press('tolvar.store.discard');
  expect(screen.queryByRole('button', { name: 'tolvar.store.discard' })).toBeNull();
  await press('Back');
  expect(gone).toHaveBeenCalledTimes(1);
});

test('what can be neither saved nor dropped keeps nobody who tries again', async () => {
  // With neither `save` nor `discard` given, the first Back is held and the second goes through.
  const gone = leaving(({ register }) => <Unsaved dirty stuck register={register} />);
  await press('Back');
  expect(gone).not.toHaveBeenCalled();
  await press('Back');
  expect(gone).toHaveBeenCalledTimes(1);
});

import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { type RegisterLeaveGuard, Unsaved, useLeaving } from './leaveGuard';

const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));

/** A page that saves on the way out, which its person may not do: while it tries, it is busy. */
function Page({ register }: { register: RegisterLeaveGuard }) {
  const [typed, type] = useState(true);
  const [busy, setBusy] = useState(false);
  const save = async () => {
    setBusy(true);
    await Promise.resolve();
    setBusy(false);
    return false;
  };
  return <Unsaved dirty={typed} waiting={busy} register={register} save={save} discard={() => type(false)} />;
}

test('who can’t save what they typed is told so at once, and can go without it', async () => {
  const gone = vi.fn();
  function Screen() {
    const { registerLeaveGuard, leave } = useLeaving();
    return (
      <>
        <button type="button" onClick={() => leave(gone)}>
          Back
        </button>
        <Page register={registerLeaveGuard} />
      </>
    );
  }
  render(<Screen />);
  await press('Back');
  expect(gone).not.toHaveBeenCalled();
  await press('tolvar.store.discard');
  expect(screen.queryByRole('button', { name: 'tolvar.store.discard' })).toBeNull();
  await press('Back');
  expect(gone).toHaveBeenCalledTimes(1);
});

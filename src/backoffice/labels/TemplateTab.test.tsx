/*
 * Drives useTemplateForm with a fake API that has only updateLabelTemplate, and a command that
 * hands the answer straight to the form's success callback. Both tests begin at revision 1 with
 * the name typed over, and later render the list again at revision 2. They differ in whose save
 * that second revision is.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { TolvarAPI } from '../../runtime/api';
import type { LabelTemplate } from '../../runtime/records/labels';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import type { Command } from '../../ui/page/useCommand';
import type { Work } from '../../ui/page/Workplace';
import { useTemplateForm } from './TemplateTab';

const small = (current_revision: number, rows: number): LabelTemplate => ({ id: 'small', current_revision, data: { name: 'Small', rows } });

/** The form of the small template, as it is read at first. */
function editing(updateLabelTemplate: (...sent: unknown[]) => unknown) {
  const owner = anOwner({});
  // Waits for the action before calling done, so a rejected update would leave the form open with
  // its draft.
  const run = async (act: (api: TolvarAPI) => unknown, done: (answer: unknown) => void) =>
    done(await act({ updateLabelTemplate } as Partial<TolvarAPI> as TolvarAPI));
  const view = renderHook(
    ({ template }) => useTemplateForm('ann', { actor: 'ann', business: 'shop' } as Work, { run } as unknown as Command, [template]),
    { initialProps: { template: small(1, 4) }, wrapper: ({ children }) => <OwnerContext value={owner}>{children}</OwnerContext> },
  );
  // Needs an act of its own: change must be taken from the render that follows begin, when the
  // draft is already that of 'small'.
  act(() => view.result.current.begin(small(1, 4)));
  act(() => view.result.current.change({ name: 'Mine' }));
  return view;
}

test('a template that somebody else has saved meanwhile is saved over theirs, with what was typed', async () => {
  const updateLabelTemplate = vi.fn();
  const { result, rerender } = editing(updateLabelTemplate);
  rerender({ template: small(2, 6) });
  act(() => result.current.draft.rebase());
  await act(async () => result.current.save());
  // The typed name is kept, while rows 6 and revision 2 come from the other save.
  const body = { template: expect.objectContaining({ name: 'Mine', rows: 6 }), expected_revision: 2, reason: expect.any(String) };
  expect(updateLabelTemplate.mock.calls).toEqual([['shop', 'small', body]]);
});

test('who opens a template again before it is read as they have saved it goes on from there', async () => {
  const { result, rerender } = editing(async () => null);
  await act(async () => result.current.save());
  act(() => result.current.begin(small(1, 4)));
  // The list still says 'Small' at revision 1 here, so 'Mine' can only come from the saved draft.
  expect(result.current.form.name).toBe('Mine');
  act(() => result.current.change({ rows: '5' }));
  rerender({ template: { ...small(2, 4), data: { name: 'Mine', rows: 4 } } });
  expect(result.current.draft).toMatchObject({ edited: true, overtaken: false });
});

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

test('a template that somebody else has saved meanwhile is saved over theirs, with what was typed', async () => {
  const updateLabelTemplate = vi.fn();
  const owner = anOwner({});
  const run = (act: (api: TolvarAPI) => unknown) => act({ updateLabelTemplate } as Partial<TolvarAPI> as TolvarAPI);
  const { result, rerender } = renderHook(
    ({ template }) => useTemplateForm('ann', { actor: 'ann', business: 'shop' } as Work, { run } as unknown as Command, [template]),
    { initialProps: { template: small(1, 4) }, wrapper: ({ children }) => <OwnerContext value={owner}>{children}</OwnerContext> },
  );
  act(() => result.current.begin(small(1, 4)));
  act(() => result.current.change({ name: 'Mine' }));
  rerender({ template: small(2, 6) });
  act(() => result.current.draft.rebase());
  act(() => result.current.save());
  const body = { template: expect.objectContaining({ name: 'Mine', rows: 6 }), expected_revision: 2, reason: expect.any(String) };
  await vi.waitFor(() => expect(updateLabelTemplate.mock.calls).toEqual([['shop', 'small', body]]));
});

/*
 * Checks the foot of a work page: how its tabs are named, and where its main action stands. Both
 * tests render once and then rerender with other props, so they also show that mounted parts
 * follow the change.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { expect, test, vi } from 'vitest';
import { Button } from '../controls/Button';
import { WorkPrimaryAction } from '../page/WorkPrimaryAction';
import { WorkNav } from './WorkNav';
import { WorkPage } from './WorkPage';

/**
 * Texts come in document order, so the comparisons below check the order as well.
 */
const textsOf = (role: string) => screen.getAllByRole(role).map(({ textContent }) => textContent);

test('a crowded bar has shorter names', () => {
  const items = (['work', 'history', 'observations', 'earnings', 'settings'] as const).map(
    label => ({ id: label, label, icon: 'history' }) as const,
  );
  const onSelect = vi.fn<(id: string) => void>();
  const bar = (props: Partial<ComponentProps<typeof WorkNav>>) => (
    <WorkNav language="en" selected="work" items={items} onSelect={onSelect} {...props} />
  );
  const { rerender } = render(bar({}));
  expect(textsOf('tab')).toEqual(['Work', 'History', 'Products', 'Income', 'More']);
  // The tab is found by its spoken name, though it shows "Products".
  fireEvent.click(screen.getByRole('tab', { name: 'Find products' }));
  // Without the first item four tabs are left, which is not crowded, so the longer names return.
  rerender(bar({ items: items.slice(1), disabled: true }));
  expect(textsOf('tab')).toEqual(['History', 'Products', 'Earnings', 'Settings']);
  fireEvent.click(screen.getByRole('tab', { name: 'History' }));
  // Only the first click counts: the one on the disabled bar must not arrive.
  expect(onSelect.mock.calls).toEqual([['observations']]);
});

test('the main action of the content stands at the foot of the page, unless the page takes none', () => {
  const onPress = vi.fn<() => void>();
  const page = (props: Partial<ComponentProps<typeof WorkPage>>) => (
    <WorkPage t={key => key} title="Tasks" onSelect={() => undefined} primary={<Button title="Other" />} {...props}>
      <WorkPrimaryAction intent="1">
        <Button title="Accept" onPress={onPress} />
      </WorkPrimaryAction>
    </WorkPage>
  );
  const { rerender } = render(page({}));
  // "Other" gives way to the action of the content, which is drawn once only.
  expect(textsOf('button')).toEqual(['Accept']);
  fireEvent.click(screen.getByRole('button'));
  expect(onPress).toHaveBeenCalledTimes(1);
  rerender(page({ allowPrimary: false, role: 'COURIER' }));
  // Now "Accept" stays in the content, ahead of the foot, where "Other" is back.
  expect(textsOf('button')).toEqual(['Accept', 'Other']);
  expect(textsOf('tab')).toEqual(['Work', 'History', 'Account', 'Profile']);
});

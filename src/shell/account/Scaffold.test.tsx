import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { WorkVisualProvider } from '../../ui/work/WorkVisual';
import { Scaffold } from './Scaffold';

const headings = () => screen.queryAllByRole('heading').map(({ textContent }) => textContent);
const brand = () => screen.queryByRole('img')?.getAttribute('aria-label');

test('a page says once what it is, in the name of its app', () => {
  const { rerender } = render(<Scaffold title="Sign in">…</Scaffold>);
  expect([brand(), headings()]).toEqual([undefined, ['Sign in']]);
  rerender(<Scaffold buyer title="ZUNA Tolvar">…</Scaffold>);
  expect([brand(), headings()]).toEqual(['ZUNA Tolvar', []]);
  rerender(
    <WorkVisualProvider>
      <Scaffold title="Sign in">…</Scaffold>
    </WorkVisualProvider>,
  );
  expect([brand(), headings()]).toEqual(['ZUNA Work', ['Sign in']]);
});

/*
 * Checks that Card leaves out an empty string among its children, shows a plain text and gives its
 * title as a heading.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { Card } from './Card';

test('a row that stands under the condition of an empty text leaves nothing behind', () => {
  const variant = '';
  render(
    <Card title="Melon">
      {variant && <span>{variant}</span>}
      {'Ripe'}
    </Card>,
  );
  expect(document.body.textContent).toBe('MelonRipe');
  screen.getByRole('heading', { name: 'Melon' });
});

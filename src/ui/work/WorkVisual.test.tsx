/*
 * Checks what the work look changes in the parts that stand inside it, and that they are left
 * alone outside it. The tests go from a whole page, through nested providers, to single elements.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { Blockers } from '../controls/Blockers';
import { Value } from '../controls/Value';
import { Frame } from '../page/Frame';
import { WorkText, WorkView } from './elements';
import { useWorkVisual, WorkRoleBoundary, WorkVisualProvider } from './WorkVisual';

const t = (key: string) => key;

test('in the look of work a page has its header, and its controls speak plainly', () => {
  render(
    <WorkVisualProvider language="ru">
      <Frame t={t} title="CASH" back={() => undefined}>
        <Value title="CARD" value="12.345 TJS" />
        <Blockers t={t} values={['WORKING_PHONE_REQUIRED']} />
      </Frame>
    </WorkVisualProvider>,
  );
  // getByRole throws on a second heading, so this also proves that the page has just one.
  expect(screen.getByRole('heading').textContent).toBe('Наличные');
  screen.getByRole('button', { name: 'Назад' });
  // The amount is rounded to two decimals and gets the comma of Russian.
  screen.getByText('12,35 TJS');
  screen.getByText('Рабочий телефон не подтверждён');
});

/**
 * Writes the nearest look out as text, so that role and language can be read from the page.
 */
function Told() {
  const visual = useWorkVisual();
  return visual ? `${visual.role} ${visual.language}` : 'none';
}

test('a part of a page may serve another role, or leave the look', () => {
  render(
    <WorkVisualProvider language="uz">
      <WorkRoleBoundary role="KARVO">
        <Told />
      </WorkRoleBoundary>
      ,
      <WorkVisualProvider enabled={false}>
        <WorkRoleBoundary role="KARVO">
          <Told />
        </WorkRoleBoundary>
      </WorkVisualProvider>
    </WorkVisualProvider>,
  );
  // The comma is text between the two parts. The first keeps "uz" under its new role; in the
  // second the look is off, and naming a role doesn't bring it back.
  expect(document.body.textContent).toBe('KARVO uz,none');
});

test("the platform's elements are themselves until they stand in the look of work", () => {
  const page = (
    <WorkView style={{ backgroundColor: '#B43E32' }}>
      <WorkText>CASH</WorkText>
    </WorkView>
  );
  const { rerender } = render(page);
  screen.getByText('CASH');
  rerender(<WorkVisualProvider>{page}</WorkVisualProvider>);
  // On this red, white has a contrast of about 5.7 and black about 3.7.
  expect(getComputedStyle(screen.getByText('Cash')).color).toBe('rgb(255, 255, 255)');
});

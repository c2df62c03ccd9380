import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { InBusiness } from '../../testing/business';
import { bringToFront } from '../../testing/foreground';
import { Button, type ButtonProps } from '../controls/Button';
import { Window } from '../controls/Window';
import {
  BusinessAdvanced,
  BusinessFrame,
  type BusinessFrameProps,
  BusinessOptionsAction,
  BusinessPrimaryAction,
} from './BusinessFrame';

afterEach(() => bringToFront(true));

const t = (key: string) => key;
const atFoot = () => screen.queryByTestId('business-primary-action');
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

const page = (children: BusinessFrameProps['children'], frame: Partial<BusinessFrameProps> = {}, identity = '1') => (
  <InBusiness identity={identity}>
    <BusinessFrame t={t} title="Sale" {...frame}>
      {children}
    </BusinessFrame>
  </InBusiness>
);

const sale = (onPress?: () => void, disabled = false) =>
  page(
    <BusinessPrimaryAction heading="New sale">
      <Button title="Record" disabled={disabled} onPress={onPress} />
    </BusinessPrimaryAction>,
  );

test('the main action stands once, at the foot, and is always the latest', () => {
  const [record, correct] = [vi.fn(), vi.fn()];
  const { rerender } = render(sale(record));
  expect([screen.getAllByText('Record').length, atFoot()?.textContent]).toEqual([1, 'Record']);
  expect(screen.getByRole('heading').textContent).toBe('New sale');
  rerender(sale(correct));
  press('Record');
  rerender(sale(correct, true));
  press('Record');
  expect([record.mock.calls.length, correct.mock.calls.length]).toEqual([0, 1]);
  rerender(sale());
  expect([atFoot(), screen.getByRole('heading').textContent]).toEqual([null, 'Sale']);
  screen.getByText('Record');
});

test('a press made for what is no longer on screen does nothing', async () => {
  const pay = vi.fn();
  const offer = (intent: string) =>
    page(
      <BusinessPrimaryAction intent={intent}>
        <Button title="Pay" onPress={() => pay(intent)} />
      </BusinessPrimaryAction>,
    );
  const { rerender } = render(offer('first'));
  await bringToFront(false);
  expect(atFoot()).toBeNull();
  await bringToFront(true);
  press('Pay');
  rerender(offer('second'));
  press('Pay');
  expect(pay.mock.calls).toEqual([['first'], ['second']]);
});

test.each<[string, string, (step: ReactElement<ButtonProps>, title: string) => ReactElement]>([
  ['page', 'Ready', step => page(<BusinessPrimaryAction>{step}</BusinessPrimaryAction>)],
  ['page before one with the same button', 'Save', (step, title) => page(<BusinessPrimaryAction>{step}</BusinessPrimaryAction>, { title })],
  ['window', 'Ready', step => <Window title="Photo" onClose={vi.fn()} footer={step}>{null}</Window>],
])('whoever taps twice at the foot of a %s doesn’t take the next step, too', (_place, next, at) => {
  vi.useFakeTimers();
  const ready = vi.fn();
  const step = (button: string, title: string) => at(<Button title={button} onPress={ready} />, title);
  const { rerender } = render(step('Save', 'Business'));
  for (const touch of [fireEvent.mouseDown, fireEvent.mouseUp]) touch(screen.getByRole('button', { name: 'Save' }));
  rerender(step(next, 'Place'));
  press(next);
  expect(ready).not.toHaveBeenCalled();
  act(() => void vi.advanceTimersByTime(500));
  press(next);
  expect(ready).toHaveBeenCalledTimes(1);
  vi.useRealTimers();
});

const photo = (step: string) => <Window title="Photo" onClose={vi.fn()} footer={<Button title={step} />}>{null}</Window>;

test('whoever presses by a key at the foot stays where they are', () => {
  const { rerender } = render(photo('Next'));
  const next = screen.getByRole('button', { name: 'Next' });
  fireEvent.keyDown(next, { key: 'Enter' });
  rerender(photo('Save'));
  // A browser takes the focus from what is disabled.
  expect([next.textContent, next.hasAttribute('disabled')]).toEqual(['Save', false]);
});

const inMenu = () => screen.queryByRole('button', { name: 'Export' });

test('the menu opens for one page and one person, and keeps what stands in it', () => {
  const menu = (
    <>
      <BusinessAdvanced>
        <Button title="Export" onPress={vi.fn()} />
      </BusinessAdvanced>
      <BusinessOptionsAction title="More" />
    </>
  );
  const { rerender } = render(page(menu));
  expect(inMenu()).toBeNull();
  press('Additional actions');
  rerender(page(menu, { inactive: true }));
  expect(inMenu()).toBeNull();
  rerender(page(menu));
  expect(inMenu()).not.toBeNull();
  rerender(page(menu, {}, '2'));
  expect(inMenu()).toBeNull();
  rerender(page(menu, { optionsEnabled: false }, '2'));
  expect(screen.queryByRole('button', { name: 'Additional actions' })).toBeNull();
  press('More');
  expect(inMenu()).not.toBeNull();
});

test('a page without further actions has no menu', () => {
  render(page(<Button title="Record" />));
  expect(screen.queryByRole('button', { name: 'Additional actions' })).toBeNull();
});

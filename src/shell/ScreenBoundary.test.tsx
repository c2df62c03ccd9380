import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { InBusiness } from '../testing/business';
import { ScreenBoundary } from './ScreenBoundary';

const broken = { page: 'broken' };
const sound = { page: 'sound' };

/** A page that can't be drawn as long as its answer is bad. */
const answer = { bad: true };
function Page({ at }: { at: object }) {
  if (at === broken && answer.bad) throw new TypeError('names.map is not a function');
  return <p>Fine</p>;
}

function App() {
  const [place, go] = useState(broken);
  return (
    <InBusiness>
      <ScreenBoundary place={place} home={() => go(sound)}>
        <Page at={place} />
      </ScreenBoundary>
    </InBusiness>
  );
}

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

test('a screen that fails says so, can be tried again, and has a way out', () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  render(<App />);
  press('Try again');
  expect(screen.queryByText('Fine')).toBeNull();
  press('Back to the start');
  screen.getByText('Fine');
});

test('what was only bad for a moment is shown by another try', () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  render(<App />);
  answer.bad = false;
  press('Try again');
  screen.getByText('Fine');
});

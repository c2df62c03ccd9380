import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { CommerceWorkspace, type Side, type Way } from './CommerceWorkspace';

let way: Way;

const side: Side<string, object> = {
  onward: (_trail, next) => [next],
  Desks({ children, way: given }) {
    way = given;
    return (
      <>
        <button type="button" onClick={() => given.show('orders')} />
        {children(({ tab }) => tab)}
      </>
    );
  },
  Tab: ({ desk }) => desk,
};

test('whoever goes somewhere is not led elsewhere at the same moment, nor later', async () => {
  const { unmount } = render(<CommerceWorkspace side={side} host={{}} start={[{ tab: 'home' }]} exit={() => undefined} />);
  await act(async () => way.lead('order'));
  expect(screen.getByText('order')).toBeTruthy();
  unmount();

  render(<CommerceWorkspace side={side} host={{}} start={[{ tab: 'home' }]} exit={() => undefined} />);
  const { lead, show } = way;
  await act(async () => {
    fireEvent.click(screen.getByRole('button'));
    lead('order');
  });
  expect(screen.getByText('orders')).toBeTruthy();
  await act(async () => show('home'));
  await act(async () => lead('order'));
  expect(screen.getByText('home')).toBeTruthy();
});

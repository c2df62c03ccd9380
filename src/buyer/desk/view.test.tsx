/*
 * Checks where a buyer goes on: in the tab they left, if the sign-in is still the same, and in the
 * country they have or the host names.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { anOwner } from '../../testing/AtWork';
import { OwnerContext } from '../../ui/hooks/useOwner';
import { type BuyerViewState, useBuyerView, useLeft } from './view';

/** Where somebody goes on who left their orders in the first sign-in, and is in this one. */
function tabIn(signIn: string) {
  const owner = anOwner({}, { mobileSessionScope: () => signIn });
  const wrapper = ({ children }: React.PropsWithChildren) => <OwnerContext value={owner}>{children}</OwnerContext>;
  return renderHook(() => useLeft({ signIn: 'first', tab: 'orders' } as BuyerViewState), { wrapper }).result.current.left?.tab;
}

test('a buyer goes on where they were, unless somebody has signed in since', () => {
  expect(['first', 'second'].map(tabIn)).toEqual(['orders', undefined]);
});

test('whoever has chosen no country shops in that of the host, as soon as it names one where people shop', () => {
  const { result, rerender } = renderHook(({ named }) => useBuyerView('zarina', undefined, named), { initialProps: { named: 'US' } });
  const countries = ['US', 'UZ', 'RU'].map(named => {
    rerender({ named });
    const { country } = result.current.view;
    // The first change stores the country together with it. 'US' isn't offered and gives '', 'UZ'
    // is then stored, and so 'RU' can't replace it; without this step the country would still
    // follow the host.
    if (country) act(() => result.current.look({ choosing: null }));
    return country;
  });
  expect(countries).toEqual(['', 'UZ', 'UZ']);
});

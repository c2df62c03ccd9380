import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';
import { BusinessSync, type BusinessSyncState } from '../../runtime/businessSync';
import type { Owner } from '../../runtime/owner';
import { OwnerContext } from '../hooks/useOwner';
import { useBusinessDesk } from './useBusinessDesk';
import { useCommand } from './useCommand';

const refused = Object.assign(new Error('refused'), { response: { status: 403, data: { detail: 'NO_ACCESS' } } });

const nothing = () => undefined;
const businesses = async () => [{ id: 'shop' }, { id: 'stall' }];
const settle = () => act(async () => undefined);

/** Ann works in two shops, and the server tells when something changed in the one that she looks at. */
async function desk(initialBusiness?: string) {
  const server = { version: 1, refuses: false };
  const operationsContext = vi.fn(async (business: string) => {
    if (server.refuses) throw refused;
    const rights = { permissions: ['sales_manage'], modules: { mode: 'SIMPLE' } };
    return { business_id: business, actor_user_id: 'ann', version: server.version, ...rights };
  });

  let report: (state: BusinessSyncState) => void = nothing;
  const businessSync = new BusinessSync(() => nothing, async () => null);
  vi.spyOn(businessSync, 'bind').mockImplementation((_scope, _version, listener) => {
    report = listener;
    return nothing;
  });
  const owner = {
    runtime: { enter: nothing, leave: nothing } as Partial<Owner['runtime']>,
    api: { businesses, operationsContext, pending: async () => null } as object,
    businessSync,
    authGeneration: () => 1,
    subscribeAuth: () => nothing,
    currentUser: async () => ({ id: 'ann', role: 'passenger' }),
    watchProtocol: () => nothing,
  } as Owner;

  const wrapper = ({ children }: PropsWithChildren) => <OwnerContext value={owner}>{children}</OwnerContext>;
  const { result } = renderHook(() => {
    const desk = useBusinessDesk(initialBusiness);
    return { ...desk, page: desk.frame(useCommand(desk.key, desk, desk.refresh)) };
  }, { wrapper });
  expect(result.current.page).toMatchObject({ busy: true, error: undefined });
  await settle();
  await settle();
  const tell = (state: BusinessSyncState['state'], version = 1) =>
    act(async () => report({ state, version, asOf: null }));
  return { result, server, tell, operationsContext };
}

test('without a choice the first business is at hand, and its rights come from the server', async () => {
  const { result } = await desk();
  expect(result.current).toMatchObject({ business: 'shop', page: { busy: false, error: undefined } });
  expect([result.current.can('sales_manage'), result.current.can('staff_manage')]).toEqual([true, false]);
  await act(async () => result.current.choose('stall'));
  expect(result.current.context?.business_id).toBe('stall');
});

test('news that is already known reads nothing, newer news reads silently', async () => {
  const { result, server, tell, operationsContext } = await desk('stall');
  await tell('CURRENT', 1);
  expect(operationsContext).toHaveBeenCalledTimes(1);
  server.version = 2;
  await tell('CURRENT', 2);
  expect([result.current.context?.version, result.current.page.busy]).toEqual([2, false]);
});

test('ended rights take everything away at once, until the server grants some again', async () => {
  const { result, server, tell } = await desk('stall');
  server.refuses = true;
  await tell('DENIED');
  expect([result.current.context, result.current.can('sales_manage')]).toEqual([undefined, false]);
  expect(result.current.page.error).toBe(refused);
  server.refuses = false;
  await act(async () => result.current.refresh());
  expect(result.current.can('sales_manage')).toBe(true);
});

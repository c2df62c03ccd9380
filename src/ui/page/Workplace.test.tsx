/*
 * Runs the workplace hook under a made-up owner and checks which business it takes, when it reads
 * again and what remains after a failure. The helper `work` renders the hook together with one
 * screen read and a page frame, and returns the server's adjustable answers and a way to send sync
 * news. Tests change those answers first and then refresh or send news, since a new answer shows
 * only after another read.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';
import { signal } from '../../base/signal';
import { BusinessSync, type BusinessSyncState } from '../../runtime/businessSync';
import { anOwner, AtWork } from '../../testing/AtWork';
import { useCommand } from './useCommand';
import { useRead } from './useRead';
import { useWorkplace } from './Workplace';

/**
 * The refusal that takes the rights away, unlike the 502 below, after which the data already read
 * stays on screen.
 */
const refused = Object.assign(new Error('refused'), { response: { status: 403, data: { detail: 'NO_ACCESS' } } });

const lost = Object.assign(new Error('refused'), { response: { status: 502 } });

const nothing = () => undefined;
const businesses = async () => [{ id: 'shop' }, { id: 'stall' }];
/**
 * A timer fires only after the promises that are already resolved have run their course, so
 * chained reads of these mocks can finish within one call.
 */
const settle = () => act(async () => void (await new Promise(resolve => setTimeout(resolve))));

/** Ann works in two shops, and the server tells when something changed in the one that she looks at. */
async function work(api: Parameters<typeof anOwner>[0] = {}) {
  // Read anew at each call, so a test can alter the version or begin to refuse after the hook is
  // rendered.
  const server = { version: 1, refuses: false };
  const operationsContext = vi.fn(async (business: string) => {
    if (server.refuses) throw refused;
    const rights = { permissions: ['sales_record'], modules: { mode: 'SIMPLE' } };
    return { business_id: business, actor_user_id: 'ann', version: server.version, ...rights };
  });
  const staffPeople = vi.fn(async (business: string) => [`${business}’s people`]);

  let report: (state: BusinessSyncState) => void = nothing;
  const businessSync = new BusinessSync(() => nothing, async () => null);
  // Keeps the listener of the latest binding instead of connecting to anything; `tell` speaks to
  // the hook through it.
  vi.spyOn(businessSync, 'bind').mockImplementation((_scope, _version, listener) => {
    report = listener;
    return nothing;
  });
  // `api` comes last, so a test can replace any of the three default answers.
  const owner = anOwner({ businesses, operationsContext, staffPeople, ...api }, { businessSync });
  const wrapper = ({ children }: PropsWithChildren) => <AtWork owner={owner}>{children}</AtWork>;
  const { result } = renderHook(() => {
    const work = useWorkplace();
    const staff = useRead(work.key, work, api => api.staffPeople(work.business));
    // The frame gets the staff read too, so `page` reports its failure as well as that of the
    // rights.
    return { ...work, staff: staff.value, page: work.frame(useCommand(work.key, work), staff) };
  }, { wrapper });
  // Before anything is answered the page is busy: at this point even the list of businesses is
  // still being read.
  expect(result.current.page).toMatchObject({ busy: true, error: undefined });
  await settle();
  const tell = async (state: BusinessSyncState['state'], version = 1) => {
    await act(async () => report({ state, version, asOf: null }));
    // The news may set off a read, which gets 250 ms of real time to end before the test looks.
    await act(async () => void (await new Promise(resolve => setTimeout(resolve, 250))));
  };
  return { result, server, tell, operationsContext, staffPeople };
}

test('a screen takes the first business without a choice, and reads once its rights are known', async () => {
  const { result, operationsContext, staffPeople } = await work();
  expect(result.current).toMatchObject({ business: 'shop', staff: ['shop’s people'], page: { busy: false, error: undefined } });
  expect([result.current.can('sales_record'), result.current.can('members_manage')]).toEqual([true, false]);
  // One call each: the staff read didn't run beforehand for a business that wasn't known yet.
  expect([operationsContext.mock.calls.length, staffPeople.mock.calls.length]).toEqual([1, 1]);
  // Another id than the current one changes the key, so the rights and the staff are both read for
  // the new business.
  await act(async () => result.current.choose('stall'));
  await settle();
  expect(result.current).toMatchObject({ context: { business_id: 'stall' }, staff: ['stall’s people'] });
});

test('news that is already known reads nothing, newer news reads silently', async () => {
  const { result, server, tell, operationsContext, staffPeople } = await work();
  // The rights were read at version 1, so news of version 1 leaves the count at one call.
  await tell('CURRENT', 1);
  expect(operationsContext).toHaveBeenCalledTimes(1);
  server.version = 2;
  await tell('CURRENT', 2);
  // Version 2 is newer than the 1 that was read: the staff is read a second time along with the
  // rights, and the page isn't left busy.
  expect([result.current.context?.version, result.current.page.busy, staffPeople.mock.calls.length]).toEqual([2, false, 2]);
});

test('a refusal takes everything away, until the server grants some rights again', async () => {
  const { result, server, tell } = await work();
  await tell('DENIED');
  // The news alone removes nothing, because the server still grants the rights when asked; the
  // refusal below has to come from the read itself.
  expect(result.current.staff).toEqual(['shop’s people']);
  server.refuses = true;
  await act(async () => result.current.refresh());
  await settle();
  // The staff disappears with the rights, although its own mock never refuses.
  expect([result.current.context, result.current.can('sales_record'), result.current.staff]).toEqual([undefined, false, undefined]);
  expect(result.current.page).toMatchObject({ busy: false, error: refused });
  server.refuses = false;
  await act(async () => result.current.refresh());
  await settle();
  expect([result.current.can('sales_record'), result.current.staff]).toEqual([true, ['shop’s people']]);
});

test('a page knows since when it shows what couldn’t be read again', async () => {
  // Only the date is faked: `settle` needs real timers, or it would never return.
  vi.useFakeTimers({ toFake: ['Date'], now: 1000 });
  const { result, staffPeople } = await work();
  expect(result.current.page.lastReadAt).toBeUndefined();
  vi.setSystemTime(2000);
  staffPeople.mockRejectedValue(lost);
  await act(async () => result.current.refresh());
  await settle();
  vi.useRealTimers();
  // The first read succeeded at 1000 and the one at 2000 failed, so the page still names 1000.
  expect(result.current.page).toMatchObject({ error: lost, lastReadAt: 1000 });
});

test('the server is heard again once a session was renewed', async () => {
  const changes = signal();
  const heard: number[] = [];
  let generation = 1;
  const watchProtocol = () => {
    heard.push(generation);
    return nothing;
  };
  const owner = anOwner({ businesses }, { authGeneration: () => generation, subscribeAuth: changes.subscribe, watchProtocol });
  renderHook(useWorkplace, { wrapper: ({ children }) => <AtWork owner={owner}>{children}</AtWork> });
  await settle();
  generation = 2;
  // Changing the number isn't enough: the hook learns of it through this signal.
  await act(async () => changes.notify());
  await settle();
  // One watch for each generation, with none repeated for the first.
  expect(heard).toEqual([1, 2]);
});

test('a business that an open write has brought is listed once that is known', async () => {
  const server = { open: {} as object | null, businesses: [{ id: 'shop' }] };
  const reconcile = async () => {
    // The longer list is awaited before the assignment, so the write closes and the second
    // business appears in the same step.
    Object.assign(server, { open: null, businesses: await businesses() });
    return {};
  };
  const { result } = await work({ businesses: async () => server.businesses, pending: async () => server.open, reconcile });
  // Were no open write known, there would be no `onReconcile`, the call would be skipped and the
  // list would stay at one.
  await act(async () => result.current.page.onReconcile?.());
  await settle();
  expect(result.current.businesses.value).toHaveLength(2);
});

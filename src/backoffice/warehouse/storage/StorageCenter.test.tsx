import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { OperationsContext } from '../../../runtime/records';
import { anOwner, AtWork } from '../../../testing/AtWork';
import { InBusiness } from '../../../testing/business';
import { deferred } from '../../../testing/deferred';
import { aContext } from '../../../testing/records';
import { home } from '../../../ui/page/place';
import { StorageCenter } from './StorageCenter';

const shop = '00000000-0000-4000-8000-000000000001';

const hall = { id: 'hall', business_id: shop, status: 'DRAFT', current_revision: 1, data: { name: 'Hall', purpose: 'STORE' } };
const shelf = { id: 'bin', address: 'A-1', kind: 'BIN', status: 'DRAFT', current_revision: 1, data: { width_mm: '40', height_mm: 0 } };

/** Ann plans the storage of a shop that has none yet. */
async function storage(context: Partial<OperationsContext> = {}, more = {}) {
  const api = {
    businesses: async () => [{ id: shop, name: 'Shop' }],
    operationsContext: async () => aContext({ business_id: shop, permissions: ['storage_manage'], ...context }),
    storageFacilities: async () => [],
    createFacility: vi.fn(async () => ({ id: 'hall' })),
    ...more,
  };
  const nowhere = vi.fn();
  await act(async () => {
    render(
      <InBusiness>
        <AtWork owner={anOwner(api)} business={shop}>
          <StorageCenter place={{ ...home, screen: 'storage' }} go={nowhere} open={nowhere} back={nowhere} signOut={nowhere} />
        </AtWork>
      </InBusiness>,
    );
  });
  return api;
}

const press = (name: string | RegExp, role = 'button') => act(async () => void fireEvent.click(screen.getAllByRole(role, { name })[0]!));
const type = (name: string, value: string) => act(async () => void fireEvent.change(screen.getByLabelText(name), { target: { value } }));

test('a first facility is begun with the page’s main action, and says nothing that wasn’t typed', async () => {
  const { createFacility } = await storage();
  await press('storage.newFacility');
  await type('storage.name', ' Hall ');
  await type('storage.reason', 'Autumn');
  await press('storage.createFacility');
  const facts = { name: ' Hall ', purpose: 'STORE', address: null, geometry: null };
  expect(createFacility.mock.calls).toEqual([[shop, { expected_version: 7, reason: 'Autumn', trading_point_id: null, facts }]]);
});

test('more facilities than a page holds can be turned through', async () => {
  const tent = { ...hall, id: 'tent', data: { ...hall.data, name: 'Tent' } };
  await storage({}, { storageFacilities: async (_business: string, { cursor }: { cursor?: string }) => (cursor ? [tent] : { items: [hall], next_cursor: 'more' }) });
  await press('tolvar.more');
  expect(screen.getAllByRole('radio').map(each => each.textContent)).toEqual([expect.stringContaining('Tent')]);
});

test('a facility that is half typed is kept until somebody saves or discards it', async () => {
  await storage();
  await press('storage.newFacility');
  await type('storage.name', 'Hall');
  await press('Back');
  expect(screen.getByLabelText<HTMLInputElement>('storage.name').value).toBe('Hall');
  await press('tolvar.store.discard');
  expect(screen.queryByLabelText('storage.name')).toBe(null);
});

test.each([
  ['may draft', { actions: ['STORAGE_DRAFT'] }, [true]],
  ['keeps to some facilities', { actions: ['STORAGE_DRAFT'], facility_ids: ['store'] }, [false]],
  ['does something else', { actions: [] }, []],
])('a helper who %s: whether they can begin a facility', async (_who, grant, expected) => {
  await storage({ grant_scope: { mode: 'ASSISTED_ONBOARDING', ...grant } });
  const ways = screen.queryAllByRole('button', { name: 'storage.newFacility' });
  expect(ways.map(way => way.getAttribute('aria-disabled') !== 'true')).toEqual(expected);
});

test('a place that somebody else has saved meanwhile is saved over their facts, with what was typed', async () => {
  let bin = shelf;
  const updateLocation = vi.fn(async (_business: string, _place: string, { expected_revision }: { expected_revision: number }) => {
    if (expected_revision !== bin.current_revision) throw Object.assign(new Error('refused'), { response: { status: 409 } });
  });
  await storage({}, { storageFacilities: async () => [hall], storageSchema: async () => ({ version: 7, facility: hall, items: [bin] }), updateLocation });
  await press(/^Hall/, 'radio');
  await press(/^A-1/, 'radio');
  await press('Additional actions');
  await press('storage.newLocation');
  await press(/^storage.edit/);
  await type('storage.address', 'A-1 left');
  await type('storage.reason', 'Sign');
  bin = { ...bin, current_revision: 2, data: { ...bin.data, width_mm: '60' } };
  await press('storage.save');
  await press('Keep my edits over the latest data');
  await press('storage.save');
  expect(updateLocation).toHaveBeenLastCalledWith(shop, 'bin', expect.objectContaining({ expected_revision: 2, address: 'A-1 left', facts: expect.objectContaining({ width_mm: '60' }) }));
});

test('a place is edited as it was saved last, never as it was before', async () => {
  let bin = shelf;
  const { promise: badLine, resolve } = deferred<void>();
  const storageSchema = async () => {
    if (bin !== shelf) await badLine;
    return { version: 7, facility: hall, items: [bin] };
  };
  const updateLocation = async () => void (bin = { ...shelf, address: 'B-1', current_revision: 2 });
  await storage({}, { storageFacilities: async () => [hall], storageSchema, updateLocation });
  await press(/^Hall/, 'radio');
  await press(/^A-1/, 'radio');
  await press(/^storage.locations/);
  await press(/^storage.edit/);
  await type('storage.address', 'B-1');
  await type('storage.reason', 'Sign');
  await press('storage.save');
  await press(/^storage.edit/);
  expect(screen.getByLabelText<HTMLInputElement>('storage.address').value).toBe('');
  await act(async () => resolve());
  await press(/^storage.edit/);
  expect(screen.getByLabelText<HTMLInputElement>('storage.address').value).toBe('B-1');
});

test('whoever begins to rename a place by mistake goes on with a new one', async () => {
  await storage({}, { storageFacilities: async () => [hall], storageSchema: async () => ({ version: 7, facility: hall, items: [shelf] }) });
  await press(/^Hall/, 'radio');
  await press(/^A-1/, 'radio');
  await press(/^storage.locations/);
  await press(/^storage.edit/);
  expect(screen.getByLabelText<HTMLInputElement>('storage.address').value).toBe('A-1');
  await press('tolvar.cancel');
  expect(screen.getByLabelText<HTMLInputElement>('storage.address').value).toBe('');
  expect(screen.getByRole('button', { name: 'storage.createLocation' })).toBeTruthy();
});

test('a new place says what was measured of it', async () => {
  const facilityAction = vi.fn(async () => undefined);
  await storage({}, { storageFacilities: async () => [hall], storageSchema: async () => ({ version: 7, facility: hall, items: [] }), facilityAction });
  await press(/^Hall/, 'radio');
  await press(/^storage.locations/);
  await press('storage.geometry');
  await type('storage.width_mm', '60');
  await press('storage.backToLocation');
  await type('storage.address', 'A-2');
  await type('storage.reason', 'Built');
  await press('storage.createLocation');
  const place = expect.objectContaining({ address: 'A-2', facts: expect.objectContaining({ width_mm: '60' }) });
  expect(facilityAction).toHaveBeenCalledWith(shop, 'hall', 'locations', expect.objectContaining({ locations: [place] }));
});

test('the next place can be named while the last one is still being saved', async () => {
  const answer = deferred();
  await storage({}, { storageFacilities: async () => [hall], storageSchema: async () => ({ version: 7, facility: hall, items: [] }), facilityAction: () => answer.promise });
  await press(/^Hall/, 'radio');
  await press(/^storage.locations/);
  await type('storage.address', 'A-1');
  await type('storage.reason', 'Built');
  await press('storage.createLocation');
  await type('storage.address', 'A-2');
  await act(async () => answer.resolve());
  expect(screen.getByLabelText<HTMLInputElement>('storage.address').value).toBe('A-2');
});

test('what was recorded is told until something else is refused', async () => {
  await storage({ permissions: ['storage_manage', 'storage_publish'] }, {
    storageFacilities: async () => [hall],
    storageSchema: async () => ({ version: 7, facility: hall, items: [] }),
    facilityAction: async (_business: string, _hall: string, action: string) => {
      if (action === 'archive') throw Object.assign(new Error('refused'), { response: { status: 409 } });
    },
  });
  await press(/^Hall/, 'radio');
  await press('Additional actions');
  await type('storage.reason', 'Built');
  const told = [];
  for (const step of ['storage.publish', 'storage.archiveFacility']) {
    await press(step);
    told.push(screen.queryAllByText('Hall: recorded.').length);
  }
  expect(told).toEqual([1, 0]);
});

test('a plan says in which place it stands, whatever is chosen in the table', async () => {
  await storage({}, { storageFacilities: async () => [hall], storageSchema: async () => ({ version: 7, facility: hall, items: [shelf] }) });
  await press(/^Hall/, 'radio');
  await press(/^storage.locations/);
  await press(/storage.parent/, 'combobox');
  await press('A-1');
  await press('Back');
  await press('Additional actions');
  expect(screen.getByRole('radio', { name: 'A-1', checked: true })).toBeTruthy();
});

test('a new place goes where the form says, also once the place around it was closed', async () => {
  let bin = shelf;
  const parents: unknown[] = [];
  const facilityAction = async (_business: string, _hall: string, _action: string, { locations: [place] }: { locations: { parent_id: unknown }[] }) => {
    parents.push(place?.parent_id);
    if (place?.parent_id) throw Object.assign(new Error('refused'), { response: { status: 409 } });
  };
  await storage({}, { storageFacilities: async () => [hall], storageSchema: async () => ({ version: 7, facility: hall, items: [bin] }), facilityAction });
  await press(/^Hall/, 'radio');
  await press(/^storage.locations/);
  await press(/storage.parent/, 'combobox');
  await press('A-1');
  await type('storage.address', 'A-1-1');
  await type('storage.reason', 'Built');
  bin = { ...shelf, status: 'ARCHIVED' };
  await press('storage.createLocation');
  expect(screen.getByRole('combobox', { name: /storage.parent/ }).textContent).toContain('storage.root');
  await press('storage.createLocation');
  expect(parents).toEqual(['bin', null]);
});

test('what nobody has measured of a place is unknown, and a declared zero isn’t', async () => {
  await storage({}, { storageFacilities: async () => [hall], storageSchema: async () => ({ version: 7, facility: hall, items: [shelf] }) });
  await press(/^Hall/, 'radio');
  const said = screen.getByRole('radio', { name: /^A-1/ }).textContent!;
  expect(said.split('\n')[1]!.split(' · ')).toEqual([
    'storage.length_mm: storage.unknown',
    'storage.width_mm: 40',
    'storage.height_mm: 0',
    'storage.max_load_kg: storage.unknown',
    'storage.configured_capacity: storage.unknown',
  ]);
});

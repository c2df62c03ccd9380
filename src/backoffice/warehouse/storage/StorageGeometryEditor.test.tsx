import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { anOwner, AtWork } from '../../../testing/AtWork';
import { InBusiness } from '../../../testing/business';
import { aContext } from '../../../testing/records';
import { useWorkplace } from '../../../ui/page/Workplace';
import { geometryDraft } from './restrictions';
import { StorageGeometryEditor } from './StorageGeometryEditor';

const shop = '00000000-0000-4000-8000-000000000001';
const limited = geometryDraft({ sku_capacities: { dill: '40' } });
const change = vi.fn();

function Editor() {
  const work = useWorkplace();
  return <StorageGeometryEditor work={work} facility="store" title="Shelf" value={limited} onChange={change} disabled={false} />;
}

const ours = { id: 'dill', business_id: shop, data: { name: 'Dill', unit: 'bunch' } };
const many = Array.from({ length: 31 }, (_goods, index) => ({ ...ours, id: index ? `${index}` : 'dill' }));

test.each([
  ['its goods may be seen', ['storage_manage', 'offers_manage'], [ours], 'Dill'],
  ['they may not', ['storage_manage'], [ours], 'dill'],
  ['the page is of another business', ['storage_manage', 'offers_manage'], [{ ...ours, business_id: 'another' }], 'dill'],
  ['the page holds too much', ['storage_manage', 'offers_manage'], many, 'dill'],
])('a limit that was saved before, when %s', async (_when, permissions, found, name) => {
  const api = {
    businesses: async () => [{ id: shop, name: 'Shop' }],
    operationsContext: async () => aContext({ business_id: shop, permissions }),
    storageChoices: async () => found,
  };
  await act(async () => {
    render(
      <InBusiness>
        <AtWork owner={anOwner(api)} business={shop}>
          <Editor />
        </AtWork>
      </InBusiness>,
    );
  });
  await act(async () => void fireEvent.click(screen.getByText('storage.sku_capacities')));
  screen.getByRole('heading', { name });
  expect(screen.getByLabelText('storage.skuLimit')).toHaveProperty('value', '40');
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'storage.removeSkuLimit' })));
  expect(change).toHaveBeenLastCalledWith({ ...limited, skuCapacities: {} });
});

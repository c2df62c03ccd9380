import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { LabelTemplate } from '../../runtime/records/labels';
import type { Printing } from '../../runtime/printing';
import { anOwner, AtWork } from '../../testing/AtWork';
import { InBusiness } from '../../testing/business';
import { aContext } from '../../testing/records';
import { home } from '../../ui/page/place';
import { LabelCenter } from './LabelCenter';

const shop = '00000000-0000-4000-8000-000000000001';
const press = (control: HTMLElement) => act(async () => void fireEvent.click(control));
/** The main action of the page, whatever it is now. */
const goOn = async (name: string) => {
  const action = screen.getByTestId('business-primary-action');
  expect(action.textContent).toBe(name);
  await press(action);
};

test('whoever has no template yet is led to one, and finds what they chose on the way back', async () => {
  let templates: readonly LabelTemplate[] = [];
  const api = {
    businesses: async () => [{ id: shop, name: 'Shop' }],
    operationsContext: async () => aContext({ business_id: shop, permissions: ['labels_print'] }),
    labelTemplates: async () => templates,
    labelCodes: async () => ({ items: [{ id: 'dill', name: 'Dill', object_type: 'SKU', symbology: 'QR', raw_code: '1' }] }),
    labelJobs: async () => ({ items: [] }),
    createLabelTemplate: async () => void (templates = [{ id: 'mine', current_revision: 1, data: { name: 'Mine' } }]),
    previewLabels: vi.fn(async () => null),
  };
  const printing = { files: { canFollow: () => false, remove: async () => undefined, removePreview: async () => undefined } };
  const [nowhere, leave] = [vi.fn(), vi.fn()];
  await act(async () => {
    render(
      <InBusiness>
        <AtWork owner={anOwner(api, { printing: printing as object as Printing })} business={shop}>
          <LabelCenter place={{ ...home, screen: 'labels' }} go={nowhere} open={nowhere} back={leave} signOut={nowhere} />
        </AtWork>
      </InBusiness>,
    );
  });
  await press(screen.getByText('Dill'));
  await goOn('labels.newTemplate');
  await goOn('labels.saveTemplate');
  await press(screen.getByLabelText('Back'));
  await goOn('Check printing');
  expect(api.previewLabels.mock.calls).toMatchObject([[shop, { template_id: 'mine', code_ids: ['dill'] }]]);
  expect(leave).not.toHaveBeenCalled();
});

/*
 * Drives the whole label screen through what a person sees and presses, against an api made of
 * plain functions. `shopWith` gives the answers of a shop whose owner may print labels, `open`
 * renders the screen with them, and `press` and `goOn` act on it. What the screen sends is read
 * from the mock behind `previewLabels`. Texts such as `labels.newTemplate` are untranslated keys,
 * which the tests match as they stand.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { LabelTemplate } from '../../runtime/records/labels';
import type { Printing } from '../../runtime/printing';
import { anOwner, AtWork } from '../../testing/AtWork';
import { InBusiness } from '../../testing/business';
import { aContext } from '../../testing/records';
import { home } from '../../ui/page/place';
import { LabelCenter } from './LabelCenter';

/**
 * Used for the listed business, its context and the workplace alike; they have to agree for the
 * screen to open on this shop.
 */
const shop = '00000000-0000-4000-8000-000000000001';
/**
 * The async act also lets promises settle that the click has started, so the next line sees their
 * result.
 */
const press = (control: HTMLElement) => act(async () => void fireEvent.click(control));
/** The main action of the page, whatever it is now. */
const goOn = async (name: string) => {
  const action = screen.getByTestId('business-primary-action');
  // The wording is checked before the press, so a test fails here if the page offers another step
  // than expected.
  expect(action.textContent).toBe(name);
  await press(action);
};

const dill = { id: 'dill', name: 'Dill', object_type: 'SKU', symbology: 'QR', raw_code: '1' };
const mine = { id: 'mine', current_revision: 1, data: { name: 'Mine' } };
/**
 * Templates come from a function, so a test can change the list after rendering and the next read
 * gets the new one.
 */
const shopWith = (templates: () => readonly LabelTemplate[]) => ({
  businesses: async () => [{ id: shop, name: 'Shop' }],
  // Without this permission the screen shows a notice in place of its tabs.
  operationsContext: async () => aContext({ business_id: shop, permissions: ['labels_print'] }),
  labelTemplates: async () => templates(),
  labelCodes: async () => ({ items: [dill] }),
  labelJobs: async () => ({ items: [] }),
  previewLabels: vi.fn(async (_business: string, _choice: object) => null),
});

async function open(api: object, leave = vi.fn()) {
  // Stands in for only those file functions that these tests need. Printing cannot be followed
  // here.
  const printing = { files: { canFollow: () => false, remove: async () => undefined, removePreview: async () => undefined } };
  const nowhere = vi.fn();
  // Waits for the first reads, so the tests start on a filled page.
  await act(async () => {
    render(
      <InBusiness>
        <AtWork owner={anOwner(api, { printing: printing as object as Printing })} business={shop}>
          <LabelCenter place={{ ...home, screen: 'labels' }} go={nowhere} open={nowhere} back={leave} signOut={nowhere} />
        </AtWork>
      </InBusiness>,
    );
  });
}

// The code is chosen before any template exists, and must still be chosen after the detour through
// the template form.
test('whoever has no template yet is led to one, and finds what they chose on the way back', async () => {
  let templates: readonly LabelTemplate[] = [];
  // Saving replaces the list, so that a later read finds the template and the main action changes
  // from creating one to checking.
  const api = { ...shopWith(() => templates), createLabelTemplate: async () => void (templates = [mine]) };
  const leave = vi.fn();
  await open(api, leave);
  await press(screen.getByText('Dill'));
  await goOn('labels.newTemplate');
  await goOn('labels.saveTemplate');
  await press(screen.getByLabelText('Back'));
  await goOn('Check printing');
  // Exactly one call is expected, since the outer arrays must be of equal length; further fields
  // of the choice are ignored.
  expect(api.previewLabels.mock.calls).toMatchObject([[shop, { template_id: 'mine', code_ids: ['dill'] }]]);
  // Going back from the template tab leads to the labels and must not leave the screen.
  expect(leave).not.toHaveBeenCalled();
});

test('the form of a template belongs to the one that is marked', async () => {
  await open(shopWith(() => [mine]));
  await press(screen.getByRole('button', { name: 'Additional actions' }));
  await press(screen.getByRole('button', { name: 'Label layout' }));
  const template = screen.getByRole('radio', { name: 'Mine · r1' });
  const name = screen.getByLabelText<HTMLInputElement>('labels.name');
  // Before a template is marked, the form holds the values of a new one, although a template is
  // listed.
  expect([template.ariaChecked, name.value]).toEqual(['false', 'ZUNA']);
  await press(template);
  expect([template.ariaChecked, name.value]).toEqual(['true', 'Mine']);
});

test('a page of codes is shown whole, those of the chosen kind first', async () => {
  // Comes first in the answer but is of another kind than the chosen source, so it has to move
  // behind Dill without disappearing.
  const shelf = { ...dill, id: 'shelf', name: 'Shelf', object_type: 'LOCATION' };
  await open({ ...shopWith(() => [mine]), labelCodes: async () => ({ items: [shelf, dill] }) });
  // A row's text runs name and detail together. Cutting at the first `labels.` leaves the name, as
  // the detail starts with an untranslated key.
  expect(screen.getAllByRole('checkbox').map(({ textContent }) => textContent?.split('labels.')[0])).toEqual(['Dill', 'Shelf']);
});

test('what was chosen on another page stays in sight, and a price goes with its offer', async () => {
  // Reassigned halfway through: `labelCodes` reads it on each call, so a page that is read again
  // comes without the offer.
  let price_choices = [{ id: 'offer', amount: '3.50', currency: 'TJS', unit: 'bunch', revision: 1 }];
  // The first page has a cursor and holds Dill, any later one holds Mint.
  const labelCodes = async (_business: string, { after }: { after?: string }) =>
    after ? { items: [{ ...dill, id: 'mint', name: 'Mint' }] } : { items: [{ ...dill, price_choices }], next_cursor: 'more' };
  const api = { ...shopWith(() => [mine]), labelCodes };
  // Returns to the labels after each check, so that the selection can be changed for the next one.
  const check = async () => {
    await goOn('Check printing');
    await press(screen.getByLabelText('Back'));
  };
  await open(api);
  await press(screen.getByText('Dill'));
  await press(screen.getByText(/^3\.50/));
  await press(screen.getByText('tolvar.more'));
  await press(screen.getByText('Mint'));
  await check();
  // The offer is withdrawn while it is chosen. After the first page is read again, the check must
  // send Dill without a price.
  price_choices = [];
  await press(screen.getByText('tolvar.previous'));
  await check();
  // Mint is not on this page, yet its row is there to be pressed, which takes it out of the
  // selection.
  await press(screen.getByText('Mint'));
  await check();
  // The trip through JSON leaves out keys whose value is undefined, so the choices are compared as
  // the data that would be sent.
  const sent = api.previewLabels.mock.calls.map(([, choice]) => JSON.parse(JSON.stringify(choice)) as Record<string, object>);
  expect(sent.map(({ code_ids, price_offers }) => [code_ids, price_offers])).toEqual([
    [['dill', 'mint'], { dill: 'offer' }],
    [['dill', 'mint'], {}],
    [['dill'], {}],
  ]);
});

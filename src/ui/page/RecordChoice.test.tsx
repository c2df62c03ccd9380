/*
 * Tests `RecordChoice` together with the real `usePages`, over a list in memory that `find`
 * searches and cuts into pages. `Goods` joins the two, `choose` renders one of them, and the small
 * helpers press and read by role. Without `most` the options are radios; with it, even at 0, they
 * are checkboxes.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Owner } from '../../runtime/owner';
import type { Query } from '../../runtime/runtime';
import { InBusiness } from '../../testing/business';
import { Questions } from '../hooks/questions';
import { OwnerContext } from '../hooks/useOwner';
import { RecordChoice } from './RecordChoice';
import { usePages } from './usePages';

const goods = Array.from({ length: 25 }, (_, index) => ({ id: `${index}`, name: `Melon ${index + 1}` }));

/**
 * Collects every query over the whole run and is never emptied, so a test can only ask whether a
 * text was looked for at some time.
 */
const looked: unknown[] = [];

async function find(_api: unknown, { q, offset, limit }: Query & { offset: number; limit: number }) {
  looked.push(q);
  // Filters before it cuts, so `offset` counts matches: "Melon 2" matches seven names (2 and 20 to
  // 25), and offset 5 gives Melon 24 and 25.
  return goods.filter(({ name }) => name.includes(String(q ?? ''))).slice(offset, offset + limit);
}

function Goods({ most, eager }: { most?: number; eager?: boolean }) {
  const pages = usePages('goods', { active: true, revision: 1 }, find, { q: '' });
  return <RecordChoice title="Product" pages={pages} show={({ name }) => ({ title: name })} most={most} eager={eager} />;
}

const choose = (most?: number, eager?: boolean) =>
  render(
    <OwnerContext value={{} as Owner}>
      <InBusiness>
        <Goods most={most} eager={eager} />
      </InBusiness>
    </OwnerContext>,
  );
/**
 * Throws when nothing is checked, so the test that expects no choice queries for itself.
 */
const chosen = () => screen.getAllByRole('checkbox', { checked: true }).map(({ textContent }) => textContent);
/**
 * Finds the headers by what follows the title, a prompt or the chosen name. A button called just
 * "Product" is passed over.
 */
const headers = () => screen.getAllByRole('button', { name: /^Product(Choose|Melon)/ });
/**
 * Waits for the element to appear and fails if several match. A string must match the whole name:
 * "Melon 2" doesn't press Melon 21.
 */
const press = async (role: string, name: string | RegExp) => fireEvent.click(await screen.findByRole(role, { name }));

test('what is found is chosen, and the choice folds up to it', async () => {
  choose();
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: 'Melon 25' } });
  fireEvent.click(screen.getAllByRole('button', { name: 'Product' }).at(-1)!);
  await press('radio', 'Melon 25');
  expect(screen.queryByRole('radio')).toBeNull();
  await press('button', /Product.*Melon 25/);
  expect(screen.getByRole('radio', { name: 'Melon 25' }).getAttribute('aria-checked')).toBe('true');
});

test('an eager search finds what was typed by itself, and lets its person type on', async () => {
  choose(undefined, true);
  const box = await screen.findByRole<HTMLInputElement>('textbox');
  fireEvent.change(box, { target: { value: 'Melon ' } });
  // The query arrives without the trailing space, while the box must keep it, or typing the next
  // word would be spoiled.
  await waitFor(() => expect(looked).toContain('Melon'));
  expect(box.value).toBe('Melon ');
  fireEvent.change(box, { target: { value: 'Melon 25' } });
  await press('radio', 'Melon 25');
});

test('where no more may be chosen, none is', async () => {
  choose(0);
  await press('checkbox', 'Melon 2');
  expect(screen.queryAllByRole('checkbox', { checked: true })).toEqual([]);
});

test('several are chosen over the pages, up to a limit, and stay in sight', async () => {
  choose(2);
  await press('checkbox', 'Melon 2');
  await press('button', 'tolvar.more');
  await press('checkbox', 'Melon 21');
  expect(chosen()).toEqual(['Melon 2', 'Melon 21']);
  // Two are chosen already, so a third press changes nothing; only once Melon 2 is let go does
  // Melon 22 get in.
  await press('checkbox', 'Melon 22');
  expect(chosen()).toEqual(['Melon 2', 'Melon 21']);
  await press('checkbox', 'Melon 2');
  await press('checkbox', 'Melon 22');
  expect(chosen()).toEqual(['Melon 21', 'Melon 22']);
});

test('of several choices one asks at a time, whichever is answered first', async () => {
  render(
    <OwnerContext value={{} as Owner}>
      <InBusiness>
        <Questions>
          <Goods />
          <Goods />
          <Goods />
        </Questions>
      </InBusiness>
    </OwnerContext>,
  );
  // Gives the positions of the unfolded choices, counted from 0.
  const open = () => headers().flatMap((header, index) => (header.getAttribute('aria-expanded') === 'true' ? [index] : []));
  expect(open()).toEqual([0]);
  fireEvent.click(headers()[1]!);
  // More than one list may be unfolded here, so the last match is taken: the one of the second
  // choice.
  fireEvent.click((await screen.findAllByRole('radio', { name: 'Melon 2' })).at(-1)!);
  expect(open()).toEqual([0]);
  await press('radio', 'Melon 1');
  // The second has its answer already, so the turn passes over it to the third.
  expect(open()).toEqual([2]);
});

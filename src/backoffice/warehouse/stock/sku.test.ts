/*
 * Checks the pure helpers that turn typed drafts and stored records into the facts that are sent,
 * with no rendering and no server.
 */
import { expect, it, test } from 'vitest';
import { emptyGeometry, factsOf, geometry, newPack, skuFrom, turned } from './sku';

it('sends a size as it was typed, and nothing for one that wasn’t', () => {
  const sizes = { length_mm: ' 12.5 ', width_mm: '  ', height_mm: 40, stacking: 'true' };
  // mass_kg is absent from the input and still comes out as null. The text 'true' isn't stacking:
  // only the boolean true counts.
  expect(geometry(sizes)).toEqual({ length_mm: '12.5', width_mm: null, height_mm: '40', mass_kg: null, orientations: [], stacking: false });
});

test('orientations keep the order in which they were allowed', () => {
  const both = turned({ ...emptyGeometry(), orientations: [[1, 2, 0]] }, [0, 1, 2], true);
  expect(both).toEqual([[1, 2, 0], [0, 1, 2]]);
  expect(turned({ ...emptyGeometry(), orientations: both }, [1, 2, 0], false)).toEqual([[0, 1, 2]]);
});

test('an article that is only looked at is saved as it was', () => {
  const crate = { unit: 'crate', base_quantity: '12', precision: 2, length_mm: '400', width_mm: null, height_mm: null, mass_kg: null, orientations: [], stacking: true };
  const draft = skuFrom({ id: 'dill', name: 'Dill', unit: 'bunch', packs: [crate], temperature: 'CHILLED' });
  // The record has no storage_geometry and no precision, so the sizes equal geometry({}) and
  // precision falls back to 0.
  expect(factsOf(draft)).toEqual({ name: 'Dill', unit: 'bunch', precision: 0, packs: [crate], ...geometry({}), temperature: 'CHILLED' });
  expect(factsOf({ ...draft, packs: [newPack()] })).toMatchObject({ packs: [{ precision: 0 }] });
});

import { expect, it } from 'vitest';
import { facilityDraft, facilityFacts } from './drafts';
import { geometryDraft, geometryFacts, isSound, type RestrictionsDraft } from './restrictions';

const empty = geometryDraft();
const typed = (changes: Partial<RestrictionsDraft>, width = '') => ({ ...empty, scalars: { ...empty.scalars, width_mm: width }, ...changes });

it('sends what was typed, and nothing for what wasn’t', () => {
  const sku_capacities = { dill: ' 12 ', mint: '' };
  expect(geometryFacts(typed({ skuCapacities: sku_capacities, temperature: 'CHILLED' }, ' 1.50 '))).toEqual({
    length_mm: null,
    width_mm: '1.50',
    height_mm: null,
    max_load_kg: null,
    configured_capacity: null,
    temperature: 'CHILLED',
    allowed_categories: [],
    mixed_storage: false,
    sku_capacities: { dill: '12' },
  });
});

it('keeps a stored record as it was, fields that no form shows included', () => {
  const stored = { length_mm: 1200, configured_capacity: '7', temperature: null, allowed_categories: ['a'], mixed_storage: true, sku_capacities: { b: '2.5' } };
  expect(geometryFacts(geometryDraft(stored))).toMatchObject({ ...stored, length_mm: '1200' });
});

it('keeps a facility as it was, with its address', () => {
  const data = { name: 'Hall', purpose: 'WAREHOUSE' as const, address: 'Rudaki 5', geometry: null };
  expect(facilityFacts(facilityDraft({ id: 'hall', business_id: 'shop', status: 'DRAFT', current_revision: 1, data }))).toEqual(data);
});

it.each(['1.1234567', '-1', '1,5', '1e3', '12 5', '1234567890123456789'])('refuses "%s"', text => {
  expect(() => geometryFacts(typed({}, text))).toThrow('SCAN_QUANTITY_INVALID');
  expect(isSound(typed({}, text))).toBe(false);
});

it.each([
  { temperature: 'HOT' },
  { categories: ['a', 'a'] },
  { categories: Array.from({ length: 51 }, (_none, index) => `${index}`) },
  { skuCapacities: Object.fromEntries(Array.from({ length: 101 }, (_none, index) => [index, ''])) },
])('refuses %o', changes => {
  expect(() => geometryFacts(typed(changes))).toThrow('STORAGE_RESTRICTIONS_INVALID');
});

import { exactQuantity } from '../../../base/decimal';
import { ensure } from '../../../base/failure';
import type { StorageRestrictions } from '../../../runtime/records/storage';

export const scalarGeometry = ['length_mm', 'width_mm', 'height_mm', 'max_load_kg', 'configured_capacity'] as const;
export type Scalar = (typeof scalarGeometry)[number];

export const temperatures = ['UNKNOWN', 'AMBIENT', 'CHILLED', 'FROZEN'] as const;
export const mostCategories = 50;
export const mostCapacities = 100;

/** What is declared of a place, as it is typed. */
export type RestrictionsDraft = {
  readonly scalars: Readonly<Record<Scalar, string>>;
  readonly temperature: string;
  readonly categories: readonly string[];
  readonly mixed: boolean;
  readonly skuCapacities: Readonly<Record<string, string>>;
};

const texts = (from: Readonly<Record<string, unknown>>) =>
  Object.fromEntries(Object.entries(from).map(([name, value]) => [name, String(value ?? '')]));

export function geometryDraft(facts?: StorageRestrictions | null): RestrictionsDraft {
  const { temperature, allowed_categories, mixed_storage, sku_capacities } = facts ?? {};
  return {
    scalars: texts(Object.fromEntries(scalarGeometry.map(name => [name, facts?.[name]]))) as Record<Scalar, string>,
    temperature: temperature || 'UNKNOWN',
    categories: [...(allowed_categories ?? [])],
    mixed: mixed_storage === true,
    skuCapacities: texts(sku_capacities ?? {}),
  };
}

const exact = (text: string): string => exactQuantity(text, 6, true);

/** Whether a measure can be sent as it was typed. */
export function isMeasure(text: string): boolean {
  try {
    return text.trim() === '' || Boolean(exact(text.trim()));
  } catch {
    return false;
  }
}

export const isSound = ({ scalars, skuCapacities }: RestrictionsDraft): boolean =>
  [...Object.values(scalars), ...Object.values(skuCapacities)].every(isMeasure);

/** As it is sent: what wasn't typed is declared as nothing, and nothing is guessed. */
export function geometryFacts({ scalars, temperature, categories, mixed, skuCapacities }: RestrictionsDraft) {
  const declared = Object.fromEntries(
    scalarGeometry.map(name => {
      const text = scalars[name].trim();
      return [name, text ? exact(text) : null];
    }),
  );
  const capacities = Object.entries(skuCapacities).map(([sku, text]) => [sku, text.trim()] as const);
  const isKnown = temperatures.some(each => each === temperature);
  const fits = categories.length <= mostCategories && new Set(categories).size === categories.length && capacities.length <= mostCapacities;
  ensure(isKnown && fits, 'STORAGE_RESTRICTIONS_INVALID');
  return {
    ...declared,
    temperature: temperature === 'UNKNOWN' ? null : temperature,
    allowed_categories: [...categories],
    mixed_storage: mixed,
    sku_capacities: Object.fromEntries(capacities.flatMap(([sku, text]) => (text ? [[sku, exact(text)]] : []))),
  };
}

/** Whether nothing at all is declared. */
export const isUndeclared = ({ scalars, temperature, categories, mixed, skuCapacities }: RestrictionsDraft): boolean =>
  !Object.values(scalars).some(text => text.trim()) &&
  temperature === 'UNKNOWN' &&
  !categories.length &&
  !mixed &&
  !Object.keys(skuCapacities).length;

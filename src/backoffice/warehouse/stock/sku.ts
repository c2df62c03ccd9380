/*
 * Converts an article between three shapes: a stored record or an offer, the draft that a form
 * edits as text, and the JSON facts that are sent. skuOf and skuFrom make a draft, factsOf turns
 * it into facts, and geometry brings sizes to one form on both ways. Nothing here changes its
 * input, so a caller has to store the value it gets back.
 */
import type { JsonObject } from '../../../base/json';
import type { SellerOffer } from '../../../runtime/records/offers';
import type { WarehouseReference } from '../../../runtime/records/warehouse';
import { offerName } from '../../../ui/business/goods';

export const geometryKeys = ['length_mm', 'width_mm', 'height_mm', 'mass_kg'] as const;

/** What is known of the size of some goods, as it is typed. */
export type SkuGeometryDraft = Readonly<Record<(typeof geometryKeys)[number], string>> & {
  readonly orientations: readonly (readonly number[])[];
  readonly stacking: boolean;
};

/**
 * A pack made by newPack has no precision, and factsOf sends 0 for it.
 */
export type PackDraft = SkuGeometryDraft & { readonly unit: string; readonly base_quantity: string; readonly precision?: number };

export const emptyGeometry = (): SkuGeometryDraft => ({ length_mm: '', width_mm: '', height_mm: '', mass_kg: '', orientations: [], stacking: false });

export const newPack = (): PackDraft => ({ ...emptyGeometry(), unit: '', base_quantity: '' });
export const mostPacks = 20;

type Known = { readonly [Name in keyof SkuGeometryDraft]?: unknown };

/** As it is sent: what wasn't said is unknown, never zero. */
export function geometry(value: Known) {
  // Text and numbers both become trimmed text: 40 gives '40', blanks give null. The `||` works on
  // the text, so a size of 0 stays '0' and isn't taken for unknown.
  const sizes = Object.fromEntries(geometryKeys.map(name => [name, String(value[name] ?? '').trim() || null]));
  const orientations = Array.isArray(value.orientations) ? (value.orientations as number[][]) : [];
  return { ...sizes, orientations, stacking: value.stacking === true };
}

/** A stored record as a form shows it. */
const drafted = (value?: Known | null): SkuGeometryDraft => {
  // Stored numbers and nulls go through geometry first. Its nulls then become '', since a draft
  // holds each size as a string.
  const { orientations, stacking, ...sizes } = geometry(value ?? {});
  const texts = Object.fromEntries(Object.entries(sizes).map(([name, size]) => [name, size ?? '']));
  return { ...emptyGeometry(), ...texts, orientations, stacking };
};

/** The ways in which something can stand: which side goes where. */
export const turns: readonly (readonly number[])[] = [
  [0, 1, 2],
  [0, 2, 1],
  [1, 0, 2],
  [1, 2, 0],
  [2, 0, 1],
  [2, 1, 0],
];
/**
 * Joined digits tell turns apart as long as each entry is a single digit: [1, 2, 0] becomes '120'.
 */
const isSame = (one: readonly number[], other: readonly number[]) => one.join('') === other.join('');
export const allows = ({ orientations }: SkuGeometryDraft, turn: readonly number[]): boolean => orientations.some(each => isSame(each, turn));
/**
 * Switching on appends at the end without looking for an equal turn; switching off removes every
 * equal one.
 */
export const turned = ({ orientations }: SkuGeometryDraft, turn: readonly number[], on: boolean) =>
  on ? [...orientations, turn] : orientations.filter(each => !isSame(each, turn));

/** An article as it is typed. Its unit and its attributes belong to what it is, and stay. */
export type SkuDraft = {
  readonly unit: string;
  readonly precision: number;
  readonly attributes: JsonObject | undefined;
  readonly name: string;
  readonly geometry: SkuGeometryDraft;
  readonly packs: readonly PackDraft[];
  readonly temperature: string;
};

/**
 * skuOf gives offers of these families precision 6 and others 0. Without a policy the family
 * becomes the text 'undefined', which matches neither.
 */
const weighed = ['WEIGHT', 'BULKY_LARGE_WEIGHT'];

/** The article of an offer that has none yet. */
export const skuOf = (offer: SellerOffer, language: string): SkuDraft => ({
  unit: offer.current_policy?.unit ?? '',
  precision: weighed.includes(String(offer.current_policy?.family)) ? 6 : 0,
  attributes: (offer.data.attributes ?? {}) as JsonObject,
  name: offerName(offer, language),
  geometry: emptyGeometry(),
  packs: [],
  temperature: '',
});

export const skuFrom = ({ unit, precision, attributes, name, storage_geometry, packs, temperature }: WarehouseReference): SkuDraft => ({
  unit: unit ?? '',
  precision: precision ?? 0,
  attributes: (attributes ?? undefined) as JsonObject | undefined,
  name: name ?? '',
  geometry: drafted(storage_geometry),
  packs: (packs ?? []).map(pack => ({ ...drafted(pack), unit: pack.unit, base_quantity: String(pack.base_quantity), precision: pack.precision ?? 0 })),
  temperature: temperature ?? '',
});

/**
 * Undefined attributes leave the key out altogether, while an empty object is still sent.
 */
export const factsOf = ({ unit, precision, attributes, name, geometry: sizes, packs, temperature }: SkuDraft): JsonObject => ({
  name: name.trim(),
  unit,
  precision,
  ...(attributes && { attributes }),
  packs: packs.map(pack => ({
    unit: pack.unit.trim(),
    base_quantity: pack.base_quantity.trim(),
    precision: pack.precision ?? 0,
    ...geometry(pack),
  })),
  ...geometry(sizes),
  temperature: temperature || null,
});

/**
 * Sizes may stay blank, and an article without packs passes, because every() is true for an empty
 * list.
 */
export const isWhole = ({ name, packs }: SkuDraft): boolean =>
  name.trim() !== '' && packs.every(({ unit, base_quantity }) => unit.trim() !== '' && base_quantity.trim() !== '');

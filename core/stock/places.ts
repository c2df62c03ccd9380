/*
 * Keeps the facilities of each business and the storage places inside them, and fills both stores
 * with demo rows. A row holds its newest draft at the top level, and what was last published sits
 * in in_force for as long as a newer draft waits. Code that deals with goods lays in_force over
 * the row through inForce or placeAt, while code that edits the plan reads the row as it is
 * stored. Both stores are built from housesAtFirst, and their rows fit together because ids are
 * derived from text by demoId.
 */
import type { Texts } from '../../src/base/texts';
import type { StorageRestrictions } from '../../src/runtime/records/storage';
import { demoBusinesses, demoPoints } from '../demo';
import { called, demoId } from '../market/goods';
import { oneOf, owned, type Reach } from '../world';

/** A place of which nobody has said anything. */
export const undeclared: StorageRestrictions = {
  length_mm: null,
  width_mm: null,
  height_mm: null,
  max_load_kg: null,
  configured_capacity: null,
  temperature: null,
  allowed_categories: [],
  mixed_storage: false,
  sku_capacities: {},
};

/**
 * A draft may be new or follow something published, so the status alone does not tell whether
 * goods may lie there; isOpen looks at published_revision for that.
 */
type StorageStatus = 'DRAFT' | 'PUBLISHED' | 'ARCHIVED';

/**
 * What facilities and places share. A row published at revision 1 and edited once has
 * current_revision 2 and published_revision 1; publishing it makes both 2.
 */
type Planned = {
  readonly id: string;
  readonly business_id: string;
  readonly status: StorageStatus;
  readonly current_revision: number;
  /** None as long as nobody has let goods in. */
  readonly published_revision: number;
};

export type Facility = Planned & {
  readonly name: string;
  readonly names?: Readonly<Record<string, string>>;
  readonly address: string | null;
  readonly purpose: 'STORE' | 'BACKROOM' | 'WAREHOUSE' | 'CENTRAL_WAREHOUSE';
  /** None for one that serves the whole business. */
  readonly trading_point_id: string | null;
  readonly geometry: StorageRestrictions | null;
  /** What holds until a newer draft is published. */
  readonly in_force?: Pick<Facility, 'name' | 'geometry'>;
};

export type StoragePlace = Planned & {
  readonly facility_id: string;
  /**
   * Null for a place that stands directly in its facility; otherwise the id of another place.
   */
  readonly parent_id: string | null;
  readonly address: string;
  readonly kind: string;
  readonly data: StorageRestrictions;
  /** What holds until a newer draft is published. */
  readonly in_force?: Pick<StoragePlace, 'address' | 'data'>;
};

/** A place as it counts for the goods in it. */
export const inForce = <Place extends { readonly in_force?: Partial<Place> }>(place: Place): Place => ({ ...place, ...place.in_force });

/** The facility that a record names. */
export const facilityAt = ({ the }: Reach, id: unknown): Facility | undefined => oneOf({ the }, facilities, id);

/** A place that a record names, as it counts for the goods in it. */
export const placeAt = ({ the }: Reach, id: unknown): StoragePlace | undefined => {
  // The row comes with its draft on top, so it passes through inForce before anyone uses it for
  // goods. An unknown id stays undefined.
  const place = oneOf({ the }, storagePlaces, id);
  return place && inForce(place);
};

/** Whether goods may be put there. */
export const isOpen = ({ published_revision, status }: Planned): boolean => published_revision > 0 && status !== 'ARCHIVED';

type Known = { readonly id: string };

/**
 * The id is made from the business and the first name, so a change to that name gives the
 * facility, and every place in it, another id. A published_revision of 0 makes a draft, and
 * without a point the facility serves the whole business.
 */
const facility = (
  business: Known,
  names: Texts,
  purpose: Facility['purpose'],
  point: Known | null = null,
  published_revision = 1,
): Facility => ({
  id: demoId(`facility ${business.id} ${names[0]}`),
  business_id: business.id,
  ...called(names),
  address: null,
  purpose,
  trading_point_id: point && point.id,
  geometry: null,
  status: published_revision ? 'PUBLISHED' : 'DRAFT',
  current_revision: 1,
  published_revision,
});

/**
 * Runs once for each of the two stores, so it has to give the same ids each time; a random id here
 * would leave places without their facility.
 */
const housesAtFirst = (): Facility[] => {
  const { greens, bakery, spices, tea } = demoBusinesses;
  return [
    facility(greens, ['Store by the fountain', 'Склад у фонтана', 'Анбор назди фаввора', 'Depósito junto a la fuente', 'Favvora yonidagi ombor'], 'STORE', demoPoints.greensFront),
    facility(greens, ['Cold room at the north gate', 'Холодильная камера у северных ворот', 'Хунукхонаи назди дарвозаи шимолӣ', 'Cámara fría en la puerta norte', 'Shimoliy darvoza yonidagi sovutkich'], 'BACKROOM', demoPoints.greensBack),
    facility(greens, ['Warehouse behind the market', 'Склад за рынком', 'Анбори паси бозор', 'Almacén detrás del mercado', 'Bozor ortidagi ombor'], 'CENTRAL_WAREHOUSE'),
    facility(greens, ['Summer tent', 'Летняя палатка', 'Хаймаи тобистона', 'Carpa de verano', 'Yozgi chodir'], 'STORE', demoPoints.greensBack, 0),
    facility(bakery, ['Flour store', 'Склад муки', 'Анбори орд', 'Depósito de harina', 'Un ombori'], 'BACKROOM', demoPoints.bakery),
    facility(spices, ['Spice cupboard', 'Шкаф со специями', 'Ҷевони ҳанут', 'Armario de especias', 'Ziravorlar javoni'], 'STORE', demoPoints.spices),
    facility(tea, ['Tea room', 'Чайная комната', 'Хонаи чой', 'Cuarto del té', 'Choy xonasi'], 'STORE', demoPoints.tea),
  ];
};

/**
 * A facility gets its own id as facility_id too, the same field by which a place names its
 * facility.
 */
export const facilities = owned(housesAtFirst, house => ({ ...house, facility_id: house.id }));

/** Racks, levels and bins, as "B-02-3" names the third bin on the second level of rack B. */
const racks: Readonly<Record<Facility['purpose'], string>> = { STORE: 'A', BACKROOM: 'A', WAREHOUSE: 'AB', CENTRAL_WAREHOUSE: 'ABC' };
const levels = [1, 2, 3];
const bins = [1, 2, 3, 4];

/**
 * Places take the status and published_revision of their facility, so those of a draft facility
 * are closed to goods as well. A STORE has one rack and gets 1 × 3 × 4 = 12 bins and 4 special
 * places; a CENTRAL_WAREHOUSE has three and gets 36 and 4.
 */
const placesIn = ({ id: facility_id, business_id, purpose, status, published_revision }: Facility): StoragePlace[] => {
  const place = (address: string, kind: string): StoragePlace => ({
    id: demoId(`place ${facility_id} ${address}`),
    business_id,
    facility_id,
    parent_id: null,
    address,
    kind,
    data: undeclared,
    status,
    current_revision: 1,
    published_revision,
  });
  // The zero before the level is fixed text, so two digits come out only for levels up to 9.
  const shelves = [...racks[purpose]].flatMap(rack =>
    levels.flatMap(level => bins.map(bin => place(`${rack}-0${level}-${bin}`, 'BIN'))),
  );
  return [...shelves, place('RETURNS', 'RETURNS'), place('QUARANTINE', 'QUARANTINE'), place('TRANSIT', 'TRANSIT'), place('STAGING', 'STAGING')];
};

export const storagePlaces = owned((): StoragePlace[] => housesAtFirst().flatMap(placesIn), place => place);

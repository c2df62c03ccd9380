import { merged } from '../../../base/merged';
import type { TradingPoint } from '../../../runtime/records';
import type { LocationKind, StorageFacility, StorageLocation } from '../../../runtime/records/storage';
import { geometryDraft, geometryFacts, isUndeclared, type RestrictionsDraft } from './restrictions';

/** A facility as it is typed, over the one that was opened. */
export type FacilityDraft = {
  readonly opened?: StorageFacility;
  readonly name: string;
  readonly address: string;
  readonly purpose: StorageFacility['data']['purpose'];
  readonly geometry: RestrictionsDraft;
  readonly point?: TradingPoint | undefined;
};

export const newFacility: FacilityDraft = { name: '', address: '', purpose: 'STORE', geometry: geometryDraft() };

export const facilityDraft = (opened: StorageFacility): FacilityDraft => {
  const { name, address, purpose, geometry } = opened.data;
  return { opened, name, address: address ?? '', purpose, geometry: geometryDraft(geometry) };
};

/** As it is sent. */
export function facilityFacts({ opened, name, address, purpose, geometry }: FacilityDraft) {
  const isDeclared = Boolean(opened?.data.geometry) || !isUndeclared(geometry);
  return { name, purpose, address: address || null, geometry: isDeclared ? geometryFacts(geometry) : null };
}

/** A place as it is typed, over the one that was opened. */
export type LocationDraft = {
  readonly opened?: StorageLocation | undefined;
  readonly address: string;
  readonly kind: LocationKind;
  readonly geometry: RestrictionsDraft;
};

export const newLocation: LocationDraft = { address: '', kind: 'BIN', geometry: geometryDraft() };

export const locationDraft = (opened: StorageLocation): LocationDraft => {
  const { address, kind, data } = opened;
  return { opened, address, kind, geometry: geometryDraft(data) };
};

type Opened = { readonly id: string; readonly current_revision: number };

/** How what is typed stands to its record as it is now. */
export function standing<Row extends Opened, Draft extends { readonly opened?: Row | undefined }>(
  draft: Draft,
  now: Row | undefined,
  draftOf: (row: Row) => Draft,
  fill: (next: Draft) => void,
) {
  const { opened } = draft;
  const revision = opened?.current_revision ?? 0;
  return {
    revision: now && now.id === opened?.id ? now.current_revision : revision,
    draft: {
      edited: opened !== undefined,
      seen: { revision },
      rebase: () => opened && now && fill(merged(draft, draftOf(opened), draftOf(now))),
    },
  };
}

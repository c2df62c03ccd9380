import { merged } from '../../../base/merged';
import type { TradingPoint } from '../../../runtime/records';
import type { LocationKind, StorageFacility, StorageLocation } from '../../../runtime/records/storage';
import { standing as standingOf } from '../../../ui/page/useDraft';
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

type Opened = { readonly id: string; readonly current_revision: number | string };

/** How what is typed stands to its record as it is now. */
export function standing<Row extends Opened, Draft extends { readonly opened?: Row | undefined }>(
  draft: Draft,
  now: Row | undefined,
  draftOf: (row: Row) => Draft,
  fill: (next: Draft) => void,
) {
  const { opened } = draft;
  const record = now?.id === opened?.id ? now : opened;
  const revised = (values: Draft, row: Row | undefined) => ({ ...values, revision: row?.current_revision });
  const seen = opened ? draftOf(opened) : draft;
  const latest = opened && record ? draftOf(record) : draft;
  return {
    ...standingOf({ seen: revised(seen, opened), values: revised(draft, opened) }, revised(latest, record)),
    rebase: () => fill(merged(draft, seen, latest)),
  };
}

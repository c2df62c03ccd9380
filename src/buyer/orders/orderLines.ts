/*
 * Works out the photo source, the seller's name and the place of an order line from the snapshot
 * kept with it. Lines seen by a runner and lines from an offer keep their ids in different fields;
 * lineMediaSource brings both to one shape, and the two naming functions build on its result.
 */
import { compactBuyerLabel } from '../../ui/words/shoppingLabel';

type Text = string | null;
type Revision = number | string | null;

/** What a market runner saw at a market, as an order line keeps it. */
export type Observation = {
  readonly id?: Text;
  readonly revision?: Revision;
  readonly observer_name?: Text;
  readonly source_place_label?: Text;
  readonly usable_source?: boolean | null;
  readonly photo_evidence_id?: Text;
};

/** The goods of an order line as they were offered when it was ordered. */
export type LineSnapshot = Omit<Observation, 'id' | 'revision'> & {
  readonly source_type?: Text;
  readonly offer_id?: Text;
  readonly offer_revision?: Revision;
  readonly source_id?: Text;
  readonly source_revision?: Revision;
  readonly observation_id?: Text;
  readonly observation_revision?: Revision;
  readonly observation?: Observation | null;
  readonly names?: Readonly<Record<string, string>> | null;
  readonly product_name?: Text;
  readonly name?: Text;
  readonly seller_name?: Text;
  readonly point_label?: Text;
  readonly unit_definition?: Text;
};

export type OrderLine = { readonly snapshot?: LineSnapshot | null };

/**
 * Only this exact value counts as observed; a missing or unknown source_type is handled as an
 * offer.
 */
const isObserved = (snapshot: LineSnapshot): boolean => snapshot.source_type === 'KARVO_OBSERVED';

/** Where the photo of a line comes from. A photo of another revision than the one ordered is never shown. */
export function lineMediaSource(line: OrderLine, language: string) {
  const snapshot = line.snapshot ?? {};
  const observed = isObserved(snapshot);
  // The id and the revision on the next line fall back separately, each only on null or undefined.
  const id = observed ? (snapshot.source_id ?? snapshot.observation_id) : snapshot.offer_id;
  const revision = observed ? (snapshot.source_revision ?? snapshot.observation_revision) : snapshot.offer_revision;
  const observation = observed ? snapshot.observation : undefined;
  // Strict comparison of both: for id 'a' and revision 3, an observation of 'a' at revision 4
  // fails, and so does one at '3' as a string.
  const matches = observation?.id === id && observation?.revision === revision;
  // The explicit undefined matters: spread over the snapshot, it wipes the snapshot's own
  // photo_evidence_id. With no observation at all, the snapshot's fields stay as they are.
  const seen = matches ? observation : observation && { usable_source: false, photo_evidence_id: undefined };
  const name = snapshot.names?.[language] || snapshot.product_name || snapshot.name;
  // Later entries win: a matching observation overrides the snapshot, and the chosen id, revision
  // and name override both.
  return { ...snapshot, ...seen, id, revision, name };
}

export function lineSourceName(line: OrderLine, language: string, fallback?: Text): string {
  const source = lineMediaSource(line, language);
  // The fallback serves offers only; an observed line without an observer gets the fixed name.
  const name = isObserved(source) ? source.observer_name || 'Tolvar Boy' : source.seller_name || fallback;
  return compactBuyerLabel(name, language, 'seller');
}

export function lineSourcePlace(line: OrderLine, language: string): string {
  const source = lineMediaSource(line, language);
  // An observed line without a place label uses point_label too; with neither, the result is an
  // empty string.
  const place = (isObserved(source) && source.source_place_label) || line.snapshot?.point_label;
  return place ? compactBuyerLabel(place, language, 'point') : '';
}

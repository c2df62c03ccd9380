/*
 * Draws the places of a market directory: a choice of kind, a card for one place, and two helpers
 * that give a place's name and whereabouts as plain text. Nothing here keeps state; the chosen
 * kind and the selected place come in as props and changes go out through callbacks, so the caller
 * owns both. Headings and notices are looked up in the person's language, while names and
 * addresses come from the directory.
 */
import { BusinessSelectField } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useLanguage } from '../../ui/words/language';
import type { DirectoryFeature } from './mapPack';
import { MARKET_MAP_KINDS, marketMapKind, marketMapText } from '../../ui/words/marketMap';

type KindProps = { features: readonly DirectoryFeature[]; chosen: string; onChoose: (kind: string) => void };

/** Only kinds of which the market has something. */
export function KindChoice({ features, chosen, onChoose }: KindProps) {
  const { language } = useLanguage();
  // Filtering the list of kinds, rather than collecting them from the features, keeps the order of
  // the options the same however the features are sorted.
  const there = MARKET_MAP_KINDS.filter(kind => features.some(feature => feature.kind === kind));
  // The empty value means no filter; the caller tests it with `!kind`.
  const all = { value: '', label: marketMapText(language, 'all') };
  return (
    <BusinessSelectField
      title={marketMapText(language, 'layers')}
      value={chosen}
      options={[all, ...there.map(kind => ({ value: kind, label: marketMapKind(language, kind) }))]}
      onChange={onChoose}
    />
  );
}

/**
 * A state without a key here, such as UNKNOWN, gets the text 'accessUnknown' on the card.
 */
const access = { OPEN_VERIFIED: 'accessOpen', CLOSED: 'accessClosed' } as const;

type PlaceProps = {
  feature: DirectoryFeature;
  /** Whether one gets there now; none when that isn't known. */
  state: string | undefined;
  selected: boolean;
  onShow: () => void;
};

/**
 * With `||` an empty translated name falls back to the label, just as a missing one does.
 */
export const nameOf = ({ display_names, label }: DirectoryFeature, language: string): string => display_names?.[language] || label;

export const whereIs = ({ kind, address_text, public_direction }: DirectoryFeature, language: string): string =>
  [marketMapKind(language, kind), address_text || public_direction].filter(Boolean).join(' · ');

/** What the directory says of a place. */
export function PlaceCard({ feature, state = '', selected, onShow }: PlaceProps) {
  const { language } = useLanguage();
  const { kind, address_text, public_direction, source } = feature;
  // hasOwn leaves out inherited keys, so a state like 'toString' isn't taken for a known one and
  // the cast below holds.
  const isKnown = Object.hasOwn(access, state);
  return (
    <Card userText title={nameOf(feature, language)}>
      <Value userText title={marketMapKind(language, kind)} value={address_text || public_direction} />
      <Notice text={marketMapText(language, isKnown ? access[state as keyof typeof access] : 'accessUnknown')} />
      {source?.field_verified !== true && <Notice text={marketMapText(language, 'unverified')} />}
      <Value userText title={marketMapText(language, 'source')} value={source?.attribution || marketMapText(language, 'unverified')} />
      <Button title={marketMapText(language, 'show')} secondary={!selected} onPress={onShow} />
    </Card>
  );
}

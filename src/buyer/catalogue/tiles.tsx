import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { monotonicNow } from '../../platform/clock';
import type { PublicOffer } from '../../runtime/records/offers';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useMoment } from '../../ui/hooks/useMoment';
import { PublicOfferCard } from '../../ui/media/PublicOfferCard';
import { useLanguage } from '../../ui/words/language';
import { bs } from '../kit';
import { BuyerCatalogueBlockers } from './Blockers';
import { type ArrivalFilter, currentArrivalLabel } from './Heading';

/** Goods side by side. */
export const Tiles = ({ children }: PropsWithChildren) => <View style={[bs.grid, styles.grid]}>{children}</View>;
export const Tile = ({ wide = false, children }: PropsWithChildren<{ wide?: boolean }>) => (
  <View style={[bs.productTile, styles.tile, wide && styles.wide]}>{children}</View>
);

type OfferProps = { offer: PublicOffer; scopeKey: string; stale: boolean; enabled: boolean; showSeller?: boolean; onOpen: () => void };

/** Goods of a registered seller, and why they can't be ordered. */
export function OfferTile({ offer, ...card }: OfferProps) {
  const { t, language } = useLanguage();
  return (
    <Tile>
      <PublicOfferCard {...card} source={offer} tileImageHeight={112} tileImageFrame overlayLabels />
      <BuyerCatalogueBlockers values={offer.blockers ?? []} language={language} t={t} />
    </Tile>
  );
}

type Labelled = Parameters<typeof currentArrivalLabel>[0];

/** Those of the goods that are new in this sense, for as long as they are. `asked` is when they were asked for. */
export function useArrived<Item extends object>(items: readonly Item[], arrival: ArrivalFilter, asked: number): readonly Item[] {
  const [elapsed, pass] = useKeyed(String(asked), 0);
  const labelled = items as readonly (Item & Labelled)[];
  const answered = Date.parse(labelled[0]?.server_time ?? '');
  // Their time passes whether somebody asks for what is new or not.
  const ends = labelled.flatMap(({ discovery_labels }) => (discovery_labels ?? []).map(({ expires_at }) => expires_at));
  useMoment(ends, Number.isNaN(answered) ? null : new Date(answered + elapsed).toISOString(), () => pass(monotonicNow() - asked));
  return arrival ? labelled.filter(item => currentArrivalLabel(item, arrival, elapsed)) : items;
}

const styles = StyleSheet.create({
  grid: { marginHorizontal: -6, rowGap: 16 },
  tile: { paddingHorizontal: 6, gap: 4 },
  wide: { width: '100%' },
});

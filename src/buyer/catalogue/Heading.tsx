/*
 * Heads a list of goods and offers the filters for new ones, and also decides whether a single
 * item counts as new. The heading holds no state: the parent passes the current arrival and
 * receives each choice through onArrival. Over observed finds the filter pills stay in view; over
 * other goods a heading with one button gives way to the pills once a filter is set. The label
 * check is separate, and works from server times and the time elapsed since the read.
 */
import { View } from 'react-native';
import { spoken, textIn, type Texts } from '../../base/texts';
import { placeKind } from '../../runtime/records/places';
import { Press } from '../../ui/controls/Press';
import { VisibleActions } from '../../ui/controls/VisibleActions';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { bs, BuyerCategoryPill } from '../kit';
import { cataloguePresentationText, catalogueUnknownText } from '../words';

/**
 * Null means no filter. ANY_NEW stands for either of the two other kinds and is not itself looked
 * for among the labels.
 */
export type ArrivalFilter = 'ANY_NEW' | 'NEW_IN_ZUNA' | 'NEW_ARRIVAL' | null;

type Labelled = {
  readonly server_time?: string | null;
  readonly discovery_labels?: readonly { readonly kind?: string | null; readonly at?: string | null; readonly expires_at?: string | null }[] | null;
};

/** Whether goods are new in this sense, so long after they were read. By the server's clock, which knows when they came. */
export function currentArrivalLabel({ discovery_labels, server_time }: Labelled, arrival: ArrivalFilter, elapsed: number): boolean {
  // A missing or unreadable server time becomes NaN here, and the next line then answers false
  // instead of falling back on the device's clock.
  const now = Date.parse(server_time ?? '');
  if (!arrival || !Array.isArray(discovery_labels) || Number.isNaN(now)) return false;
  // One fitting label is enough; the others may have expired or be of another kind.
  return discovery_labels.some(({ kind, at, expires_at }) => {
    // The list of known kinds comes first, so that ANY_NEW doesn't let through a label of some
    // other kind.
    const isAsked = ['NEW_IN_ZUNA', 'NEW_ARRIVAL'].includes(kind ?? '') && (arrival === 'ANY_NEW' || arrival === kind);
    // Elapsed is in milliseconds, like Date.parse. With a server time of 12:00 and an expiry of
    // 12:10, a label still counts after 9 minutes (540000) but not after 10, as the comparison is
    // strict. The start is measured against the read time alone, so a label that was still to
    // begin then doesn't come into force while the list stays open. A missing start or expiry
    // gives NaN, and both comparisons are then false.
    return isAsked && Date.parse(at ?? '') <= now && Date.parse(expires_at ?? '') > now + elapsed;
  });
}

const collection: Texts = ['In this collection', 'Найденные товары', 'Молҳои ёфтшуда', 'Productos encontrados', 'Topilgan mahsulotlar'];
const finds: Texts = ['Observed finds', 'Находки с рынка', 'Бозёфтҳои бозор', 'Hallazgos del mercado', 'Bozordagi topilmalar'];

/**
 * Kinds that are not listed, and a venue without a kind, get the market heading through the
 * fallback where this is read.
 */
const titles: Readonly<Record<string, 'shop' | 'branch' | 'chooseShop'>> = { STORE: 'shop', SUPERMARKET: 'branch', SHOPPING_CENTER: 'chooseShop' };
/** Which arrivals can be asked for, and what that is called. */
const arrivals = [['ANY_NEW', 'arrivals'], ['NEW_IN_ZUNA', 'newInZuna'], ['NEW_ARRIVAL', 'arrivedAtPoint']] as const;
/**
 * There is no ANY_NEW here because the pill for all goods stands beside these. NEW_ARRIVAL bears
 * the word that ANY_NEW has in the list above, so the same text means different filters in the two
 * rows.
 */
const findArrivals = [['NEW_IN_ZUNA', 'newInZuna'], ['NEW_ARRIVAL', 'arrivals']] as const;

type HeadedVenue = {
  readonly venue_kind?: string | null;
  readonly kind?: string | null;
  readonly name?: string | null;
  readonly preparation_mode?: string | null;
};

type Props = {
  language: string;
  venue?: HeadedVenue | null | undefined;
  arrival: ArrivalFilter;
  onArrival: (arrival: ArrivalFilter) => void;
  /** Over what market runners have found. */
  observed?: boolean;
};

/** What a list of goods shows, and the way to what is new in it. */
export function BuyerCatalogueHeading({ language, venue, arrival, onArrival, observed = false }: Props) {
  const say = spoken(cataloguePresentationText, language);
  const kind = placeKind(venue) ?? '';
  // A supermarket without a preparation mode gets a note that this is unknown, and the gap between
  // the parts is dropped with it.
  const isUnprepared = kind === 'SUPERMARKET' && !venue?.preparation_mode;
  const fresh = say('new');
  // The pills for goods that are not observed have none that clears the filter, so leaving it is
  // up to the page around, as CatalogueTab does with its back step.
  return (
    <View style={!isUnprepared && { gap: 10 }}>
      {observed && (
        <>
          <View style={bs.row}>
            <View style={{ width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.soft }}>
              <ZunaIcon name="user-round" size={22} />
            </View>
            <ZunaText style={[bs.body, { flex: 1 }]}>
              {[textIn(finds, language), venue?.name].filter(Boolean).join(' · ')}
            </ZunaText>
          </View>
          <VisibleActions>
            <BuyerCategoryPill title={shoppingCopy(language, 'all')} selected={!arrival} onPress={() => onArrival(null)} />
            {findArrivals.map(([value, text]) => (
              <BuyerCategoryPill key={value} title={say(text)} selected={arrival === value} onPress={() => onArrival(value)} />
            ))}
          </VisibleActions>
        </>
      )}
      {(observed || !arrival) && (
        <View style={[bs.row, { justifyContent: 'space-between' }]}>
          <ZunaText role="heading" style={[bs.heading, { flexShrink: 1 }]}>
            {observed ? textIn(collection, language) : say(titles[kind] ?? 'market')}
          </ZunaText>
          {!observed && (
            <Press label={fresh} onPress={() => onArrival('ANY_NEW')} style={[bs.row, bs.iconButton]}>
              <ZunaText style={bs.body}>{fresh}</ZunaText>
              <ZunaIcon name="arrow-right" size={18} />
            </Press>
          )}
        </View>
      )}
      {isUnprepared && <ZunaText style={bs.muted}>{catalogueUnknownText(language, 'preparation')}</ZunaText>}
      {arrival && !observed && (
        <VisibleActions>
          {arrivals.map(([value, text]) => (
            <BuyerCategoryPill key={value} title={say(text)} selected={arrival === value} onPress={() => onArrival(value)} />
          ))}
        </VisibleActions>
      )}
    </View>
  );
}

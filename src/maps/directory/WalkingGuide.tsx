/*
 * Lets a person choose two stops, a way of moving and a width, then lists the steps of the route
 * found. The choice is kept here per market, while the route and the running request belong to the
 * caller: it gets the chosen way through onRead and learns through onChange that a route shown no
 * longer fits. readGuidance does the asking and ties the answer to the pack in hand.
 */
import type { Position } from 'geojson';
import { StyleSheet, View } from 'react-native';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { flag, json, listOf, maybe, number, type Of, record, type Schema, text } from '../../base/schema';
import { usable } from '../../runtime/answers';
import type { TolvarAPI } from '../../runtime/api';
import { BusinessPill } from '../../ui/business/buttons';
import { BusinessSelectField } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { s } from '../../ui/tokens/styles';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { marketMapText } from '../../ui/words/marketMap';
import { nameOf } from './DirectoryPlaces';
import type { AcceptedPack } from './mapPackCache';

/**
 * The value checks answers at run time and the type of the same name is derived from it, so a
 * field added here appears in both.
 */
const MarketMapGuidance = record({
  market_id: text,
  directory_revision: number,
  topology_revision: number,
  route_is_business_authority: flag,
  state: text,
  steps: listOf(record({ edge_id: text, direction: text })),
  coordinates: maybe(json) as Schema<readonly Position[] | null | undefined>,
});
export type MarketMapGuidance = Of<typeof MarketMapGuidance>;

/**
 * The keys are sent to the server as `mode`, the values are looked up as button texts, and the
 * order is that of the buttons.
 */
const modes = { WALK: 'walking', TROLLEY: 'trolley', WHEELCHAIR: 'wheelchair' } as const;
/**
 * `width` stays text as typed, so a half-written number such as '0,' can stand in the field. An
 * empty `from` or `to` means not chosen.
 */
type Way = { readonly from: string; readonly to: string; readonly mode: keyof typeof modes; readonly width: string };
const atFirst: Way = { from: '', to: '', mode: 'WALK', width: '' };

/** Asks for a way through the market as its directory shows it; an answer about anything else is refused. */
export async function readGuidance(
  api: Pick<TolvarAPI, 'marketMapGuidance'>,
  { wire }: AcceptedPack,
  { from, to, mode, width }: Way,
  business?: string,
): Promise<MarketMapGuidance> {
  const { market_id, directory_revision, topology_revision } = wire;
  // A decimal comma becomes a point: ' 0,8' is sent as the text '0.8'. A blank field is sent as
  // null, not as an empty string.
  const required_width_m = width.trim().replace(',', '.') || null;
  const query = { directory_revision, topology_revision, from_node: from, to_node: to, mode, required_width_m };
  const way = usable(MarketMapGuidance, await api.marketMapGuidance(market_id, query, business));
  // The answer must repeat the market and both revisions that were sent. With a pack at topology
  // 4, an answer for topology 5 is refused rather than drawn over the older map. So is one that
  // sets route_is_business_authority.
  const isOurs =
    way.market_id === market_id &&
    way.directory_revision === directory_revision &&
    way.topology_revision === topology_revision &&
    !way.route_is_business_authority;
  ensure(isOurs, 'MAP_GUIDANCE_SCOPE_CHANGED');
  return way;
}

type Props = {
  pack: AcceptedPack;
  /** None while no way can be asked for. */
  onRead: ((way: Way) => void) | undefined;
  /** What was chosen is another way now. */
  onChange: () => void;
  route: MarketMapGuidance | undefined;
};

/** From where to where in a market, and how. */
export function WalkingGuide({ pack: { wire, content }, onRead, onChange, route }: Props) {
  const { language } = useLanguage();
  // Keyed by market and not by revision, so the choice outlasts a new pack of the same market.
  const [chosen, setWay] = useKeyed(wire.market_id, atFirst);
  // A place that the market no longer has can't be where a way begins or ends.
  const known = (node: string) => (content.nodes.some(({ id }) => id === node) ? node : '');
  // Only this derived copy is blanked; the stored choice stays. A stop missing from one pack and
  // back in the next is therefore chosen again by itself.
  const way = { ...chosen, from: known(chosen.from), to: known(chosen.to) };
  const say = (key: string) => marketMapText(language, key);
  // Every change reports onChange, because the steps on screen answer the former choice: going
  // from WALK to WHEELCHAIR must not leave the walking steps standing.
  const change = (next: Partial<Way>) => {
    setWay(last => ({ ...last, ...next }));
    onChange();
  };
  // A stop labelled 'Hall' in a place labelled 'Hall' shows that place's translated name; a stop
  // labelled 'Gate 2' there keeps its own label.
  const options = content.nodes.map(({ id, feature_id, label }) => {
    const place = content.features.find(feature => feature.id === feature_id);
    // Where one stops may have a name of its own, such as a door; else it is that of the place, in the person's language.
    return { value: id, label: place?.label === label ? nameOf(place, language) : label };
  });
  // Reads the derived way, so the button is also disabled when a chosen stop has left the
  // directory.
  const isWhole = way.from !== '' && way.to !== '';
  return (
    <Card title={say('guide')}>
      {(['from', 'to'] as const).map(end => (
        <BusinessSelectField
          key={end}
          title={say(end)}
          value={way[end]}
          options={options}
          identity={identity(wire.content_sha256, end)}
          placeholder="—"
          onChange={id => change({ [end]: id })}
        />
      ))}
      <View style={s.row}>
        {Object.entries(modes).map(([mode, key]) => (
          <BusinessPill key={mode}>
            <Button title={say(key)} chosen={way.mode === mode} onPress={() => change({ mode: mode as Way['mode'] })} />
          </BusinessPill>
        ))}
      </View>
      <Field number title={say('width')} value={way.width} onChange={width => change({ width })} />
      <Button title={say('readGuide')} disabled={!isWhole || !onRead} onPress={() => onRead?.(way)} />
      {route?.state === 'LANDMARK_ONLY' && <Notice text={say('unknown')} />}
      {route && route.state !== 'LANDMARK_ONLY' && (
        <View role="list" aria-label={say('guide')} style={styles.steps}>
          {route.steps.map(({ edge_id, direction }, index) => (
            <ZunaText key={edge_id} role="listitem" style={s.text}>
              {index + 1}. <ZunaText>{direction}</ZunaText>
            </ZunaText>
          ))}
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({ steps: { gap: 8, paddingTop: 8 } });

/*
 * Shows one market's directory as a card: notices about loading, a reader for printed location
 * codes and, once a pack is there, search, map, walking guide and list of places. The outer
 * component gets the pack from useDirectory; the inner one holds what the person typed, filtered,
 * selected and asked for. The kind narrows both the map and the list, the search words just the
 * list. A route found belongs to one market and its revisions, and is withheld while the pack is
 * stale.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { identity } from '../../base/ids';
import { refusalStatus } from '../../runtime/failure';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { BusinessFactRow, BusinessSection } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { SearchBox } from '../../ui/controls/SearchBox';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwnedMutation } from '../../ui/hooks/useOwnedMutation';
import { useOwner } from '../../ui/hooks/useOwner';
import { AutomaticRead } from '../../ui/page/AutomaticRead';
import type { Session } from '../../ui/page/useRead';
import { useReveal } from '../../ui/page/Viewport';
import { s } from '../../ui/tokens/styles';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { marketMapText } from '../../ui/words/marketMap';
import { publicLocationText } from '../../ui/words/publicLocation';
import { BusinessCommerceMap } from '../views';
import { KindChoice, nameOf, PlaceCard, whereIs } from './DirectoryPlaces';
import type { DirectoryFeature } from './mapPack';
import type { AcceptedPack, CacheScope } from './mapPackCache';
import { PublicLocationReader } from './PublicLocationReader';
import { keyOf, useDirectory } from './useDirectory';
import { type MarketMapGuidance, readGuidance, WalkingGuide } from './WalkingGuide';

/**
 * How many cards are listed at first, and how many each press of 'more' adds.
 */
const portion = 30;

/**
 * Label, names in every language and address are joined into one string, so a place is also found
 * by a name in a language other than the one on screen. A missing address adds nothing, because
 * join writes undefined as an empty string.
 */
const says = ({ label, display_names, address_text }: DirectoryFeature, words: string) =>
  [label, ...Object.values(display_names ?? {}), address_text].join(' ').toLocaleLowerCase().includes(words.toLocaleLowerCase());

type PlacesProps = { scope: CacheScope; country: string; pack: AcceptedPack; stale: boolean; reload: () => void };

/** A directory that is there: its map, its places, and the ways between them. */
function Places({ scope, country, pack, stale, reload }: PlacesProps) {
  const { api } = useOwner();
  const { language, t } = useLanguage();
  const { wire, content } = pack;
  const { features, nodes } = content;
  // The text in the box is kept apart from the words searched for: typing filters nothing until a
  // search copies it into `words`.
  const [typed, type] = useState('');
  // These three share one state so that a new filter and the return to the first portion arrive in
  // the same update.
  const [{ words, kind, count }, look] = useState({ words: '', kind: '', count: portion });
  const [selected, select] = useState<string>();
  const map = useReveal();
  // A way counts for the network for which it was read.
  const network = identity(wire.market_id, wire.directory_revision, wire.topology_revision);
  // Undefined means no route to show, and 'failed' that the last read threw.
  const [route, showRoute] = useKeyed<MarketMapGuidance | 'failed' | undefined>(network, undefined);
  const { busy, run } = useOwnedMutation(network);

  const say = (key: string) => marketMapText(language, key);
  // Kept apart from `listed` because the map draws this one: a search shortens the list but leaves
  // the markers of the kind in place.
  const ofKind = features.filter(feature => !kind || feature.kind === kind);
  const listed = ofKind.filter(feature => !words || says(feature, words));
  // A new search starts again from the first portion: with 90 cards open, the next search lists at
  // most 30.
  const search = (text: string) => look(last => ({ ...last, words: text.trim(), count: portion }));
  // A stale pack hides the route without touching the stored one.
  const way = !stale && route !== 'failed' ? route : undefined;
  // Looked up among all features, not the filtered ones, so the row under the map stays when a
  // search or kind hides the card. An id that a newer pack lacks finds nothing, and the row goes.
  const shown = features.find(({ id }) => id === selected);

  // The result of a read is stored only while stillCounts() holds, so a late answer can't replace
  // what belongs to another network.
  const readWay = (asked: Parameters<typeof readGuidance>[2]) =>
    void run(async stillCounts => {
      try {
        // The pack is the one the button was drawn with. If the answer names other revisions,
        // readGuidance throws and the catch below takes over.
        const found = await readGuidance(api, pack, asked, scope.business);
        if (stillCounts()) showRoute(found);
      } catch (failure) {
        // This comes before anything else in the catch, so that an outdated failure neither shows
        // an error nor starts a reload.
        if (!stillCounts()) return;
        // Set for every failure that still counts. One without a refusal status becomes 0 below,
        // which isn't in the list, so it shows the error and leaves the directory as it is.
        showRoute('failed');
        // The network is another one now, or no longer this person's.
        if ([401, 403, 409].includes(refusalStatus(failure) ?? 0)) reload();
      }
    });

  return (
    <>
      {stale && <Notice text={say('stale')} />}
      <SearchBox
        label={say('search')}
        value={typed}
        onChange={text => type(text.slice(0, 100))}
        onSearch={() => search(typed)}
        clearLabel={say('clear')}
        onClear={() => {
          // Both calls are needed: emptying the box alone would leave the list filtered by the old
          // words.
          type('');
          search('');
        }}
      />
      <KindChoice features={features} chosen={kind} onChoose={next => look(last => ({ ...last, kind: next, count: portion }))} />
      <View ref={map.piece}>
        <BusinessCommerceMap
          country={wire.market?.country_code ?? country}
          venues={[]}
          marketFeatures={ofKind}
          selectedFeature={selected}
          onSelectFeature={select}
          marketRoute={way && { ...way, coordinates: way.coordinates ?? undefined }}
          t={t}
        />
      </View>
      {shown && <BusinessFactRow icon="map-pin" title={nameOf(shown, language)} detail={whereIs(shown, language)} />}
      {nodes.length > 0 && (
        <WalkingGuide
          pack={pack}
          route={way}
          onChange={() => showRoute(undefined)}
          onRead={stale || busy ? undefined : readWay}
        />
      )}
      {route === 'failed' && <Notice tone="problem" text={say('error')} />}
      <Notice text={say('noEta')} />
      <BusinessSection title={say('objects')}>
        {listed.slice(0, count).map(feature => (
          <PlaceCard
            key={feature.id}
            feature={feature}
            state={stale ? undefined : wire.feature_states?.[feature.id]?.state}
            selected={feature.id === selected}
            onShow={() => {
              // The card may be far down the list, so selecting the place is followed by revealing
              // the map on which it is marked.
              select(feature.id);
              map.show();
            }}
          />
        ))}
        {listed.length > count && (
          <Button secondary title={say('more')} onPress={() => look(last => ({ ...last, count: last.count + portion }))} />
        )}
      </BusinessSection>
      {wire.attribution?.map(source => (
        <ZunaText key={source} style={s.muted}>
          {source}
        </ZunaText>
      ))}
    </>
  );
}

type Props = {
  scope: CacheScope;
  session: Session;
  country: string;
  /** Nobody can be asked now: what is shown may have changed. */
  offline: boolean;
};

/** The directory of one market: where everything is there, and how to walk to it. */
export function MarketInfrastructure({ scope, session, country, offline }: Props) {
  const { language } = useLanguage();
  const { pack, loading, failed, unconfigured, reload, ...read } = useDirectory(scope, session);
  // Either reason has the same effect: the route is hidden, no new one can be asked for, and the
  // cards lose their open or closed state.
  const stale = offline || read.stale;
  // One key for the whole scope. When it changes, Places is mounted anew, so typed words,
  // selection and route don't carry over from one scope to another.
  const key = keyOf(scope);
  const say = (word: string) => marketMapText(language, word);
  return (
    <Card title={say('title')}>
      {loading && <Notice text={say('loading')} />}
      {failed && (
        <>
          <Notice tone="problem" text={say('error')} />
          <AutomaticRead onRead={reload} />
        </>
      )}
      {unconfigured && <Notice text={say('unconfigured')} />}
      <DetailDisclosure title={publicLocationText(language, 'title')} identity={key}>
        <PublicLocationReader market={scope.market} scope={key} />
      </DetailDisclosure>
      {pack && <Places key={key} scope={scope} country={country} pack={pack} stale={stale} reload={reload} />}
    </Card>
  );
}

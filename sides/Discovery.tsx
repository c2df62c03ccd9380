/*
 * Lets a buyer look through shopping places on a map and say below it where things should go. The
 * form and the map share one destination, worked out anew at each render from what was typed or
 * what the person has saved. A place, an offer or a source that is pressed only puts its name into
 * a notice above the map. The plain look differs in the colours and in the language left out of
 * the frame.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { identity } from '../src/base/ids';
import { AnyDestinationForm, type DeliveryDestination, noDestination, savedAddressDestination, savedAddresses } from '../src/buyer/delivery';
import { CommerceDiscovery } from '../src/buyer/discovery';
import { mapCoordinate, venueName } from '../src/runtime/commerceMap';
import { Card } from '../src/ui/controls/Card';
import { Notice } from '../src/ui/controls/Notice';
import { Frame } from '../src/ui/page/Frame';
import { usePresence } from '../src/ui/page/Presence';
import { useRead } from '../src/ui/page/useRead';
import { buyerCityName } from '../src/ui/words/territories';

/** The first city of the demo market. */
export const dushanbe = { id: 'c0000000-0000-4000-8000-000000000001', city_code: 'dushanbe' };

/** Shopping places on a map with all that can be had there, brought home or anywhere else. No tab has it: what is chosen is only named. */
export function Discovery({ isPlain }: { isPlain: boolean }) {
  const present = usePresence();
  const { language, t, key, actor } = present;
  const [chosen, choose] = useState<string>();
  // Without an actor there is no reading function to hand over, so nothing is asked for somebody
  // who isn't known.
  const person = useRead(identity(key, 'person'), present, actor && (api => api.personOnboarding()));
  const [home] = savedAddresses(person.value);
  const [typed, type] = useState<DeliveryDestination>();
  // What was typed goes before the first saved address, and that before an empty form. A saved
  // address that arrives late therefore still fills the form, but only until the first edit. The
  // map gets this destination only when it has a coordinate.
  const to = typed ?? (home ? savedAddressDestination(home, noDestination) : noDestination);
  return (
    <Frame {...present.frame(undefined)} title="ZUNA Tolvar" shoppingLanguage={isPlain ? undefined : language}>
      <View style={{ gap: 12 }}>
        {chosen && <Notice text={chosen} />}
        <CommerceDiscovery
          colored={!isPlain}
          present={present}
          destination={mapCoordinate(to) ? { address: to.address, lat: to.lat, lon: to.lon } : undefined}
          country="TJ"
          city={dushanbe.id}
          cityName={buyerCityName(dushanbe, 'TJ', language)}
          onVenue={venue => choose(venueName(venue, language))}
          onStorefront={(_venue, offer) => choose(offer.seller_name)}
          onSource={(_venue, source) => choose(source.names?.[language] ?? t('tolvar.product'))}
        />
        <Card title={t('tolvar.recipient')}>
          <AnyDestinationForm value={to} set={type} t={t} />
        </Card>
      </View>
    </Frame>
  );
}

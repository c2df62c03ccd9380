import { useState } from 'react';
import { View } from 'react-native';
import { CommerceDiscovery } from '../src/buyer/discovery';
import { venueName } from '../src/runtime/commerceMap';
import { Notice } from '../src/ui/controls/Notice';
import { Frame } from '../src/ui/page/Frame';
import { usePresence } from '../src/ui/page/Presence';
import { buyerCityName } from '../src/ui/words/territories';

/** The first city of the demo market. */
const dushanbe = { id: 'c0000000-0000-4000-8000-000000000001', city_code: 'dushanbe' };

/** Shopping places on a map with all that can be had there. No tab has it: what is chosen is only named. */
export function Discovery() {
  const present = usePresence();
  const { language, t } = present;
  const [chosen, choose] = useState<string>();
  return (
    <Frame {...present.frame(undefined)} title="ZUNA Tolvar" shoppingLanguage={language}>
      <View style={{ gap: 12 }}>
        {chosen && <Notice text={chosen} />}
        <CommerceDiscovery
          present={present}
          country="TJ"
          city={dushanbe.id}
          cityName={buyerCityName(dushanbe, 'TJ', language)}
          onVenue={venue => choose(venueName(venue, language))}
          onStorefront={(_venue, offer) => choose(offer.seller_name)}
          onSource={(_venue, source) => choose(source.names?.[language] ?? t('tolvar.product'))}
        />
      </View>
    </Frame>
  );
}

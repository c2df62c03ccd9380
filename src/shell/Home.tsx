import { BusinessHome } from '../business/home';
import { useLanguage } from '../ui/words/language';
import type { ScreenProps } from './place';
import { StartupUpdateOffer } from './update/StartupUpdateOffer';

export function Home({ place, go, open }: ScreenProps) {
  const { language } = useLanguage();
  return (
    <BusinessHome
      initialBusiness={place.business}
      onSelect={business => go({ ...place, business })}
      onOpen={open}
      startupOffer={<StartupUpdateOffer language={language} allowed />}
    />
  );
}

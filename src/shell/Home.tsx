import { BusinessHome } from '../business/home';
import type { ScreenProps } from '../ui/page/place';
import { useLanguage } from '../ui/words/language';
import { StartupUpdateOffer } from './update/StartupUpdateOffer';

export function Home({ open }: ScreenProps) {
  const { language } = useLanguage();
  return <BusinessHome onOpen={open} startupOffer={<StartupUpdateOffer language={language} allowed />} />;
}

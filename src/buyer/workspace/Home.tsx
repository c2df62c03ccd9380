import { Notice } from '../../ui/controls/Notice';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useIsPlain } from '../../ui/look/useLook';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { BuyerPage, type BuyerTabProps } from '../desk';
import { openBasket, shoppingBasketCount } from '../facts';
import { basketOriginLabel, BuyerHomeBasketNotice, HomeHero, ShoppingSearch, ShoppingShortcuts } from '../kit';
import { CityChoice, HomePlaces } from '../places';
import { buyerHomeText, placeText } from '../words';

/** Where a buyer begins: the places of their city, and what they have begun to buy. */
function ShoppingHome({ desk }: BuyerTabProps) {
  const { present, view, openPlaces, openProfile } = desk;
  const { language } = present;
  const isPlain = useIsPlain();
  const [typed, type] = useKeyed(present.key, '');
  const basket = openBasket(desk.basket.value);
  const count = shoppingBasketCount(basket) ?? 0;
  return (
    <BuyerPage
      desk={desk}
      header={{ locationPress: () => desk.look({ choosing: 'other' }), profile: openProfile && (() => openProfile()) }}
      action={{ title: buyerHomeText(language, 'goOn'), disabled: !view.city, onPress: () => openPlaces() }}
    >
      {desk.host.buyerStartupOffer}
      {isPlain && <HomeHero language={language} disabled={!view.city} onBrowse={() => openPlaces()} />}
      <ShoppingSearch
        language={language}
        label={placeText(language, 'search')}
        value={typed}
        disabled={!view.city}
        onChange={type}
        onSearch={() => openPlaces({ query: typed.trim() })}
      />
      <ShoppingShortcuts catalogueInHeading language={language} disabled={!view.city} onPlaces={kind => openPlaces({ kind })} />
      {view.city ? <HomePlaces desk={desk} /> : <Notice text={shoppingCopy(language, 'selectCity')} />}
      {count > 0 && <BuyerHomeBasketNotice language={language} count={count} origin={basketOriginLabel(basket, language)} />}
    </BuyerPage>
  );
}

export const Home = ({ desk }: BuyerTabProps) => (desk.view.choosing ? <CityChoice desk={desk} /> : <ShoppingHome desk={desk} />);

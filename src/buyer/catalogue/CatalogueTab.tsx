import { textIn, type Texts } from '../../base/texts';
import type { MarketSource } from '../../runtime/records/catalogue';
import { Notice } from '../../ui/controls/Notice';
import { compactBuyerLabel } from '../../ui/words/shoppingLabel';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { type BuyerDesk, BuyerPage, type BuyerTabProps, type CatalogueScope, scopeOf } from '../desk';
import { buyerCatalogueCityTitle, cataloguePresentationText } from '../words';
import { RegisteredCatalogue } from './RegisteredCatalogue';
import { UnifiedCatalogue } from './UnifiedCatalogue';
import { readingOf } from './useCatalogue';

const collected: Texts = ['Market collection', 'Найдено на рынке', 'Дар бозор ёфт шуд', 'Selección del mercado', 'Bozor to‘plami'];

function titleOf({ present: { language } }: BuyerDesk, { kind, cityName = '', venueName, sellerName }: CatalogueScope): string {
  if (kind === 'CITY') return buyerCatalogueCityTitle(language, cityName);
  const name = (kind === 'STOREFRONT' && sellerName) || venueName;
  return name ? compactBuyerLabel(name, language, kind === 'STOREFRONT' ? 'seller' : 'market') : shoppingCopy(language, 'offers');
}

/** What is sold in a city, at a place or by one seller. */
export function CatalogueTab({ desk }: BuyerTabProps) {
  const { language, t } = desk.present;
  const scope = scopeOf(desk);
  if (!scope) {
    return (
      <BuyerPage desk={desk}>
        <Notice text={t('tolvar.empty')} />
      </BuyerPage>
    );
  }
  const [{ arrival, sources, registered }, keep] = readingOf(desk, scope);
  const open = (selected: MarketSource) => {
    desk.look({ selected });
    desk.show('offer', desk.about);
  };
  const title = arrival ? cataloguePresentationText(language, 4) : sources === 'KARVO_OBSERVED' ? textIn(collected, language) : titleOf(desk, scope);
  const isAside = registered === 'chosen';
  const back = arrival || isAside ? () => keep(arrival ? { arrival: null } : { registered: null }) : undefined;
  return (
    <BuyerPage
      desk={desk}
      title={title}
      header={{ titleFirst: scope.kind === 'CITY', hideLocation: scope.kind === 'CITY', dense: true }}
      back={back}
    >
      {scope.kind === 'VENUE' && !registered ? (
        <UnifiedCatalogue desk={desk} scope={scope} onSource={open} onSellers={why => keep({ registered: why, collection: 'SELLERS', arrival: null })} />
      ) : (
        <RegisteredCatalogue desk={desk} scope={scope} onOffer={open} onSource={open} />
      )}
    </BuyerPage>
  );
}

export { type ArrivalFilter, BuyerCatalogueHeading, BuyerCategoryPill, currentArrivalLabel } from './CatalogueHeading';
export { CheckoutAction, CheckoutPill, ConsentBox } from './checkout';
export { GoodsLine } from './GoodsLine';
export { Led, useLead } from './Led';
export { ListRow } from './ListRow';
export {
  basketOriginLabel,
  BuyerHomeBasketNotice,
  HomeHero,
  ListState,
  PlacePlaceholder,
  ShoppingSearch,
  ShoppingShortcuts,
  ShoppingState,
} from './home';
export { MoneyRow, MoneyRows } from './money';
export { PackingManifest } from './PackingManifest';
export { PastRow } from './PastRow';
export {
  BuyerCatalogueBlockers,
  BuyerProblemIntro,
  BuyerReplacementGate,
  BuyerResolutionProduct,
  ReplacementFinancialTerms,
  replacementOriginalLine,
} from './problems';
export { ProductFacts } from './ProductFacts';
export { BuyerAddressEmpty, BuyerProfileIndex, type ProfilePlace, type ProfileSection } from './profile';
export { QuantityField } from './QuantityField';
export { ShoppingFooter, type ShoppingPlace } from './ShoppingFooter';
export { ShoppingHeader, type ShoppingHeaderProps } from './ShoppingHeader';
export { bs, cp, os } from './styles';

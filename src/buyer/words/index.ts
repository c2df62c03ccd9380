export { codeText, componentText } from './codes';
export { cartCopy } from './cart';
export { buyerMapText } from './map';
export { foodCopyComplete, foodText } from './market';
export { buyerIssueTitle, buyerOrderLocales, checkoutText, expensePresentationText, orderCopy, refineCopy } from './order';
export { pickupCopyKeys, pickupText } from './pickup';
export {
  buyerCatalogueCityTitle,
  buyerCitySelectionAction,
  buyerHomeText,
  buyerLocationText,
  buyerPlacesHeading,
  catalogueAccessText,
  cataloguePresentationText,
  catalogueUnknownText,
  mallLabel,
  placeRefineText,
  placeText,
} from './places';
export { procurementCopy } from './procurement';
export { addressText, buyerAddressListTitle, buyerProfileHeading, buyerText, completionText } from './profile';
export { consolidatedLocaleCoverage, consolidatedText, multiKarvoText, type RunnerWord } from './runners';

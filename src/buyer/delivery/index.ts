export { BuyerAddressChoice } from './BuyerAddressChoice';
export {
  agreedAddress,
  type DeliveryDestination,
  deliveryAddressLabel,
  noDestination,
  savedAddressDestination,
  savedAddresses,
  selectedAddressCurrent,
} from './destination';
export { AnyDestinationForm, DestinationForm } from './DestinationForm';

export { BuyerAddressChoice } from './BuyerAddressChoice';
export {
  type DeliveryDestination,
  deliveryAddressLabel,
  noDestination,
  savedAddressDestination,
  savedAddresses,
  selectedAddressCurrent,
} from './destination';
export { DestinationForm } from './DestinationForm';

import { as, known } from '../../base/schema';
import { mostAddresses } from '../../runtime/profileDraft';
import type { AgreedDelivery } from '../../runtime/records/orders';
import { type OnboardingPerson, SavedAddress } from '../../runtime/records/person';

/** Where an order is to go. Numbers are texts while somebody types them. */
export type DeliveryDestination = {
  readonly address: string;
  readonly instructions: string;
  readonly lat: string;
  readonly lon: string;
  readonly floor: string;
  readonly suitable_working_elevator: boolean;
  readonly required_stair_trips: string;
  readonly country_code?: string;
  readonly city_id?: string;
  readonly saved_address_id?: string;
  /** The saved address as it was when it was chosen. */
  readonly destination?: SavedAddress;
};

export const noDestination: DeliveryDestination = {
  address: '',
  instructions: '',
  lat: '',
  lon: '',
  floor: '1',
  suitable_working_elevator: false,
  required_stair_trips: '1',
};

export const savedAddresses = (person: OnboardingPerson | undefined): readonly SavedAddress[] =>
  person?.profile?.data?.saved_addresses?.slice(0, mostAddresses) ?? [];

/** A saved address in a line. */
export const deliveryAddressLabel = ({ street_or_area, house_or_building, landmark }: SavedAddress): string =>
  [street_or_area, house_or_building, landmark].filter(Boolean).join(', ');

/** To this address. What was said of lift and stairs stays. */
export const savedAddressDestination = (saved: SavedAddress, current: DeliveryDestination): DeliveryDestination => ({
  ...current,
  address: deliveryAddressLabel(saved),
  instructions: saved.instructions ?? '',
  lat: String(saved.lat ?? ''),
  lon: String(saved.lon ?? ''),
  floor: String(saved.floor ?? ''),
  country_code: saved.country_code ?? '',
  city_id: saved.city_id ?? '',
  saved_address_id: saved.id,
  destination: saved,
});

/** Whether the address that was chosen is still as its person has it. One that was changed elsewhere is chosen again. */
export function selectedAddressCurrent(person: OnboardingPerson | undefined, { saved_address_id, destination, address }: DeliveryDestination): boolean {
  const saved = savedAddresses(person).find(({ id }) => id === saved_address_id);
  return saved !== undefined && JSON.stringify(saved) === JSON.stringify(destination) && deliveryAddressLabel(saved) === address;
}

const factsOf = (saved: SavedAddress) => JSON.stringify(known(SavedAddress, saved), (_name, fact: unknown) => fact ?? undefined);

/** The saved address that an order goes to, as its person has it. The order may arrange its fields otherwise, or tell only its line. */
export function agreedAddress(person: OnboardingPerson | undefined, { saved_address_id, address, destination }: AgreedDelivery): SavedAddress | undefined {
  const agreed = as(SavedAddress, destination);
  const own = savedAddresses(person).find(({ id }) => id === (agreed?.id ?? saved_address_id));
  const isSame = own && (agreed ? factsOf(own) === factsOf(agreed) : deliveryAddressLabel(own) === address);
  return isSame ? own : agreed;
}

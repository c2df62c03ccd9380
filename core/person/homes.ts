import type { Json } from '../../src/base/json';
import { as, either, maybe, number, record, text } from '../../src/base/schema';
import type { AgreedDelivery } from '../../src/runtime/records/orders';
import { QuotedDestination } from '../../src/runtime/records/quotes';
import { plane, type Spot } from '../maps/plane';
import { cities, demoMarkets } from '../market/places';
import { type Body, refuse } from '../router';

/** A place in the town around the market, as people mark it on the map. */
function marked(spot: Spot) {
  const [lon, lat] = plane(demoMarkets.keldora).position(spot);
  return { lat: String(lat), lon: String(lon), map_confirmed: true, point_source: 'USER_SELECTED_MAP' };
}

/** Where the buyer of the demo market lives and works. */
export const homes = [
  {
    id: 'ad000000-0000-4000-8000-000000000001',
    label: 'HOME',
    country_code: 'TJ',
    city_id: cities[0]!.id,
    street_or_area: 'Potters Street',
    house_or_building: '14',
    landmark: 'Opposite the school',
    apartment: '21',
    entrance: '2',
    floor: 4,
    intercom: '21',
    instructions: 'Call before you come up',
    ...marked([-545, 262]),
  },
  {
    id: 'ad000000-0000-4000-8000-000000000002',
    label: 'WORK',
    country_code: 'TJ',
    city_id: cities[0]!.id,
    street_or_area: 'Caravan Avenue',
    house_or_building: '37',
    landmark: '',
    apartment: '',
    entrance: '1',
    floor: 1,
    intercom: '',
    instructions: 'Ask at the front desk',
    ...marked([535, -300]),
  },
];

/** A saved address as people write it. */
export const addressLine = ({ street_or_area, house_or_building, landmark }: Body): string =>
  [street_or_area, house_or_building, landmark].filter(Boolean).join(', ');

/** What a buyer says who wants an order there. */
export const deliveryTo = (saved: (typeof homes)[number]): AgreedDelivery & { readonly destination: Json } => ({
  country_code: saved.country_code,
  city_id: saved.city_id,
  address: addressLine(saved),
  instructions: saved.instructions,
  saved_address_id: saved.id,
  destination: saved,
  recipient: 'SELF',
});

const Saved = record({ lat: either(number, text), lon: either(number, text), floor: maybe(either(number, text)) });

/** The door to which an order goes, with everything on which the price of a courier depends. */
export function doorOf({ recipient: _recipient, ...delivery }: AgreedDelivery): QuotedDestination {
  const { lat, lon, floor } = as(Saved, delivery.destination) ?? refuse(409, 'DELIVERY_ADDRESS_CHANGED');
  const isPlace = [lat, lon].every(degrees => String(degrees).trim() !== '' && Math.abs(Number(degrees)) <= 180);
  if (!isPlace) refuse(409, 'DELIVERY_ADDRESS_CHANGED');
  // People write "4a" there, or "ground".
  const level = Number(floor ?? 1);
  const door = { ...delivery, lat: String(lat), lon: String(lon), floor: Number.isInteger(level) ? level : 1, suitable_working_elevator: false, required_stair_trips: 1 };
  return as(QuotedDestination, door) ?? refuse(409, 'DELIVERY_ADDRESS_CHANGED');
}

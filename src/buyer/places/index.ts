export { CityChoice } from './CityChoice';
export { HomePlaces } from './HomePlaces';
export { PlaceFacts, PlacePhoto, PlacePlaceholder } from './PlaceCard';
export { unsure } from './placeFacts';
export { PlacesTab } from './PlacesTab';
export { usePlaces } from './usePlaces';

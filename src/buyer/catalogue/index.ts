export { CatalogueTab } from './CatalogueTab';
export { type CatalogueProps, RegisteredCatalogue } from './RegisteredCatalogue';
export { ObservationFacts } from './ObservationFacts';
export { ObservedCard } from './ObservedCard';
export { Tile, Tiles } from './tiles';

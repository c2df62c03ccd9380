export { CatalogueTab } from './CatalogueTab';
export { RegisteredCatalogue } from './RegisteredCatalogue';
export { ObservationFacts } from './ObservationFacts';
export { ObservedCard } from './ObservedCard';
export { SourceCard, type SourceProps } from './SourceCard';
export { Tile, Tiles } from './tiles';
export { readingOf } from './useCatalogue';

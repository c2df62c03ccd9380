export { MarketInfrastructure } from './MarketInfrastructure';

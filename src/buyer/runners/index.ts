export { OrderRunners } from './OrderRunners';
export { TrustedRunners } from './Trusted';
export { hasFound, lacksRunner, placeName } from './units';

export { OrderRunners } from './OrderRunners';
export { TrustedRunners } from './Trusted';

export { CommerceDiscovery } from './CommerceDiscovery';

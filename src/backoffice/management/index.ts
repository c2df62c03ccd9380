export { ManagementCenter } from './ManagementCenter';

export { StorageCenter } from './StorageCenter';

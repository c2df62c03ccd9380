export { ImportCenter } from './ImportCenter';

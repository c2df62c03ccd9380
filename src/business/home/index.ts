export { BusinessHome, type Wish } from './BusinessHome';

export { BusinessHome } from './BusinessHome';

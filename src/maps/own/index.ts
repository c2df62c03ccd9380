export { OwnPoints } from './OwnPoints';

export { LabelCenter } from './LabelCenter';

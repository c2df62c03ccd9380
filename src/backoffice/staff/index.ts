export { StaffCenter } from './StaffCenter';

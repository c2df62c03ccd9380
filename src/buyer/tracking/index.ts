export { Arrival } from './Arrival';
export { TrackingCard } from './TrackingCard';

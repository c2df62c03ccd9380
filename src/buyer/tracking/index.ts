export { TrackingCard } from './TrackingCard';

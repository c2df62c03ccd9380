export { TrackingCard } from './TrackingCard';
export { useArrival } from './useTracking';

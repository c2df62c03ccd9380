export { AssignmentCard } from './AssignmentCard';
export { isUnassigned, PlanCard } from './PlanCard';
export { ProgressCard } from './ProgressCard';
export { QuoteCard, QuoteSummary } from './QuoteCard';
export { SearchCard, TrustedCouriers } from './TrustedCouriers';

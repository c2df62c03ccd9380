export { AssignmentCard, prefundDue } from './AssignmentCard';
export { isUnassigned, PlanCard, planDue } from './PlanCard';
export { ProgressCard, serviceDue } from './ProgressCard';
export { QuoteCard, QuoteSummary } from './QuoteCard';
export { SearchCard, TrustedCouriers } from './TrustedCouriers';

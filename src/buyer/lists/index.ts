export { ProcurementAgreement } from './ProcurementAgreement';
export { ProcurementLists } from './ProcurementLists';

export { ProcurementAgreement } from './ProcurementAgreement';

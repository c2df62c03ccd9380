export { BuyerCashSettlement, buyerCashBinding } from './CashSettlement';
export { ExpensesCard, OrderExpenses } from './ExpenseBreakdown';
export { BuyerExpenseHistory } from './ExpenseHistory';
export { PaymentWorkspace, TransfersCard, transfersDue, transferSentBinding } from './PaymentWorkspace';
export { SentReport } from './SentReport';

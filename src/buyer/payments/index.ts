export { BuyerCashSettlement, buyerCashBinding } from './CashSettlement';
export { ExpensesCard, OrderExpenses } from './ExpenseBreakdown';
export { BuyerExpenseHistory } from './ExpenseHistory';
export { codeText, PaymentWorkspace, TransfersCard, transfersDue, transferSentBinding } from './PaymentWorkspace';
export { SentReport } from './SentReport';

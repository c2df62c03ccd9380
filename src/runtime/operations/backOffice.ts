import type { JsonObject } from '../../base/json';
import type { LocalFile, Query } from '../runtime';
import { ask, at, get, list, type Operations, post, put } from './row';

const page = { limit: 30 };

export const warehouse = {
  warehouseReferences: list('/businesses/{business}/warehouse/references/{kind}', page),
  warehouseTasks: list('/businesses/{business}/warehouse/tasks', page),
  inventoryPositions: list('/businesses/{business}/inventory/positions', page),
  pickLines: list('/businesses/{business}/inventory/pick-lines'),
  orderPickPlan: list('/businesses/{business}/inventory/order-lines/{line}/pick'),
  inventoryOrderPick: post('/businesses/{business}/inventory/order-lines/{line}/pick'),
  inventoryReturnSources: list('/businesses/{business}/inventory/return-sources'),
  inventoryMovement: post('/businesses/{business}/inventory/movements/{kind}'),
  inspectInventoryReturn: post('/businesses/{business}/inventory/return-inspections'),
  createInventorySKU: post('/businesses/{business}/inventory/skus'),
  updateInventorySKU: put('/businesses/{business}/inventory/skus/{sku}'),
  createInventoryLot: post('/businesses/{business}/inventory/lots'),
  reviewStorageUnits: post('/businesses/{business}/inventory/storage-unit-reviews'),
  inventoryTask: get('/businesses/{business}/inventory/tasks/{task}'),
  createTransfer: post('/businesses/{business}/inventory/transfers'),
  transferAction: post('/businesses/{business}/inventory/transfers/{transfer}/{action}'),
  countCandidates: list('/businesses/{business}/warehouse/count-candidates'),
  createCount: post('/businesses/{business}/inventory/counts'),
  countMeasure: post('/businesses/{business}/inventory/counts/{count}/measure'),
  countAction: post('/businesses/{business}/inventory/counts/{count}/{action}'),
  replenishmentRules: list('/businesses/{business}/warehouse/replenishment-rules', page),
  createReplenishmentRule: post('/businesses/{business}/warehouse/replenishment-rules'),
  updateReplenishmentRule: put('/businesses/{business}/warehouse/replenishment-rules/{rule}'),
  replenishmentAdvice: get('/businesses/{business}/warehouse/replenishment-rules/{rule}/advice'),
  proposeReplenishment: post('/businesses/{business}/warehouse/replenishment-rules/{rule}/propose'),
  placementAdvice: runtime => (business: string, body: JsonObject, query: Query = page) =>
    runtime.query(at`/businesses/${business}/warehouse/placement-advice`, body, query),
  previewReplenishment: ask('/businesses/{business}/warehouse/replenishment-tasks/{task}/preview'),
  confirmReplenishment: post('/businesses/{business}/warehouse/replenishment-tasks/{task}/confirm'),
  cancelReplenishment: post('/businesses/{business}/warehouse/replenishment-tasks/{task}/cancel'),
} satisfies Operations;

/** Cashier sales, the management journal, staff time and pay. */
export const office = {
  saleProducts: list('/businesses/{business}/sales/products'),
  saleSources: list('/businesses/{business}/sales/sources'),
  salePreview: ask('/businesses/{business}/sales/preview'),
  saleRecord: post('/businesses/{business}/sales'),
  saleReceipt: get('/businesses/{business}/sales/{sale}'),
  saleHistory: list('/businesses/{business}/sales', page),

  managementSaleSources: list('/businesses/{business}/management/sale-adjustment-sources', page),
  managementEntries: list('/businesses/{business}/management/entries', page),
  managementDebts: list('/businesses/{business}/management/debts'),
  recordManagementEntry: post('/businesses/{business}/management/entries'),
  managementReport: ask('/businesses/{business}/management/reports/statement'),
  managementReportExport: runtime => (business: string, body: JsonObject, format: 'CSV' | 'XLSX') =>
    runtime.reportExport(at`/businesses/${business}/management/reports/export?format=${format}`, body),

  staffWorkspace: list('/businesses/{business}/staff/workspace', { limit: 20 }),
  staffPeople: list('/businesses/{business}/staff/people'),
  startStaffShift: post('/businesses/{business}/staff/shifts/start'),
  staffShiftAction: post('/businesses/{business}/staff/shifts/{shift}/{...action}'),
  acceptStaffHandoff: post('/businesses/{business}/staff/handoff/accept'),
  createStaffRule: post('/businesses/{business}/staff/rules'),
  previewStaffAccrual: ask('/businesses/{business}/staff/rules/{rule}/preview'),
  accrueStaffRule: post('/businesses/{business}/staff/rules/{rule}/accrue'),
  recordStaffPayment: post('/businesses/{business}/staff/accruals/{accrual}/payments'),
  adjustStaffAccrual: post('/businesses/{business}/staff/accruals/{accrual}/adjustments'),
  staffRecord: get('/businesses/{business}/staff/records/{record}'),
} satisfies Operations;

/** Codes of goods, and products that come in by file. */
export const codes = {
  resolveScan: ask('/businesses/{business}/scanner/resolve'),
  registerCode: post('/businesses/{business}/codes'),
  registerPack: post('/businesses/{business}/codes/packs/register'),
  retireCode: post('/businesses/{business}/codes/{code}/retire'),
  approveCode: post('/businesses/{business}/codes/{code}/approve'),
  codeProposals: list('/businesses/{business}/codes/proposals'),

  importFile: runtime => (business: string, options: JsonObject, file: LocalFile) =>
    runtime.uploadFile(at`/businesses/${business}/imports`, options, file),
  importJob: list('/businesses/{business}/imports/{job}', { after: 1, limit: 30 }),
  importJobs: list('/businesses/{business}/imports', page),
  importDecision: put('/businesses/{business}/imports/{job}/rows/{row}'),
  importCommit: post('/businesses/{business}/imports/{job}/commit'),
  importCancel: post('/businesses/{business}/imports/{job}/cancel'),
} satisfies Operations;

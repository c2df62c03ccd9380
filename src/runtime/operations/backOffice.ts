/*
 * Maps the names of operations to requests about one business: its warehouse, storage, sales,
 * journal, staff, codes and labels. Most rows are built by the helpers of `./row` from a path with
 * named gaps, often with a schema for the answer and a default query. A row takes the runtime and
 * gives back the function to call, as the ones written out by hand show; those fill their path
 * with `at` and choose the runtime method themselves. `satisfies` checks each table against
 * `Operations` but keeps the precise type of each row, which an annotation would widen. No state
 * is held here.
 */
import type { JsonObject } from '../../base/json';
import { as } from '../../base/schema';
import { usable } from '../answers';
import { Created, listed } from '../records';
import { ImportJob, ListedImport } from '../records/imports';
import { CodedObject, LabelCode, LabelJob, LabelLayoutCheck, LabelTemplate, ListedLabelJob } from '../records/labels';
import { EntryReceipt, JournalPage, ManagementStatement } from '../records/management';
import { SalePreview, SaleProducts, SaleReceipt, SaleSources } from '../records/sales';
import { AccrualPreview, StaffPage, StaffPeople, StaffReceipt, StaffRecord } from '../records/staff';
import { CodeProposals, OrderPickPlan, PickLines, ScanResolution } from '../records/scans';
import { StorageChoice, StorageFacility, StoragePlanPreview, StorageSchema } from '../records/storage';
import {
  CountCandidates,
  InventoryPositions,
  InventoryRecord,
  PlacementAdvice,
  ReplenishmentAdvice,
  ReplenishmentPreview,
  ReplenishmentRules,
  ReturnSources,
  WarehouseReceipt,
  WarehouseReferencePage,
  WarehouseTask,
  WarehouseTasks,
} from '../records/warehouse';
import type { LocalFile, Query } from '../runtime';
import { ask, at, get, getWithQuery, type Operations, post, put } from './row';

/**
 * One object shared by many rows as their default query, so it must never be changed in place: a
 * new limit set on it for one list would reach the others too. Lists that need another size bring
 * their own object, such as 20 for the staff workspace and 100 for label templates.
 */
const page = { limit: 30 };

/** What lies where, and what becomes of it. */
export const warehouse = {
  warehouseReferences: getWithQuery('/businesses/{business}/warehouse/references/{kind}', WarehouseReferencePage, page),
  warehouseTasks: getWithQuery('/businesses/{business}/warehouse/tasks', WarehouseTasks, page),
  inventoryPositions: getWithQuery('/businesses/{business}/inventory/positions', InventoryPositions, page),
  pickLines: getWithQuery('/businesses/{business}/inventory/pick-lines', PickLines),
  orderPickPlan: getWithQuery('/businesses/{business}/inventory/order-lines/{line}/pick', OrderPickPlan),
  inventoryOrderPick: post('/businesses/{business}/inventory/order-lines/{line}/pick'),
  inventoryReturnSources: getWithQuery('/businesses/{business}/inventory/return-sources', ReturnSources),
  inventoryMovement: post('/businesses/{business}/inventory/movements/{kind}', WarehouseReceipt),
  inspectInventoryReturn: post('/businesses/{business}/inventory/return-inspections', WarehouseReceipt),
  createInventorySKU: post('/businesses/{business}/inventory/skus', InventoryRecord),
  updateInventorySKU: put('/businesses/{business}/inventory/skus/{sku}', InventoryRecord),
  createInventoryLot: post('/businesses/{business}/inventory/lots', InventoryRecord),
  reviewStorageUnits: post('/businesses/{business}/inventory/storage-unit-reviews', WarehouseReceipt),
  inventoryTask: get('/businesses/{business}/inventory/tasks/{task}', WarehouseTask),
  createTransfer: post('/businesses/{business}/inventory/transfers', WarehouseReceipt),
  transferAction: post('/businesses/{business}/inventory/transfers/{transfer}/{action}', WarehouseReceipt),
  countCandidates: getWithQuery('/businesses/{business}/warehouse/count-candidates', CountCandidates),
  createCount: post('/businesses/{business}/inventory/counts', WarehouseReceipt),
  countMeasure: post('/businesses/{business}/inventory/counts/{count}/measure', WarehouseReceipt),
  countAction: post('/businesses/{business}/inventory/counts/{count}/{action}', WarehouseReceipt),
  replenishmentRules: getWithQuery('/businesses/{business}/warehouse/replenishment-rules', ReplenishmentRules, page),
  createReplenishmentRule: post('/businesses/{business}/warehouse/replenishment-rules', WarehouseReceipt),
  updateReplenishmentRule: put('/businesses/{business}/warehouse/replenishment-rules/{rule}', WarehouseReceipt),
  replenishmentAdvice: get('/businesses/{business}/warehouse/replenishment-rules/{rule}/advice', ReplenishmentAdvice),
  proposeReplenishment: post('/businesses/{business}/warehouse/replenishment-rules/{rule}/propose', WarehouseReceipt),
  // Written by hand because it takes a body and a query together: the body holds the question, the
  // query says how much to return. It goes through `runtime.query`, as a search does, and not
  // through a write that is kept until its outcome is known. The default applies only when `query`
  // is left out. A caller who passes one replaces it whole, so { after: 5 } goes out without the
  // limit of 30 unless the caller adds it. Being async, it turns anything thrown while the path is
  // made or the answer is checked into a rejection.
  placementAdvice: runtime => async (business: string, body: JsonObject, query: Query = page) =>
    usable(PlacementAdvice, await runtime.query(at`/businesses/${business}/warehouse/placement-advice`, body, query)),
  previewReplenishment: ask('/businesses/{business}/warehouse/replenishment-tasks/{task}/preview', ReplenishmentPreview),
  confirmReplenishment: post('/businesses/{business}/warehouse/replenishment-tasks/{task}/confirm', WarehouseReceipt),
  cancelReplenishment: post('/businesses/{business}/warehouse/replenishment-tasks/{task}/cancel', WarehouseReceipt),
} satisfies Operations;

/** Where goods can be kept. */
export const storage = {
  storageFacilities: getWithQuery('/businesses/{business}/storage/facilities', listed(StorageFacility), page),
  storageSchema: get('/businesses/{business}/storage/facilities/{facility}/schema', StorageSchema),
  storageChoices: getWithQuery('/businesses/{business}/storage/{source}', listed(StorageChoice), page),
  createFacility: post('/businesses/{business}/storage/facilities', Created),
  updateFacility: put('/businesses/{business}/storage/facilities/{facility}', Created),
  facilityAction: post('/businesses/{business}/storage/facilities/{facility}/{action}'),
  updateLocation: put('/businesses/{business}/storage/locations/{location}'),
  archiveLocation: post('/businesses/{business}/storage/locations/{location}/archive'),
  previewPlaces: ask('/businesses/{business}/storage/facilities/{facility}/{kind}', StoragePlanPreview),
} satisfies Operations;

/** Cashier sales, the management journal, staff time and pay. */
export const office = {
  saleProducts: getWithQuery('/businesses/{business}/sales/products', SaleProducts),
  saleSources: getWithQuery('/businesses/{business}/sales/sources', SaleSources),
  salePreview: ask('/businesses/{business}/sales/preview', SalePreview),
  saleRecord: post('/businesses/{business}/sales', SaleReceipt),
  saleReceipt: get('/businesses/{business}/sales/{sale}', SaleReceipt),
  saleHistory: getWithQuery('/businesses/{business}/sales', page),

  managementSaleSources: getWithQuery('/businesses/{business}/management/sale-adjustment-sources', JournalPage, page),
  managementEntries: getWithQuery('/businesses/{business}/management/entries', JournalPage, page),
  managementDebts: getWithQuery('/businesses/{business}/management/debts', JournalPage),
  recordManagementEntry: post('/businesses/{business}/management/entries', EntryReceipt),
  managementReport: ask('/businesses/{business}/management/reports/statement', ManagementStatement),
  // The format travels in the path while the body says what to report, so 'XLSX' gives a path that
  // ends in `export?format=XLSX`. The type admits just these two formats. No schema is applied:
  // what `reportExport` returns is handed on as it is, unlike the statement above, which is read
  // as a `ManagementStatement`. The function isn't async, so an error while the path is made would
  // be thrown at once and not as a rejection. `language` may be left out and is then passed on as
  // undefined.
  managementReportExport: runtime => (business: string, body: JsonObject, format: 'CSV' | 'XLSX', language?: string) =>
    runtime.reportExport(at`/businesses/${business}/management/reports/export?format=${format}`, body, language),

  staffWorkspace: getWithQuery('/businesses/{business}/staff/workspace', StaffPage, { limit: 20 }),
  staffPeople: getWithQuery('/businesses/{business}/staff/people', StaffPeople),
  startStaffShift: post('/businesses/{business}/staff/shifts/start', StaffReceipt),
  staffShiftAction: post('/businesses/{business}/staff/shifts/{shift}/{...action}', StaffReceipt),
  acceptStaffHandoff: post('/businesses/{business}/staff/handoff/accept', StaffReceipt),
  createStaffRule: post('/businesses/{business}/staff/rules', StaffReceipt),
  previewStaffAccrual: ask('/businesses/{business}/staff/rules/{rule}/preview', AccrualPreview),
  accrueStaffRule: post('/businesses/{business}/staff/rules/{rule}/accrue', StaffReceipt),
  recordStaffPayment: post('/businesses/{business}/staff/accruals/{accrual}/payments', StaffReceipt),
  adjustStaffAccrual: post('/businesses/{business}/staff/accruals/{accrual}/adjustments', StaffReceipt),
  staffRecord: get('/businesses/{business}/staff/records/{record}', StaffRecord),
} satisfies Operations;

/** Codes of goods, and products that come in by file. */
export const codes = {
  resolveScan: ask('/businesses/{business}/scanner/resolve', ScanResolution),
  registerCode: post('/businesses/{business}/codes'),
  registerPack: post('/businesses/{business}/codes/packs/register'),
  retireCode: post('/businesses/{business}/codes/{code}/retire'),
  approveCode: post('/businesses/{business}/codes/{code}/approve'),
  codeProposals: getWithQuery('/businesses/{business}/codes/proposals', CodeProposals),

  // Takes a file beside the options, which is why it is written by hand. The file is given by uri,
  // name and type, not by its content. This is a write: when the connection breaks, the promise
  // rejects although the import may already exist, and the intent stays pending until it is
  // reconciled. A caller must therefore not take a rejection as proof that nothing was imported.
  // The options go along as a JSON object, for instance { format: 'CSV', mapping: { name: 'name'
  // }, defaults: {} } together with a trading point.
  importFile: runtime => async (business: string, options: JsonObject, file: LocalFile) =>
    // It has taken effect, whatever the answer looks like.
    as(ImportJob, await runtime.uploadFile(at`/businesses/${business}/imports`, options, file)),
  importJob: getWithQuery('/businesses/{business}/imports/{job}', ImportJob, { after: 1, limit: 30 }),
  importJobs: getWithQuery('/businesses/{business}/imports', listed(ListedImport), page),
  importDecision: put('/businesses/{business}/imports/{job}/rows/{row}'),
  importCommit: post('/businesses/{business}/imports/{job}/commit'),
  importCancel: post('/businesses/{business}/imports/{job}/cancel'),
} satisfies Operations;

/** Labels for what has a code: how they look, what stands on them, and what became of their paper. */
export const labels = {
  labelTemplates: getWithQuery('/businesses/{business}/labels/templates', listed(LabelTemplate), { limit: 100 }),
  createLabelTemplate: post('/businesses/{business}/labels/templates'),
  updateLabelTemplate: put('/businesses/{business}/labels/templates/{template}'),
  labelCodes: getWithQuery('/businesses/{business}/labels/selections', listed(LabelCode), page),
  codedObjects: getWithQuery('/businesses/{business}/storage/{source}', listed(CodedObject), page),
  previewLabels: ask('/businesses/{business}/labels/preview', LabelLayoutCheck),
  labelJobs: getWithQuery('/businesses/{business}/labels/jobs', listed(ListedLabelJob), page),
  labelJob: get('/businesses/{business}/labels/jobs/{job}', LabelJob),
  createLabelJob: post('/businesses/{business}/labels/jobs', Created),
  renderLabels: post('/businesses/{business}/labels/jobs/{job}/render'),
  controlLabels: post('/businesses/{business}/labels/jobs/{job}/control/{action}'),
  observeLabels: post('/businesses/{business}/labels/jobs/{job}/observations'),
  // Fetches the document of one job, so it needs the id of the job as well as that of the
  // business. The path goes straight to `runtime.labelPDF` and its result is handed on without a
  // schema, whereas `labelJob` reads the record of the same job as a `LabelJob`.
  labelPDF: runtime => (business: string, job: string) => runtime.labelPDF(at`/businesses/${business}/labels/jobs/${job}/pdf`),
  // Belongs to the business and not to a job, so there is no job id to pass. It shares the runtime
  // method with the row above, and a change to how that method fetches or returns a document
  // therefore affects both.
  labelCalibration: runtime => (business: string) => runtime.labelPDF(at`/businesses/${business}/labels/calibration.pdf`),
} satisfies Operations;

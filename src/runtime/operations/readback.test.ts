/*
 * Checks which writes the server can be asked about after their answer is lost. `known` fills a
 * path template with an id and with each word its callers use, and counts the families that
 * `familiesOf` finds for each resulting path. The test gathers the POST and PUT rows of
 * `operations`, adds the writes in `ownWrites`, and splits them by those counts. Writes with only
 * zeros must be exactly the names in `withoutReadback`; each of the rest must have exactly one
 * family for every word. A new write therefore fails here until one family matches it or its name
 * joins that list.
 */
import { expect, test } from 'vitest';
import { operations } from '../api';
import { familiesOf } from '../families';
import { address, type Row } from './row';

/** The words that callers use where a write's path has a place for one. */
const words: Readonly<Record<string, string>> = {
  fulfill: 'accept reject preparation ready',
  workDecision: 'accept decline',
  sellerPaymentAction: 'confirm problem reconcile-confirm',
  inventoryMovement: 'OPENING RECEIVE MOVE PUTAWAY RETURN WASTE STOCK_ONLY',
  transferAction: 'PICK RECEIVE DECLARE_LOSS REPORT_DIFFERENCE CANCEL',
  countAction: 'COMMIT CANCEL',
  staffShiftAction:
    'break-start break-end finish corrections/propose corrections/accept corrections/reject handoff/propose',
  pickupAction: 'prepare hand-over evidence item-check inspect accept refuse',
  sellerPickupAction: 'COURIER KARVO',
  karvoHandoff:
    'prepare hand-over evidence item-check inspect accept refuse payment-open payment-sent payment-confirm ' +
    'payment-code payment-problem payment-reconcile-confirm goods-attest goods-code',
  participantAction: 'a1-consent a1-request seller-request purchase sent confirm problem',
  deliver: 'depart-market',
  resolveSourceRecovery: 'remove rework',
  preSentRecoveryAction:
    'cancel-unused confirm-receipt payer-no-transfer receiver-no-receipt regenerate successor-receipt ' +
    'successor-sent transfer-statement',
  participantReturnAction: 'claim confirm determine retain-claim',
  acceptedDutyRecoveryAction: 'accept evidence hand-over external-ack',
  lastMileRecoveryAction: 'accept evidence handover release report-incident external-ack',
  basketAction: 'clear revalidate confirm',
  planAction: 'consent evidence',
  resolve: 'accept-as-is remove replace',
  extraWork: 'accept decline counter accept-counter payer-consent',
  navigate: 'refresh progress',
  karvoSourcing: 'purchase-source prepare-registered hand-over evidence inspect accept refuse consolidate',
  karvoPaymentAction: 'open-prefund open-reimbursement sent confirm problem',
  karvoCandidate: 'approve decline',
};

/** The writes that stand as functions beside the tables. */
const ownWrites: Readonly<Record<string, string>> = {
  importFile: '/businesses/{business}/imports',
  rendezvousAction: '/assignments/{assignment}/pickup/rendezvous/{task}',
  planAction: '/orders/{order}/payment-plan/{action}',
  createPlan: '/orders/{order}/payment-plan',
  karvoObserve: '/karvo/observations',
  karvoRefresh: '/karvo/observations/{observation}/refresh',
};

/** The server can't say what became of these: an open one is sent again with its key. */
const withoutReadback = [
  'acceptMembership approveCode bindInitialOfferPlace catalogProposal competingKarvoDecision configureModules',
  'configureReceiving courierContext createBusiness createOffer declareVenueCapabilities duplicateOffer',
  'employeeOffer freshness importCancel importCommit importDecision inviteMember karvoContext karvoObserve',
  'karvoRefresh observationFacts offerState onboardingDocument onboardingStep onboardingSubmit primaryPhoto',
  'proposeVenueCorrection registerCode registerPack repeatProcurement resubmitOffer retireCode',
  'reuseOwnApprovedPortrait revokeMember savePointContact saveProcurement saveRoleApplication sellerReoffer',
  'setCourierPickingPermission submitRoleApplication supplementalPhoto trustCourier updateMember updateOffer',
  'uploadPersonEvidence createFacility updateFacility facilityAction updateLocation archiveLocation',
].flatMap(names => names.split(' '));

const id = 'a0000000-0000-4000-8000-000000000001';
/**
 * The name comes as it stands between the braces, so a place that spans segments still has its
 * three dots. Other names, `purpose` and `party` among them, get the id.
 */
const isWord = (name: string) => /^(\.{3})?(action|decision|kind|step|stage|role)$/.test(name);

/** How many families know a write, for each word that its path can hold. */
function known(name: string, method: 'POST' | 'PUT', path: string): number[] {
  // Places are collected from left to right, the order in which `address` uses up its arguments.
  const places = Array.from(path.matchAll(/\{(.+?)\}/g), place => place[1]!);
  // `workDecision` gives two paths, ending in `/accept` and `/decline`, and so two counts. A write
  // without an entry in `words` gives one count, and a word place in its path then holds `any`.
  return (words[name] ?? 'any').split(' ').map(word => {
    // A word with a slash, such as `handoff/propose`, keeps it only in a `{...action}` place; in a
    // plain place `address` encodes it.
    const given = places.map(place => (isWord(place) ? word : id));
    return familiesOf({ method, path: address(path, given).path }).length;
  });
}

test('every write is known to one family, or is one that the server cannot tell about', () => {
  // Operations written as functions have no `kind` and drop out here, which is why `ownWrites`
  // repeats their paths by hand. `ask` rows drop out too, since they only read.
  const rows = Object.entries<Row | object>(operations).flatMap(([name, row]) =>
    'kind' in row && (row.kind === 'post' || row.kind === 'put')
      ? [[name, known(name, row.kind === 'put' ? 'PUT' : 'POST', row.path)] as const]
      : [],
  );
  const own = Object.entries(ownWrites).map(([name, path]) => [name, known(name, 'POST', path)] as const);
  const writes = [...rows, ...own];
  // Every count has to be 0. A write with counts 0 and 1 is not in this list, so it fails the last
  // check instead.
  const without = writes.filter(([, families]) => families.every(count => count === 0)).map(([name]) => name);
  // Sorting makes the order irrelevant, but a name that is absent, left over or listed twice still
  // fails.
  expect(without.toSorted()).toEqual(withoutReadback.toSorted());
  // Two families for one path are as wrong as none. The counts stay beside the name, so a failure
  // shows which write and which of its words went astray.
  const others = writes.filter(([name, families]) => !without.includes(name) && families.some(count => count !== 1));
  expect(others).toEqual([]);
});

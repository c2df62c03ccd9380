/*
 * Ties a buyer's baskets, orders, payment plans, refusals and procurement lists to their paths.
 * Most rows pair a path template with the record of the answer, and two are functions because
 * their path or kind of call depends on the arguments. The same records link the stages: `Basket`
 * answers the edits of basket lines and also `repeatProcurement`, while `acceptQuote` answers with
 * a whole `Order`. Rows without a record, such as `paymentSent` and `resolve`, declare no shape
 * for their answer.
 */
import type { JsonObject } from '../../base/json';
import { usable } from '../answers';
import { Created, listed } from '../records';
import { Basket, CurrentBasket, RoutePreview } from '../records/baskets';
import { OrderCommerceMap, TrustedCouriers } from '../records/delivery';
import { ExpenseHistoryPage, OrderExpense } from '../records/expenses';
import { Order, OrderRow } from '../records/orders';
import { PaymentPlan } from '../records/plans';
import { ProcurementList, ProcurementLists, ProcurementPreview } from '../records/procurement';
import { ServiceQuote } from '../records/quotes';
import { RecipientInbox, RecipientProjection } from '../records/recipients';
import { RefusalEvidence, RefusalResolution } from '../records/refusals';
import { ask, at, get, getWithQuery, type Operations, post, put } from './row';

/**
 * Shared by `orders` and `expenseHistory` only. `procurementLists` moves by an `after` value and
 * writes its own limit of 20 into the path, so changing this object leaves that list as it is.
 */
const page = { limit: 20, offset: 0 };

/** A buyer's basket, orders, payments and shopping lists. */
export const buyer = {
  basket: get('/basket', CurrentBasket),
  context: post('/basket/context', Basket),
  basketById: get('/baskets/{basket}', Basket),
  add: post('/baskets/{basket}/lines', Basket),
  addSource: post('/baskets/{basket}/sourced-lines', Basket),
  quantity: put('/baskets/{basket}/lines/{line}', Basket),
  remove: post('/baskets/{basket}/lines/{line}/remove', Basket),
  /** Confirmed, a basket answers as the order that it became. */
  basketAction: post('/baskets/{basket}/{action}', Created),
  // One path serves two kinds of call: with a body it goes through `runtime.query`, without one
  // through `runtime.read`. The test is for truthiness, so an empty object `{}` still counts as a
  // body. Both answers pass the same `RoutePreview` check, so callers get one shape whichever way
  // they asked.
  routePreview: runtime => async (basket: string, body?: JsonObject) => {
    const path = at`/baskets/${basket}/route-preview`;
    return usable(RoutePreview, await (body ? runtime.query(path, body) : runtime.read(path)));
  },

  orders: getWithQuery('/orders', listed(OrderRow), page),
  order: get('/orders/{order}', Order),
  orderMap: get('/orders/{order}/commerce-map', OrderCommerceMap),
  recipient: get('/orders/{order}/recipient', RecipientProjection),
  recipientIssue: post('/orders/{order}/recipient/challenges'),
  recipientInbox: get('/orders/{order}/recipient/dev-inbox/{challenge}', RecipientInbox),
  recipientDecision: post('/recipient-challenges/{challenge}/decision'),
  quotes: getWithQuery('/orders/{order}/service-quotes', listed(ServiceQuote)),
  quote: post('/orders/{order}/service-quotes', ServiceQuote),
  acceptQuote: post('/orders/{order}/service-quotes/accept', Order),
  plan: getWithQuery('/orders/{order}/payment-plan', PaymentPlan),
  // Creating a plan has no action segment of its own. For order `o1`, `create` goes to
  // `/orders/o1/payment-plan`, while another action such as `x` goes to
  // `/orders/o1/payment-plan/x`. The word `create` is thus reserved here and never reaches the
  // path. The answer comes back as `runtime.mutate` gives it, with no record applied, unlike
  // `plan`, which reads a `PaymentPlan`.
  planAction: runtime => (order: string, action: string, body: JsonObject) =>
    runtime.mutate(
      action === 'create' ? at`/orders/${order}/payment-plan` : at`/orders/${order}/payment-plan/${action}`,
      body,
    ),
  expenses: get('/orders/{order}/expenses', OrderExpense),
  expenseHistory: getWithQuery('/expense-history', ExpenseHistoryPage, page),
  paymentWorkspace: getWithQuery('/orders/{order}/payment-workspace'),
  paymentSent: post('/orders/{order}/payment-workspace/sent'),
  generate: post('/orders/{order}/courier-offers'),
  buyerAssignment: getWithQuery('/orders/{order}/courier-assignment'),
  a1Instructions: getWithQuery('/orders/{order}/a1-receiving-instructions'),
  trustedCouriers: get('/courier/trusted?context_generation={generation}&order_id={order}', TrustedCouriers),
  trustCourier: post('/courier/trusted/{courier}'),

  refusal: getWithQuery('/orders/{order}/refusal-resolution', RefusalResolution),
  resolve: post('/orders/{order}/refusal-resolution/{case}/{action}'),
  refusalEvidence: getWithQuery('/orders/{order}/refusal-resolution/{case}/evidence/{evidence}', RefusalEvidence),
  extraWork: post('/orders/{order}/refusal-resolution/{case}/extra-work/{action}'),
  authorizeReplacementPreparation: post('/orders/{order}/refusal-resolution/{case}/authorize-preparation'),

  procurementLists: get('/procurement-lists?after={after}&limit=20', ProcurementLists),
  procurementList: get('/procurement-lists/{list}', ProcurementList),
  saveProcurement: post('/procurement-lists', ProcurementList),
  previewProcurement: ask('/procurement-lists/{list}/preview', ProcurementPreview),
  repeatProcurement: post('/procurement-lists/{list}/draft', Basket),
} satisfies Operations;

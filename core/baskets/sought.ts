import { randomUUID } from 'node:crypto';
import { record, text } from '../../src/base/schema';
import type { BasketLine } from '../../src/runtime/records/baskets';
import type { Market } from '../../src/runtime/records';
import { moneyIn } from '../books/money';
import { currencyOf, products } from '../market/catalogue';
import { measureOf } from '../market/measures';
import { readable } from '../market/operation';
import { atMarket, quantityIn } from '../orders/lines';
import { type Body, refuse } from '../router';

/** How the goods have to be. */
const Requirements = record({ description: text });

/** Goods that nobody sells here: a runner looks for them, as they are described and up to a price. */
export function soughtLine(market: Market, body: Body): BasketLine {
  const { id: product_id, name, names, unit } = products.find(({ id }) => id === body['product_id']) ?? refuse(404, 'offer_product_unknown');
  const requirements = readable(Requirements, body['requirements']);
  if (!requirements.description.trim() || requirements.description.length > 2000) refuse(422, 'TOLVAR_FIND_REQUIREMENTS_REQUIRED');
  const terms = { ...measureOf(unit), unit_price: moneyIn(body['maximum_unit_price']) };
  return {
    id: randomUUID(),
    quantity: quantityIn(terms, body['requested_quantity']),
    snapshot: { source_type: 'FIND_FOR_ME', ...atMarket(market), ...terms, product_id, name, names, unit, currency_code: currencyOf(market), currency_minor_units: 2, requirements },
  };
}

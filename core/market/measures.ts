import { decimal, rounded } from '../../src/base/decimal';
import { refuse } from '../router';
import { isMore, quantityOf } from '../stock/amounts';

/** What is weighed is ordered by parts of a unit, all else by whole ones. */
const steps: Readonly<Record<string, string>> = { kg: '0.1', g: '10' };

export type Measure = { readonly family: string; readonly quantity_rules: { readonly minimum: string; readonly step: string } | null };

/** How much of goods in this unit can be ordered. */
export function measureOf(unit: string): Measure {
  const step = steps[unit];
  return step ? { family: 'WEIGHT', quantity_rules: { minimum: step, step } } : { family: 'COUNT', quantity_rules: null };
}

const most = '1000000';

/** So much as somebody wants to order, if it can be. */
export function orderable(typed: unknown, { quantity_rules: rules }: Measure): string {
  const quantity = quantityOf(typed, rules ? undefined : 0);
  const [wanted, step] = [quantity, rules?.step ?? '1'].map(text => rounded(decimal(text)!, 6).units) as [bigint, bigint];
  return wanted % step || isMore(quantity, most) ? refuse(422, 'stock_quantity_invalid') : quantity;
}

import { BusinessFactRow } from './presentation';

type Props = { name: string; quantity: string; amount?: string | undefined };

/** One kind of goods in an order: what, how much, and for how much. */
export const GoodsRow = ({ name, quantity, amount }: Props) => (
  <BusinessFactRow icon="package" title={name} detail={quantity} amount={amount} />
);

import type { OrderCard, OrderCardProps } from '../desk';
import { PackingManifest } from '../kit';
import { OrderSummary } from '../orders';
import { OrderRunners } from '../runners';

const Packing = ({ desk: { present }, at }: OrderCardProps) => (
  <PackingManifest manifest={at.order.packing_manifest!} language={present.language} t={present.t} />
);

/** All that stands on the page of an order, from top to bottom. */
export const orderCards: readonly OrderCard[] = [
  { name: 'summary', Content: OrderSummary },
  { name: 'runners', Content: OrderRunners },
  { name: 'packing', isDetail: true, shown: ({ order }) => Boolean(order.packing_manifest), Content: Packing },
];

import type { ComponentType } from 'react';
import type { BuyerDesk, OrderAtHand } from '../desk';
import { PackingManifest } from '../kit';

export type OrderCardProps = { desk: BuyerDesk; at: OrderAtHand };

export type OrderCard = {
  readonly name: string;
  /** Only among the details; the others always stand on the page. */
  readonly isDetail?: boolean;
  shown(at: OrderAtHand, desk: BuyerDesk): boolean;
  readonly Content: ComponentType<OrderCardProps>;
};

const Packing = ({ desk, at }: OrderCardProps) => (
  <PackingManifest manifest={at.order.packing_manifest!} language={desk.present.language} t={desk.present.t} />
);

/** What stands below an order, in this order. */
export const orderCards: readonly OrderCard[] = [
  { name: 'packing', isDetail: true, shown: ({ order }) => Boolean(order.packing_manifest), Content: Packing },
];

import type { ComponentType } from 'react';
import type { BuyerTabProps } from './desk';
import type { OrderAtHand } from './order';

export type OrderCardProps = BuyerTabProps & {
  readonly at: OrderAtHand;
  /** Nothing stands above it. */
  readonly isFirst: boolean;
};

/** A piece of an order's page, from whichever feature it is. It stands there only while it has something to say. */
export type OrderCard = {
  readonly name: string;
  /** Only among the details; the others always stand on the page. */
  readonly isDetail?: boolean;
  readonly shown?: (at: OrderAtHand) => boolean;
  /** What its buyer has to do there before the order can go on. */
  readonly due?: (at: OrderAtHand, language: string) => string | undefined;
  /** The tab in which that is done, where it isn't done there. */
  readonly dueIn?: (at: OrderAtHand) => string | undefined;
  readonly Content: ComponentType<OrderCardProps>;
};

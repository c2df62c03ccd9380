import type { AccessChange } from '../../src/runtime/records/delivery';
import type { PaymentInstruction } from '../../src/runtime/records/portions';
import type { Code } from '../handoff/codes';
import type { Transfer } from '../orders/collection';
import type { Order } from '../orders/order';

/** Money for a courier: the goods beforehand, or what they paid for them, or else their own work. */
export type Due = Transfer & { readonly kind: 'PREFUND' | 'GOODS' | 'SERVICE' };

/** A courier brings an order to its door. */
export type Trip = {
  readonly order: Order;
  readonly assignment: string;
  readonly generation: number;
  readonly courier: string;
  /** To whom money for them is sent, and where. */
  readonly instruction: PaymentInstruction;
  revision: number;
  dues: readonly Due[];
  /** What part of that the courier has given the runners of the order: for goods, and for their work. */
  runners?: { readonly goods: string; readonly fees: string };
  access?: Access;
  /** When they left the last market, came to the door, and gave the goods away. */
  left?: number;
  arrived?: number;
  ended?: number;
  /** The code by which the recipient says that they have the goods. */
  receipt?: Code;
  /** That they are the one who receives them: by that code, or else by their word. */
  confirmed?: string;
  /** The packages that were given away at the door. */
  given: readonly string[];
};

/** A courier finds more stairs than were agreed on: who pays decides whether they are climbed. */
export type Access = {
  readonly id: string;
  readonly observed: { readonly floor: number; readonly required_stair_trips: number };
  readonly deadline: number;
  choice?: 'GROUND_LEVEL' | 'PAID_STAIRS';
  /** What each choice cost when it was made. */
  amounts?: NonNullable<AccessChange['amounts']>;
};

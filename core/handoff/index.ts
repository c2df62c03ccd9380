import { counter } from './counter';
import { dutyRecovery } from './duties';
import { goodsRecovery } from './goods';
import { paymentRecovery } from './payments';
import { orderPeople } from './people';

/** Goods on their way from one person to the next, and what may go wrong with them. */
export const handoff = [...counter, ...orderPeople, ...goodsRecovery, ...dutyRecovery, ...paymentRecovery];

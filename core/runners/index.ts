import { choosing } from './choice';
import { decisions } from './decisions';
import { sourcing } from './sourcing';
import { trusting } from './trust';

/** Somebody goes through a market for a buyer: who does, on which terms, and what they find there. */
export const runners = [...choosing, ...sourcing, ...decisions, ...trusting];

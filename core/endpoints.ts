import { shopping } from './baskets';
import { bookkeeping } from './books';
import { delivery } from './delivery';
import { discovery } from './discovery';
import { expenses } from './expenses';
import { handoff } from './handoff';
import { imports } from './imports';
import { labels } from './labels';
import { maps } from './maps';
import { trade } from './market';
import { meetings } from './meetings';
import { orders } from './orders';
import { originals } from './originals';
import { person } from './person';
import { procurement } from './procurement';
import { quoting } from './quotes';
import { recipients } from './recipients';
import { refusals } from './refusals';
import { runners } from './runners';
import { setup } from './setup';
import { staff } from './staff';
import { stock } from './stock';

/**
 * Everything that the marketplace answers. A subject is a folder here and a word in this list; the first that fits counts.
 * What they all are made of stands in `operation.ts`, and who may reach what in `own.ts`.
 */
export const endpoints = [
  ...trade,
  ...discovery,
  ...maps,
  ...stock,
  ...imports,
  ...labels,
  ...bookkeeping,
  ...setup,
  ...staff,
  ...handoff,
  ...meetings,
  ...shopping,
  ...orders,
  ...delivery,
  ...runners,
  ...expenses,
  ...quoting,
  ...refusals,
  ...recipients,
  ...procurement,
  ...person,
  ...originals,
];

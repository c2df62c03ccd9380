import { benchFirstScreen } from './firstScreen';
import { benchHome } from './home';
import { benchKit } from './kit';
import { benchMaps } from './maps';
import { benchPaper } from './paper';
import { benchOffers } from './offers';
import { benchOrders } from './orders';
import { benchPhoto } from './photo';
import type { Row } from './row';
import { benchRuntime } from './runtime';
import { benchSales } from './sales';
import { benchScans } from './scans';
import { benchStock } from './stock';

const parts: readonly (() => Promise<readonly Row[]>)[] = [
  benchFirstScreen,
  benchHome,
  benchOrders,
  benchSales,
  benchScans,
  benchStock,
  benchRuntime,
  benchPhoto,
  benchKit,
  benchOffers,
  benchMaps,
  benchPaper,
];

async function measureAll() {
  for (const measure of parts)
    for (const [what, measured, aim] of await measure())
      console.log(what.padEnd(52), measured.padEnd(28), aim ? `aim: ${aim}` : '');
}

void measureAll();

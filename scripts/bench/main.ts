/*
 * Runs the measurements named on the command line, or all of them, and prints each one's rows when
 * it is done.
 */
import { benchBuyer } from './buyer';
import { benchFirstScreen } from './firstScreen';
import { benchHome } from './home';
import { benchKit } from './kit';
import { benchMaps } from './maps';
import { benchPaper } from './paper';
import { benchMarket } from './market';
import { benchOffers } from './offers';
import { benchOrders } from './orders';
import { benchPhoto } from './photo';
import type { Row } from './row';
import { benchRuntime } from './runtime';
import { benchSales } from './sales';
import { benchScans } from './scans';
import { benchShop } from './shop';
import { benchStock } from './stock';

/**
 * The keys are the functions' own names, which the command line is matched against; their order is
 * the order of running.
 */
const parts: Readonly<Record<string, () => Promise<readonly Row[]>>> = {
  benchFirstScreen,
  benchHome,
  benchOrders,
  benchBuyer,
  benchSales,
  benchScans,
  benchShop,
  benchStock,
  benchRuntime,
  benchPhoto,
  benchKit,
  benchOffers,
  benchMarket,
  benchMaps,
  benchPaper,
};

/** The parts that are named, as `npm run bench home sales` does, or all. */
const named = process.argv.slice(2).map(name => `bench${name}`.toLowerCase());
/**
 * Case doesn't matter: 'home' becomes 'benchhome' and finds benchHome. A name that fits no part
 * selects nothing.
 */
const chosen = Object.entries(parts).filter(([name]) => !named.length || named.includes(name.toLowerCase()));

async function measureAll() {
  // Each part is awaited before the next starts, so they don't slow each other down.
  for (const [, measure] of chosen)
    for (const [what, measured, aim] of await measure())
      console.log(what.padEnd(52), measured.padEnd(28), aim ? `aim: ${aim}` : '');
}

void measureAll();

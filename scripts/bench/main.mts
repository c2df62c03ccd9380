/*
 * Runs six measurements one after another and prints their rows in columns, each part's as soon as
 * it is done.
 */
import { benchFirstScreen } from './firstScreen';
import { benchHome } from './home';
import { benchKit } from './kit';
import { benchOffers } from './offers';
import { benchPhoto } from './photo';
import type { Row } from './row';
import { benchRuntime } from './runtime';

const parts: readonly (() => Promise<readonly Row[]>)[] = [
  benchFirstScreen,
  benchHome,
  benchRuntime,
  benchPhoto,
  benchKit,
  benchOffers,
];

// A row without an aim ends in an empty column.
for (const measure of parts)
  for (const [what, measured, aim] of await measure())
    console.log(what.padEnd(52), measured.padEnd(28), aim ? `aim: ${aim}` : '');

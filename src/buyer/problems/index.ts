import type { OrderCard } from '../desk';
import { Cases, ExtraWork, hasWork, isTurnedDown, isWorkOpen, openCases, Recovery, TurnedDown } from './cards';
import { turnedDownText } from './texts';

export { Replace } from './Replace';
export { Resolution } from './Resolution';

/** What an order's page says when something goes wrong with it. */
export const problemCards: readonly OrderCard[] = [
  { name: 'turned down', shown: isTurnedDown, Content: TurnedDown },
  { name: 'refusals', isDetail: true, shown: at => openCases(at).length > 0, due: (_at, language) => turnedDownText(language, 'waits'), Content: Cases },
  { name: 'extra work', isDetail: true, shown: hasWork, due: (at, language) => (isWorkOpen(at) ? turnedDownText(language, 'work') : undefined), Content: ExtraWork },
  { name: 'recovery', Content: Recovery },
];

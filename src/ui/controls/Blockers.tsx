/*
 * Turns blockers into notices, one for each text that comes back. Under a work visual the visual
 * words the reasons itself, and audience, language and the shopping context don't count.
 */
import { use } from 'react';
import { BuyerShoppingContext } from '../look/preview';
import { useWorkVisual } from '../look/work';
import { type Audience, type Blocker, blockerMessages } from '../words/blockers';
import type { Translate } from '../words/language';
import { Notice, type NoticeProps } from './Notice';

type Props = {
  values: readonly (Blocker | null | undefined)[];
  t: Translate;
  audience?: Audience;
  language?: string;
} & Pick<NoticeProps, 'tone'>;

/** What stands in the way of an action, a line for each reason. */
export function Blockers({ values, t, audience, language, tone }: Props) {
  const preview = use(BuyerShoppingContext);
  const work = useWorkVisual();
  const texts = work ? work.reasons(values, t) : blockerMessages(values, t, { audience, language, preview });
  // The text is also the key, so the wording has to give each text once.
  return texts.map(text => <Notice key={text} text={text} tone={tone} />);
}

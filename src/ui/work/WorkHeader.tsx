/*
 * Heads a work page with the wordmark and, unless the page is the brand's own, its translated
 * title as the main heading.
 */
import type { ReactNode } from 'react';
import { HeaderBar } from '../controls/HeaderBar';
import { useWorkVisual } from '../look/work';
import { ZunaBrand } from '../tokens/ZunaBrand';
import { ZunaText } from '../tokens/ZunaText';
import { businessCopy } from '../words/labels';
import { workLabel } from '../words/workLabel';
import { w } from './styles';

type Props = { title: string; back?: () => void; toolbar?: ReactNode };

/** The top of the work app's pages: its wordmark, and under it what the page is. */
export function WorkHeader({ title, back, toolbar }: Props) {
  // Outside the work look there is no visual to ask, so the words are English.
  const language = useWorkVisual()?.language ?? 'en';
  // Only this exact title hands the heading to ZunaBrand and drops the separate line.
  const isBrand = title === 'ZUNA Work';
  return (
    <HeaderBar back={back} backLabel={businessCopy(language, 'back')} toolbar={toolbar} style={w.header}>
      <ZunaBrand heading={isBrand} app="work" />
      {!isBrand && (
        <ZunaText role="heading" aria-level={1} style={w.pageTitle}>
          {workLabel(title, language)}
        </ZunaText>
      )}
    </HeaderBar>
  );
}

import type { ReactNode } from 'react';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { workText } from '../../ui/words/workText';
import { BriefTerms } from './BriefTerms';
import type { ExecutorOfferDetail } from '../../runtime/records/workOffers';
import { FullTerms } from './FullTerms';
import type { Terms } from './terms';

type Props = Omit<Terms, 'detail'> & {
  detail?: ExecutorOfferDetail | null;
  /** In brief, with the rest in a section that the person opens. */
  compact?: boolean;
  /** Whose section that is. */
  scope?: string;
  /** Stands at the end of that section. */
  extra?: ReactNode;
  /** Stands right below the brief form. */
  actions?: ReactNode;
};

/** What a market runner's or a courier's work pays and involves. */
export function ExecutorOfferDetails({ detail, compact, scope = '', extra, actions, language, t }: Props) {
  const terms = { detail: detail ?? {}, language, t };
  if (!compact) return <FullTerms {...terms} />;
  return (
    <>
      <BriefTerms {...terms} />
      {actions}
      <DetailDisclosure title={workText(language, 'details')} identity={scope}>
        <FullTerms {...terms} />
        {extra}
      </DetailDisclosure>
    </>
  );
}

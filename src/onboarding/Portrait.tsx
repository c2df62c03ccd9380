/*
 * Puts the photos of purpose WORKING_PORTRAIT into the shared Evidence view, and offers the
 * portrait that was approved before as another way. Both work on the same person, and the reuse
 * goes through that person's command.
 */
import { Button } from '../ui/controls/Button';
import { Notice } from '../ui/controls/Notice';
import { useLanguage } from '../ui/words/language';
import { Evidence, EvidenceHelp } from './Evidence';
import { isReady } from './steps';
import type { Person } from './usePerson';

function ReusePortrait({ of: { command, person, profile, standing, reason } }: { of: Person }) {
  const { t } = useLanguage();
  // Sends the revisions that were read last: null for a profile without one, 0 for a portrait
  // without one.
  const reuse = () =>
    void command.run(api =>
      api.reuseOwnApprovedPortrait({
        profile_revision: profile?.current_revision ?? null,
        expected_portrait_revision: person?.portrait?.current_revision ?? 0,
        reason,
      }),
    );
  return <Button secondary title={t('qel.reuse')} disabled={!isReady(standing)} onPress={reuse} />;
}

/** How somebody looks at work: photographed now, or as it was approved before. */
export function Portrait({ of }: { of: Person }) {
  const { t } = useLanguage();
  // This is undefined until the evidence is there, hence the empty list below.
  const portraits = of.person?.evidence?.filter(({ purpose }) => purpose === 'WORKING_PORTRAIT');
  return (
    <>
      <Notice text={t('qel.portraitHelp')} />
      <Evidence of={of} purpose="WORKING_PORTRAIT" photos={portraits ?? []}>
        <ReusePortrait of={of} />
        <EvidenceHelp of={of} />
      </Evidence>
    </>
  );
}

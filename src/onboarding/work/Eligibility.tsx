/*
 * Decides from the person's record whether their phone keeps them from new work, and shows that
 * gap together with the state of their applications and evidence. The gap from phoneGap picks both
 * the title at the top and the help near the end. The panel changes nothing itself; its button
 * just calls onRefresh.
 */
import { identity } from '../../base/ids';
import type { OnboardingPerson } from '../../runtime/records/person';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { reviewState, stateText } from '../../ui/words/labels';
import { type TextKey, useLanguage } from '../../ui/words/language';
import { WorkInfoPanel } from '../../ui/work/rows';
import { Fold } from './Fold';
import { eligibilityText } from './texts';

type Gap = 'expired' | 'unverified';

/** What a person lacks to get new work: their phone isn't confirmed, or no longer. */
export function phoneGap({ phone, server_time, working_blockers }: OnboardingPerson): Gap | undefined {
  // No phone in the record counts as no gap, and verified === true settles it before the dates are
  // looked at.
  if (!phone || phone.verified === true) return undefined;
  // Measured by the server's time, not the device's clock, and the very moment of valid_until
  // already counts as over. A missing date parses to NaN, for which <= is false, so it doesn't
  // count as expired.
  const isOver = Date.parse(phone.valid_until ?? '') <= Date.parse(server_time ?? '');
  if (phone.state === 'EXPIRED' || isOver) return 'expired';
  // Both are needed: an unverified phone that working_blockers doesn't name is no gap.
  const isMissing = phone.state === 'FORMAT_VALID_NOT_VERIFIED' && working_blockers?.includes('EXACT_VERIFIED_PHONE_REQUIRED');
  return isMissing ? 'unverified' : undefined;
}

/** Why somebody gets no new work, and what of their application is in order. */
export function Eligibility({ person: { applications, evidence }, gap, onRefresh }: { person: OnboardingPerson; gap: Gap; onRefresh: () => void }) {
  const { t, language } = useLanguage();
  const say = (word: Parameters<typeof eligibilityText>[1]) => eligibilityText(language, word) ?? '';
  // effective_state goes before state, so SUBMITTED with a null effective_state reads as
  // SUBMITTED. Evidence without a decision reads as PENDING_REVIEW.
  return (
    <>
      <WorkInfoPanel accent icon="circle-alert" title={say(gap)} detail={say('needed')} />
      <Fold icon="clipboard-check" title={say('application')} summary={say('review')}>
        {applications?.map(({ id, role_kind, state, effective_state }) => (
          <Value key={id} title={t(`qel.${role_kind}` as TextKey)} value={stateText(effective_state ?? state, language, t, 'qel.state')} />
        ))}
        {!applications?.length && <Notice text={t('qel.notSubmitted')} />}
      </Fold>
      <Fold icon="camera" title={say('papers')} summary={say('validity')}>
        {evidence?.map(({ id, purpose, decision }) => (
          <Value key={identity(id)} title={t(`qel.evidence.${purpose}` as TextKey)} value={reviewState(decision ?? 'PENDING_REVIEW', language, t)} />
        ))}
        {!evidence?.length && <Notice text={t('qel.nothing')} />}
      </Fold>
      <WorkInfoPanel icon="lock-keyhole" title={say('noTasks')} detail={say('obligations')} />
      <Notice text={say(gap === 'expired' ? 'expiredHelp' : 'unverifiedHelp')} />
      <Button secondary title={say('check')} onPress={onRefresh} />
    </>
  );
}

/*
 * Lists the steps of an application with their states and offers one main action: fill in the
 * first step that still needs something, or submit when none does. Pressing a row or the main
 * button calls `go`, which moves on only once `save` has returned true. The main action goes away
 * when all steps are under review or approved, and for whoever may not fill in the application.
 */
import { identity } from '../../../base/ids';
import { BusinessActionRow } from '../../../ui/business/presentation';
import { Blockers } from '../../../ui/controls/Blockers';
import { Button } from '../../../ui/controls/Button';
import { Notice } from '../../../ui/controls/Notice';
import { Status } from '../../../ui/controls/Status';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import type { IconName } from '../../../ui/tokens/zunaIcons';
import { businessCopy, stateText } from '../../../ui/words/labels';
import { setupText } from '../texts';
import type { StepProps } from './fields';
import { type Step, steps } from './steps';

/**
 * Doubles as the list of steps that get a row: REVIEW has no icon, so it is skipped below.
 */
const icons: Readonly<Partial<Record<Step, IconName>>> = {
  BUSINESS: 'file-text',
  VENUE: 'clock',
  PICKUP_HOURS: 'store',
  STAFF: 'users-round',
  PAYMENT: 'wallet',
  FULFILLMENT: 'package',
};

/** How far each step is, and what is to be done next. */
export function Review({ desk, partner, application }: StepProps) {
  const { t, language } = desk.work;
  const { disabled, waits, mayFill, revision, go, submit } = partner;
  const missingIn = (step: Step) => application.steps?.[step]?.missing ?? [];
  // Searched in the order of `steps`, so the earliest gap wins: if VENUE misses something and
  // BUSINESS came back with a reason, BUSINESS is opened.
  const open = steps.find(step => missingIn(step).length > 0 || application.steps?.[step]?.review?.reason);
  const { status, blockers } = application.activation ?? {};
  const states = Object.values(application.steps ?? {}).map(step => step?.status ?? '');
  // A single step in another state, or without one (taken as ''), makes this false.
  const isUnderWay = states.every(state => ['NEEDS_REVIEW', 'APPROVED'].includes(state));
  // Used as the main button when nothing is open, and as a secondary one under the advanced part
  // while something is. At revision 0 nothing has been saved, so there is nothing to submit.
  const hand = { title: t('tolvar.partner.submit'), disabled: disabled || revision === 0, onPress: submit };
  return (
    <>
      <Status value={status} t={t} />
      {steps.map(step => {
        const icon = icons[step];
        const { status: state, review } = application.steps?.[step] ?? {};
        // Hours come with the venue, until something is missing there.
        if (!icon || (step === 'PICKUP_HOURS' && !missingIn(step).length)) return null;
        // It is others who review it.
        const detail = review?.reason ?? stateText(state === 'NEEDS_REVIEW' ? 'UNDER_REVIEW' : state, language, t);
        return <BusinessActionRow key={step} icon={icon} title={t(`tolvar.partner.step.${step}`)} detail={detail} disabled={waits} onPress={() => void go(step)} />;
      })}
      {isUnderWay && states.includes('NEEDS_REVIEW') && <Notice text={businessCopy(language, 'submitted')} />}
      <BusinessAdvanced>
        <Blockers values={blockers ?? []} t={t} language={language} />
        <Notice text={t('tolvar.partner.activationBoundary')} />
        {open && <Button secondary {...hand} />}
      </BusinessAdvanced>
      {!isUnderWay && mayFill && (
        <BusinessPrimaryAction intent={identity(revision, open)}>
          {open ? <Button title={setupText(language, 'continueFill')} disabled={disabled} onPress={() => void go(open)} /> : <Button {...hand} />}
        </BusinessPrimaryAction>
      )}
    </>
  );
}

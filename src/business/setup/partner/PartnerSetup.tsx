/*
 * Leads a business through its partner application one step at a time, with the contact of the
 * point as a page beside it. `usePartner` holds the application, the current step and the draft,
 * and the form looked up in `forms` gets all of that as props. Buttons here don't change the step
 * themselves but ask `partner.go`, `partner.back` or `partner.save`. The final review uses the
 * same frame without the progress bar and without the buttons for saving and going on.
 */
import type { ComponentType } from 'react';
import { identity } from '../../../base/ids';
import { BusinessMenu } from '../../../ui/business/BusinessMenu';
import { BusinessActionRow, BusinessForm, BusinessProgress } from '../../../ui/business/presentation';
import { Blockers } from '../../../ui/controls/Blockers';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Notice } from '../../../ui/controls/Notice';
import { Status } from '../../../ui/controls/Status';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { TabPage, type TabProps } from '../../desk/index';
import { Discard, Overtaken, Unsaved } from '../../../ui/page/unsaved';
import { stateText } from '../../../ui/words/labels';
import { sharedCopy } from '../../../ui/words/presentation';
import { PointContact } from '../contact/PointContact';
import { setupText } from '../texts';
import { BusinessStep } from './BusinessStep';
import { type StepProps, titles } from './fields';
import { FulfillmentStep } from './FulfillmentStep';
import { HoursStep } from './HoursStep';
import { PaymentStep } from './PaymentStep';
import { Review } from './Review';
import { StaffStep } from './StaffStep';
import { type Step, steps } from './steps';
import { usePartner } from './usePartner';
import { VenueStep } from './VenueStep';

/** What is filled in on each step. */
const forms: Readonly<Record<Step, ComponentType<StepProps>>> = {
  BUSINESS: BusinessStep,
  VENUE: VenueStep,
  PICKUP_HOURS: HoursStep,
  STAFF: StaffStep,
  PAYMENT: PaymentStep,
  FULFILLMENT: FulfillmentStep,
  REVIEW: Review,
};

/** Steps with a part of the bar of their own. */
const milestones: readonly Step[] = ['BUSINESS', 'VENUE', 'REVIEW'];

/** A business applies to be a partner in a market, and somebody answers for its point there. */
export function Partner({ desk }: TabProps) {
  // Keyed by the desk and its point, so at another point the application is shown first again
  // instead of a contact page left open elsewhere.
  const [isContact, show] = useKeyed(identity(desk.work.key, desk.point?.id), false);
  // Only one of the two is mounted, so opening the contact takes the application form down. That
  // is why its button goes through `desk.leave`, with which `Unsaved` has a guard registered.
  return isContact ? <PointContact desk={desk} close={() => show(false)} /> : <PartnerSetup desk={desk} openContact={() => show(true)} />;
}

/** The application, a step at a time. */
function PartnerSetup({ desk, openContact }: TabProps & { openContact: () => void }) {
  const { t, language } = desk.work;
  const partner = usePartner(desk);
  // Without `mayFill` one can still walk through the steps: the buttons for saving and for the
  // contact are left out, and the main button says continue instead of save and next.
  const { application, revision, step, draft, mayFill, waits, disabled, saved, photo } = partner;
  const title = (name: Step) => t(`tolvar.partner.step.${name}`);
  const isReview = step === 'REVIEW';
  // Another step is another component, so React mounts it anew. Whatever has to outlast a change
  // of step belongs in `partner`, not in the state of a form.
  const Form = forms[step];
  // Stops both saving and going on, also when the draft has been overtaken by a change made
  // elsewhere. The step menu looks at `waits` alone.
  const isBlocked = waits || !application || draft.overtaken;
  // A step that the application knows nothing about yet leaves all three undefined, hence the
  // empty list given to `Blockers` below.
  const { status, missing, review } = application?.steps?.[step] ?? {};
  // On the first step the index is -1, which gives undefined, and the page then gets no `back` at
  // all.
  const before = steps[steps.indexOf(step) - 1];
  // Who comes back to a step sees at once what it lacks.
  const isLacking = Boolean(application?.draft?.[step] && missing?.length);
  // Drawn in one place at a time: in a card above the form if the step has a draft and still lacks
  // something, otherwise among the advanced parts. The review has no advanced part with it, so
  // there only the card can show it.
  const lacks = <Blockers values={missing ?? []} t={t} language={language} />;
  // During a photo upload the page is given a command that looks idle, while `Unsaved` still gets
  // the real one and so knows that something is under way. In the progress bar BUSINESS is part 0
  // and any other step before the review is part 1, STAFF as much as VENUE.
  return (
    <TabPage
      desk={desk}
      reads={[partner.read]}
      // Nobody has to wait for a photo before they type on, and nothing is to be settled while it is on its way.
      command={photo === 'photoSending' ? { ...desk.command, busy: false, pending: false } : desk.command}
      title={isReview ? setupText(language, 'status') : title(step)}
      summary={[!isReview && title(step), desk.summary].filter(Boolean).join(' · ')}
      {...(before && { back: () => partner.back(before) })}
    >
      <Unsaved dirty={draft.edited} waiting={desk.command.busy} stuck={desk.command.pending} register={desk.registerLeaveGuard} discard={draft.reset} save={partner.save} />
      {!mayFill && <Notice text={setupText(language, 'onlyManagers')} />}
      <BusinessAdvanced>
        {mayFill && <BusinessActionRow compact icon="phone" title={t('tolvar.partner.contactPhone')} onPress={() => desk.leave(openContact)} />}
        <BusinessMenu>
          {steps.map((name, index) => (
            <Button
              key={name}
              chosen={name === step}
              title={`${index + 1}. ${title(name)}`}
              disabled={waits}
              onPress={() => void partner.go(name)}
            />
          ))}
        </BusinessMenu>
        <Notice text={t('tolvar.partner.branchBoundary')} />
        <Notice text={t('tolvar.partner.staffFinancing')} />
      </BusinessAdvanced>
      {!isReview && <BusinessProgress labels={milestones.map(title)} selected={step === 'BUSINESS' ? 0 : 1} />}
      {application && (
        <BusinessForm title={t('tolvar.partner.title')}>
          <Overtaken
            draft={draft}
            disabled={disabled}
            titles={Object.fromEntries(Object.entries(titles).map(([name, key]) => [name, t(key)]))}
            words={[t('tolvar.partner.concurrentEdit'), t('tolvar.partner.mergeEdits')]}
          />
          {review?.reason && <Notice text={review.reason} />}
          {isLacking && <Card title={stateText(status, language, t)}>{lacks}</Card>}
          <Form desk={desk} partner={partner} application={application} />
          {saved && !isReview && <Notice tone="success" text={t('tolvar.partner.saved')} />}
          {draft.edited && <Notice text={t('tolvar.partner.unsaved')} />}
          <Discard draft={draft} disabled={waits} />
          {!isReview && (
            <>
              <BusinessAdvanced>
                <Status value={status} t={t} />
                {!isLacking && lacks}
                {mayFill && <Button secondary title={t('tolvar.partner.saveStep')} disabled={isBlocked} onPress={() => void partner.save()} />}
              </BusinessAdvanced>
              <BusinessPrimaryAction heading={setupText(language, 'application')} intent={identity(step, revision, draft.values)}>
                <Button title={mayFill ? setupText(language, 'saveNext') : sharedCopy(language, 'continue')} disabled={isBlocked} onPress={() => void partner.go(partner.next())} />
              </BusinessPrimaryAction>
            </>
          )}
        </BusinessForm>
      )}
    </TabPage>
  );
}

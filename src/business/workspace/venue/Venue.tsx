/*
 * Puts the place of a point on one tab page with a menu of three sections and draws the chosen
 * one. It calls useVenue once and hands the result down, so the sections work on the same reads
 * and drafts. The sections are drawn after the venue has been read, and payment also waits for its
 * own read. Unsaved watches both drafts together, whichever section is open.
 */
import { identity } from '../../../base/ids';
import { BusinessMenu } from '../../../ui/business/BusinessMenu';
import { Button } from '../../../ui/controls/Button';
import { Status } from '../../../ui/controls/Status';
import { Value } from '../../../ui/controls/Value';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { BusinessAdvanced } from '../../../ui/page/BusinessFrame';
import { Unsaved } from '../../../ui/page/unsaved';
import { useLanguage } from '../../../ui/words/language';
import { TabPage, type TabProps } from '../../desk';
import { Correction } from './Correction';
import { Payment } from './Payment';
import { Summary } from './Summary';
import { venueText } from './texts';
import { useVenue } from './useVenue';

/** What each section is called in the menu, and on its page. */
const sections = {
  summary: ['tolvar.store.myVenue', 'myPoint'],
  correction: ['tolvar.store.proposeCorrection', 'operations'],
  payment: ['tolvar.store.paymentSetup', 'payment'],
} as const;
/**
 * Follows from the table above, so a new section gets its menu entry from there, but its content
 * has to be added to the page by hand.
 */
type Section = keyof typeof sections;

/** The place where a point stands: what buyers are told of it, how that is corrected, and how they can pay there. */
export function Venue({ desk }: TabProps) {
  const { t, language } = desk.work;
  // Held here, above the sections, because a section is unmounted when another is chosen, while
  // its drafts have to outlive that.
  const at = useVenue(desk);
  const { key, venue, payment, mayPay } = at;
  // Kept under the key of the point, beginning with the summary.
  const [section, show] = useKeyed<Section>(key, 'summary');
  // The key includes the section, so the buyer's view belongs to one section and isn't carried
  // over to the next.
  const [asBuyer, look] = useKeyed(identity(key, section), false);
  // On the summary this is false, and spreading false adds no props, so the page gets no `back`
  // there. In the other sections it leads to the summary.
  const toSummary = section !== 'summary' && { back: () => show('summary') };
  // Spread into each section. Payment has no use for `show`, the other props it needs are added
  // where it is drawn.
  const parts = { desk, at, show };
  return (
    <TabPage
      desk={desk}
      reads={[venue, payment]}
      title={venueText(language, sections[section][1])}
      actionIdentity={identity(key, section)}
      {...toSummary}
    >
      <Unsaved dirty={at.edited} waiting={desk.command.busy} stuck={desk.command.pending} register={desk.registerLeaveGuard} discard={at.discard} />
      <BusinessAdvanced>
        <BusinessMenu>
          {(Object.keys(sections) as Section[]).map(
            name =>
              (name !== 'payment' || mayPay) && (
                <Button key={name} chosen={name === section} title={t(sections[name][0])} onPress={() => show(name)} />
              ),
          )}
        </BusinessMenu>
      </BusinessAdvanced>
      {venue.value && (
        <>
          {section === 'summary' && <Summary {...parts} venue={venue.value} asBuyer={asBuyer} look={look} />}
          {section === 'correction' && <Correction {...parts} venue={venue.value} />}
          {section === 'payment' && payment.value && <Payment {...parts} payment={payment.value} />}
          <BusinessAdvanced>
            {!asBuyer && venue.value.corrections?.map(({ id, decision, review }) => (
              <Earlier key={id} decision={decision} reason={review?.reason} />
            ))}
          </BusinessAdvanced>
        </>
      )}
    </TabPage>
  );
}

/**
 * Both may be absent: a correction that has no decision yet is shown as NEEDS_REVIEW, and the
 * reason comes from a review that may not exist.
 */
type EarlierProps = { decision: string | null | undefined; reason: string | null | undefined };

/** A correction that was proposed before, and what became of it. */
function Earlier({ decision, reason }: EarlierProps) {
  const { t } = useLanguage();
  return (
    <>
      <Status value={decision ?? 'NEEDS_REVIEW'} t={t} />
      <Value reason title={t('tolvar.store.correctionReason')} value={reason} />
    </>
  );
}

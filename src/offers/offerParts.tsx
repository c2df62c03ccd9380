/*
 * Draws one work offer as a card, with its facts, its time and its answers. OfferSheet is the
 * frame: it puts the state above the children it is given and the notes below them, and reports
 * through useReceipts what was seen. OfferAnswers works on what useOfferAnswer gives back, so
 * whether a button may be pressed is settled there and not here. The time and the buttons belong
 * to an offer in the state OFFERED; in other states a notice or nothing takes their place.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { waitingClock } from '../base/dates';
import type { Language } from '../base/texts';
import { Blockers } from '../ui/controls/Blockers';
import { Button } from '../ui/controls/Button';
import { Card } from '../ui/controls/Card';
import { Notice } from '../ui/controls/Notice';
import { Status } from '../ui/controls/Status';
import { Value } from '../ui/controls/Value';
import { BuyerShoppingContext } from '../ui/look/preview';
import { colors } from '../ui/tokens/colors';
import { ZunaText } from '../ui/tokens/ZunaText';
import type { Translate } from '../ui/words/language';
import { AtFoot } from './PromptWindow';
import type { OfferAnswer, OfferAnswering } from './useOfferAnswer';
import { type SendReceipt, useReceipts } from './useReceipts';
import type { WorkOffer } from '../runtime/records/workOffers';

/** A fact under its name, where it is known. */
export const Fact = ({ title, value }: { title: string; value: string | null | undefined }) =>
  value ? <Value title={title} value={value} /> : null;

/** What is left of the time to answer. */
export function OfferTime({ seconds, t }: Pick<OfferAnswer, 'seconds'> & { t: Translate }) {
  // Null is a time that can't be known, as after a round trip of more than 2000 ms, and not a time
  // that is over. Testing for a falsy value would mix the two up. The buttons are disabled in both
  // cases, since mayDecide needs a countdown above zero.
  if (seconds === null) return <Notice text={t('tolvar.work.clockUncertain')} />;
  // The seconds are rounded up, so 200 ms left still count as 1, and zero comes when nothing is
  // left.
  if (seconds === 0) return <Notice text={t('tolvar.work.deadlineReached')} />;
  return (
    <View role="timer" style={styles.time}>
      <ZunaText style={styles.title}>{t('tolvar.work.remaining')}</ZunaText>
      <ZunaText style={styles.left}>{waitingClock(seconds)}</ZunaText>
    </View>
  );
}

/**
 * The seconds and the answers have to come from one call of useOfferAnswer, so that the time on
 * show and the disabled buttons agree.
 */
type AnswersProps = OfferAnswer & { state: string; t: Translate; /** A courier can only accept. */ acceptOnly?: boolean };

/** The answers and the time for them, or what an acceptance means. */
export function OfferAnswers({ state, seconds, answer, t, acceptOnly }: AnswersProps) {
  // This has to come before the time is drawn: the countdown of an accepted offer is null, which
  // would be shown as an uncertain clock.
  if (state === 'ACCEPTED') return <Notice text={t('tolvar.work.acceptedDuty')} />;
  if (state !== 'OFFERED') return null;
  return (
    <AtFoot>
      <OfferTime seconds={seconds} t={t} />
      <View style={styles.answers}>
        <View style={styles.answer}>
          <Button title={t('tolvar.work.accept')} {...answer('accept')} />
        </View>
        {!acceptOnly && (
          <View style={styles.answer}>
            <Button secondary title={t('tolvar.work.decline')} {...answer('decline')} />
          </View>
        )}
      </View>
    </AtFoot>
  );
}

export type OfferProps = OfferAnswering & {
  t: Translate;
  /** Opens what the offer is about. */
  onDetails?: () => void;
  /**
   * Called with DELIVERED first, and with SHOWN once that was confirmed and the card is in view.
   */
  onVisibility?: SendReceipt;
};

/**
 * The sheet takes no answers, so all that belongs to answering is left out, and the offer, which
 * goes with it, is declared again.
 */
type SheetProps = Omit<OfferProps, keyof OfferAnswering> & {
  title: string;
  offer: WorkOffer;
  language: Language;
  children: ReactNode;
};

/** The card of an offer, which reports that it was seen. */
export function OfferSheet({ title, offer, language, t, onDetails, onVisibility, children }: SheetProps) {
  // Both results go on the same outer view, as it is the one whose place is measured. DELIVERED is
  // told once for each mount, so another offer needs a sheet mounted anew.
  const { view, onLayout } = useReceipts(onVisibility);
  return (
    <BuyerShoppingContext value={language}>
      <View ref={view} onLayout={onLayout}>
        <Card title={title}>
          <Status value={offer.state} t={t} />
          {children}
          <OfferNotes offer={offer} t={t} />
          {onDetails && <Button secondary title={t('tolvar.details')} onPress={onDetails} />}
        </Card>
      </View>
    </BuyerShoppingContext>
  );
}

/** What else there is to know of an offer. */
function OfferNotes({ offer, t }: { offer: WorkOffer; t: Translate }) {
  const { state, family, is_current_generation, blockers } = offer;
  // More than one can apply: an expired offer of an older generation gets two notices. Each text
  // occurs once at most, so it can serve as the key.
  const notes = [
    (state === 'DECLINED' || state === 'EXPIRED') && 'tolvar.work.noPenalty',
    family === 'MERCHANT_FULFILLMENT_STAFF' && 'tolvar.work.employeeSeparate',
    !is_current_generation && 'tolvar.work.oldGeneration',
  ] as const;
  return (
    <>
      {notes.map(note => note && <Notice key={note} text={t(note)} />)}
      <Blockers values={blockers ?? []} t={t} />
    </>
  );
}

/**
 * Digits of equal width keep the clock from shifting each second. Two answers need 120 + 8 + 120 =
 * 248 points to stand side by side; in less than that they wrap.
 */
const styles = StyleSheet.create({
  time: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
    marginVertical: 4,
  },
  title: { fontSize: 15, lineHeight: 21, color: colors.muted },
  left: { fontSize: 28, lineHeight: 38, fontWeight: '700', fontVariant: ['tabular-nums'] },
  answers: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
  answer: { flexGrow: 1, flexBasis: 120 },
});

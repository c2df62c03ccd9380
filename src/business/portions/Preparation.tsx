/*
 * Holds the pieces of a page on which a seller prepares one portion: instructions, progress, a
 * last check before handover, and the history. They keep no state and draw only from their props.
 * Most of them share `IconRow`, and the texts come from the tables in `texts`. The summary reads
 * saved facts and the unsaved draft through `entryOf`, the same merge that `preparedLines` uses
 * for sending, so the labels shown match those that would be sent.
 */
import { StyleSheet, View } from 'react-native';
import { deviceTimeZone } from '../../platform/clock';
import { type FulfillmentHistoryEntry, labelsOf, type PreparationDraft, type SellerPortion } from '../../runtime/records/portions';
import { BusinessSection } from '../../ui/business/presentation';
import { Card } from '../../ui/controls/Card';
import { colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import type { IconName } from '../../ui/tokens/zunaIcons';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { businessDate } from '../../ui/words/dates';
import type { Translate } from '../../ui/words/language';
import { businessFulfillmentState } from './labels';
import { entryOf } from './prepared';
import { portionText, progressText, summaryText } from './texts';

type RowProps = { icon: IconName; title: string; detail?: string };

/**
 * The text column takes the width left by the icon, so long titles wrap beside it. Without a
 * detail, the title stands alone, centred against the icon.
 */
const IconRow = ({ icon, title, detail }: RowProps) => (
  <View style={styles.row}>
    <ZunaIcon name={icon} size={23} />
    <View style={styles.texts}>
      <ZunaText style={styles.title}>{title}</ZunaText>
      {detail && <ZunaText style={styles.muted}>{detail}</ZunaText>}
    </View>
  </View>
);

/** What accepting a portion comes to. */
export const BusinessPortionInstructions = ({ language }: { language: string }) => (
  <BusinessSection title={portionText(language, 'whatToDo')}>
    <IconRow icon="package" title={portionText(language, 'prepare')} />
    <IconRow icon="shield-check" title={portionText(language, 'handOver')} detail={portionText(language, 'checkCode')} />
  </BusinessSection>
);

/** The products are known, their check is under way, the handover is still to come. */
const steps = [
  { text: 'products', bar: { backgroundColor: colors.success } },
  { text: 'check', bar: { backgroundColor: colors.accent }, current: true },
  { text: 'handover', bar: { backgroundColor: colors.border } },
] as const;

/**
 * Takes no portion, so it draws the same fixed picture each time, with the check as the current
 * step. Only that entry in `steps` has a `current` key, and its presence, not its value, selects
 * the stronger style: adding `current: false` to another step would highlight that one too. `text`
 * serves both as the list key and as the key into `progressText`.
 */
export const BusinessPreparationProgress = ({ language }: { language: string }) => (
  <View role="list" style={styles.steps}>
    {steps.map(({ text, bar, ...step }) => (
      <View key={text} role="listitem" style={styles.step}>
        <View style={[styles.bar, bar]} />
        <ZunaText style={[styles.muted, 'current' in step && styles.current]}>{progressText(language, text)}</ZunaText>
      </View>
    ))}
  </View>
);

/** The labels of all packages: of each line as it is being edited, or else as it was saved. */
export const packageLabels = (portion: Pick<SellerPortion, 'lines' | 'fulfillment'>, draft: PreparationDraft) =>
  (portion.lines ?? []).flatMap(({ id }) => labelsOf(entryOf(portion, draft, id)));

/**
 * The draft is laid over what is saved, field by field. With labels A and B saved and "C, D" typed
 * for the same line, the packaging row reads "C · D". When no line has a label, the joined text is
 * empty and the help text takes its place.
 */
type SummaryProps = { portion: SellerPortion; draft: PreparationDraft; language: string };

/** What to look at once more before the goods leave. */
export const BusinessPreparationSummary = ({ portion, draft, language }: SummaryProps) => (
  <BusinessSection title={summaryText(language, 'title')}>
    <Card>
      <IconRow
        icon="shield-check"
        title={summaryText(language, 'quality')}
        detail={summaryText(language, 'qualityHelp')}
      />
    </Card>
    <Card>
      <IconRow
        icon="package"
        title={summaryText(language, 'packaging')}
        detail={packageLabels(portion, draft).join(' · ') || summaryText(language, 'packagingHelp')}
      />
    </Card>
  </BusinessSection>
);

/**
 * `revision` is used as the list key, so it has to be unique among the items.
 */
type HistoryProps = { items: readonly FulfillmentHistoryEntry[]; language: string; t: Translate };

/**
 * Returns the rows without a wrapper and in the order given, so sorting is up to the caller, and
 * an empty history draws nothing. Dates are shown in the time zone of the device.
 */
export const BusinessPortionHistory = ({ items, language, t }: HistoryProps) =>
  items.map(({ revision, state, created_at }) => (
    <IconRow
      key={revision}
      icon="check"
      title={businessFulfillmentState(state, language, t)}
      detail={businessDate(created_at, language, deviceTimeZone())}
    />
  ));

/**
 * `current` is applied after `muted`, so it replaces the colour and adds weight but keeps the
 * small size. `step` shares the width equally, which keeps the three bars the same length whatever
 * their texts.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 70 },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 15, lineHeight: 22, fontWeight: '600' },
  muted: { fontSize: 13, lineHeight: 19, color: colors.muted },
  steps: { flexDirection: 'row', gap: 8, marginVertical: 8 },
  step: { flex: 1, gap: 6 },
  bar: { height: 3, borderRadius: 2 },
  current: { fontWeight: '600', color: colors.text },
});

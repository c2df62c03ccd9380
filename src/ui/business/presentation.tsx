/*
 * Lays out the parts that business screens are put together from: rows, a total, an empty state, a
 * hint, progress, sections, selects and a form. None of them keeps state here: texts and amounts
 * come in ready to show, and presses go straight to the caller's functions. Rows that lead
 * somewhere are built on ListRow, and selects on CompactSelect or Chosen, with the sizes from the
 * styles at the end. The look matters in two places, where a field or a form decides whether its
 * title is drawn. Progress uses its labels as keys, so two steps can't share one.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Card } from '../controls/Card';
import { Chosen, type ChosenProps, CompactSelect, type SelectProps } from '../controls/CompactSelect';
import { IconTile } from '../controls/IconTile';
import { ListRow } from '../controls/ListRow';
import { b } from '../look/business';
import { useIsPlain } from '../look/useLook';
import { useBusinessVisual } from '../look/visual';
import { colors } from '../tokens/colors';
import { ZunaIcon } from '../tokens/ZunaIcon';
import type { IconName } from '../tokens/zunaIcons';
import { ZunaText } from '../tokens/ZunaText';

/**
 * What a row that leads somewhere takes. The icon and compact are used up here for the lead and
 * the look; the rest goes on to ListRow as it is.
 */
type RowProps = {
  title: string;
  detail?: string | null;
  /** What it is called, where its texts don't say that. */
  label?: string;
  icon: IconName;
  onPress: () => void;
  disabled?: boolean;
  selected?: boolean;
  /**
   * Makes a lower row with a smaller icon: at least 64 high instead of 82, with an icon of 21
   * instead of 23.
   */
  compact?: boolean;
};

/** Leads somewhere: an icon, where to, and what is there. */
export const BusinessActionRow = ({ icon, compact = false, ...row }: RowProps) => (
  <ListRow
    {...row}
    look={compact ? compactRow : wideRow}
    lead={<IconTile name={icon} size={compact ? 21 : 23} compact={compact} />}
    end={<ZunaIcon name="chevron-right" size={20} color={colors.muted} />}
  />
);

/**
 * What a row that only tells something takes. It has no onPress: whatever can be pressed has to
 * come in as the end.
 */
type FactProps = {
  icon: IconName;
  title: string;
  /**
   * Stands below the title; without it the title and the amount are all the text there is.
   */
  detail?: string;
  /** How much, or for how much. */
  amount?: string | undefined;
  /** What can be done about it. */
  end?: ReactNode;
};

/** Tells something, and leads nowhere. */
export const BusinessFactRow = ({ icon, title, detail, amount, end }: FactProps) => (
  <View style={styles.fact}>
    <IconTile name={icon} />
    <View style={styles.texts}>
      <View style={styles.line}>
        <ZunaText style={[b.strong, styles.shrinking]}>{title}</ZunaText>
        {amount && <ZunaText style={styles.amount}>{amount}</ZunaText>}
      </View>
      {detail && <ZunaText style={styles.rowDetail}>{detail}</ZunaText>}
    </View>
    {end}
  </View>
);

/** What the rows above come to. */
export const BusinessTotal = ({ title, amount }: { title: string; amount: string }) => (
  <View style={styles.total}>
    <ZunaText style={b.label}>{title}</ZunaText>
    <ZunaText style={styles.totalAmount}>{amount}</ZunaText>
  </View>
);

/**
 * Both texts are required, so an empty place says what is missing and something about it; the icon
 * falls back to a package.
 */
type EmptyProps = { title: string; detail: string; icon?: IconName };

/**
 * Stands where a list has nothing to show. The polite live region lets a screen reader finish what
 * it is saying before it announces that the list has become empty.
 */
export const BusinessEmptyState = ({ title, detail, icon = 'package' }: EmptyProps) => (
  <View aria-live="polite" style={styles.empty}>
    <IconTile name={icon} size={24} color={colors.muted} />
    <ZunaText role="heading" style={styles.title}>
      {title}
    </ZunaText>
    <ZunaText style={styles.emptyDetail}>{detail}</ZunaText>
  </View>
);

/** What is waited for, and what to do meanwhile. */
export const BusinessHint = ({ title, text }: { title: string; text: string }) => (
  <View style={styles.hint}>
    <ZunaIcon name="clock" size={22} />
    <View style={styles.hintTexts}>
      <ZunaText style={b.strong}>{title}</ZunaText>
      <ZunaText style={b.notice}>{text}</ZunaText>
    </View>
  </View>
);

/** How far along a task is. */
export const BusinessProgress = ({ labels, selected }: { labels: readonly string[]; selected: number }) => (
  <View role="list" style={styles.progress}>
    {labels.map((label, index) => (
      <View key={label} role="listitem" aria-current={index === selected ? 'step' : undefined} style={styles.step}>
        <View style={[styles.bar, index <= selected && styles.barDone]} />
        <ZunaText style={[styles.stepLabel, index === selected && styles.current]}>
          {label}
        </ZunaText>
      </View>
    ))}
  </View>
);

/**
 * The two styles take the place of the defaults; they aren't laid over them.
 */
type SectionProps = PropsWithChildren<{ title: string; style?: StyleProp<ViewStyle>; titleStyle?: StyleProp<TextStyle> }>;

/**
 * A heading with its content below. Because a given style replaces the default, a caller that
 * passes { marginTop: 0 } also loses the gap of 8 between the children, and a titleStyle has to
 * bring its own font size and weight.
 */
export const BusinessSection = ({ title, style = styles.section, titleStyle = styles.title, children }: SectionProps) => (
  <View style={style}>
    <ZunaText role="heading" style={titleStyle}>
      {title}
    </ZunaText>
    {children}
  </View>
);

/** A select that looks like a field. */
export const BusinessSelect = <Value,>({ style, textStyle, ...select }: SelectProps<Value>) => (
  <CompactSelect {...select} style={[styles.select, style]} textStyle={[styles.selectText, textStyle]} />
);

/** Under its title, as a field stands in a form. In the plain look that is only spoken. */
function Titled({ title, children }: PropsWithChildren<{ title: string }>) {
  // The title isn't lost here: Chosen, which both callers end in, speaks it before the chosen
  // value. Since the children stand in a View in the other look, a change of look mounts them
  // anew, and an open list folds.
  if (useIsPlain()) return children;
  return (
    <View style={b.field}>
      <ZunaText style={b.label}>{title}</ZunaText>
      {children}
    </View>
  );
}

/**
 * The title goes to both: Titled draws it, and the select speaks it. The comma in <Value,> keeps
 * the type parameter from being read as a tag in a .tsx file.
 */
export const BusinessSelectField = <Value,>(select: SelectProps<Value>) => (
  <Titled title={select.title}>
    <BusinessSelect {...select} />
  </Titled>
);

/** A field that opens a list of its own. */
export const BusinessListField = (field: ChosenProps) => (
  <Titled title={field.title}>
    <Chosen {...field} style={styles.select} textStyle={styles.selectText} />
  </Titled>
);

/**
 * The title is drawn by the Card alone. Under a business visual the fields stand in a bare View
 * with a gap of 12, and the title isn't used.
 */
export function BusinessForm({ title, children }: PropsWithChildren<{ title: string }>) {
  // View and Card are different components, so when the visual comes or goes the children are
  // mounted anew and lose the state they keep themselves, such as an open list.
  return useBusinessVisual() ? <View style={styles.form}>{children}</View> : <Card title={title}>{children}</Card>;
}

/**
 * Where a component passes several of these in an array, the later one wins. So barDone colours
 * over bar, and current over stepLabel: with step 1 of three selected, bars 0 and 1 take the
 * accent, bar 2 stays pale, and only label 1 is strong.
 */
const styles = StyleSheet.create({
  row: { gap: 14, minHeight: 82 },
  compactRow: { gap: 12, minHeight: 64, paddingVertical: 8 },
  rowTitle: { fontSize: 15, lineHeight: 22, fontWeight: '600' },
  rowDetail: { fontSize: 13, lineHeight: 19, color: colors.muted },
  // What would leave too little room for the texts stands below them.
  fact: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12, minHeight: 56, paddingVertical: 6 },
  texts: { flex: 1, minWidth: 150, gap: 1 },
  // An amount that would break the title beside it stands below.
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', justifyContent: 'space-between', columnGap: 12 },
  shrinking: { flexShrink: 1 },
  amount: { fontSize: 15, lineHeight: 21, fontWeight: '600' },
  total: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    columnGap: 12,
    paddingTop: 12,
    marginTop: 6,
    borderTopWidth: 1,
    borderColor: colors.border,
  },
  totalAmount: { fontSize: 20, lineHeight: 28, fontWeight: '700', marginLeft: 'auto' },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '600' },
  empty: {
    alignItems: 'flex-start',
    gap: 10,
    padding: 20,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.border,
    backgroundColor: colors.surface,
  },
  emptyDetail: { fontSize: 14, lineHeight: 21, color: colors.muted },
  hint: { flexDirection: 'row', gap: 12, marginTop: 8, padding: 14, borderRadius: 12, backgroundColor: colors.soft },
  hintTexts: { flex: 1, gap: 2 },
  progress: { flexDirection: 'row', gap: 8 },
  step: { flex: 1, gap: 6 },
  bar: { height: 3, borderRadius: 2, backgroundColor: '#E5E8DF' },
  barDone: { backgroundColor: colors.accent },
  stepLabel: { fontSize: 12, lineHeight: 18, color: colors.muted },
  current: { fontWeight: '600', color: colors.text },
  section: { marginTop: 20, gap: 8 },
  select: { minHeight: 48, marginVertical: 0, borderRadius: 10, backgroundColor: colors.surface },
  selectText: { fontSize: 16, lineHeight: 23, fontWeight: '400' },
  form: { marginTop: 12, gap: 12 },
});

/**
 * The looks for ListRow are made once, when the module loads, so that rows get the same objects at
 * each render. They read styles at once and therefore have to stand below it.
 */
const texts = { title: styles.rowTitle, detail: styles.rowDetail };
/**
 * The two looks share their texts and differ in the row alone, so a change to the texts reaches
 * both.
 */
const wideRow = { row: styles.row, ...texts };
const compactRow = { row: styles.compactRow, ...texts };

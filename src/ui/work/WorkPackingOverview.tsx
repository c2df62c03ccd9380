/*
 * Shows how far the check of an order's packages has come and, group by group, which products they
 * hold. packingGroups sorts the flat list into groups, whose lines are arrays of packages; the
 * counts run over these lines and over the packages themselves, and each line is then drawn by
 * Line. One rule decides throughout: a package counts once its check is accepted, a line once all
 * its packages are.
 */
import { StyleSheet, View } from 'react-native';
import { colors } from '../tokens/colors';
import { ZunaMaterialIcons } from '../tokens/ZunaMaterialIcons';
import { ZunaText } from '../tokens/ZunaText';
import { quantityNumber, quantityUnit } from '../words/units';
import { workLabel } from '../words/workLabel';
import { workText } from '../words/workText';
import { type PackageLine, packingGroups } from './packingGroups';
import { WorkMetric, WorkSection } from './parts';
import { w } from './styles';

/**
 * A package without a check is not accepted: the chain gives undefined, which doesn't equal the
 * string.
 */
const isAccepted = ({ item_check }: PackageLine) => item_check?.outcome === 'ACCEPTED';

/** One product of an order, with all its packages. */
function Line({ packages, language }: { packages: readonly PackageLine[]; language: string }) {
  // The first package speaks for the whole line, and the others show only in the number of
  // packages. A line must therefore hold at least one.
  const { product_names, product_name, quantity, unit } = packages[0]!;
  const accepted = packages.every(isAccepted);
  // Folds null into undefined, so one comparison below catches both and shows a dash. A quantity
  // of 0 is still written out.
  const amount = quantity ?? undefined;
  return (
    <View style={styles.line}>
      <ZunaMaterialIcons
        name={accepted ? 'check-box' : 'check-box-outline-blank'}
        size={22}
        color={accepted ? colors.success : colors.muted}
        accessibilityLabel={workText(language, accepted ? 'checked' : 'review')}
      />
      <View style={styles.texts}>
        <ZunaText style={styles.product}>{product_names?.[language] ?? product_name ?? workText(language, 'items')}</ZunaText>
        <ZunaText style={w.secondary}>
          {amount === undefined ? '—' : `${quantityNumber(amount, language)} ${quantityUnit(amount, unit, language)}`}
        </ZunaText>
      </View>
      <ZunaText style={[w.secondary, styles.count]}>{`${workText(language, 'packages')} · ${packages.length}`}</ZunaText>
    </View>
  );
}

/** How far the check of an order's packages has come, and what is in them. */
export function WorkPackingOverview({ packages, language }: { packages: readonly PackageLine[]; language: string }) {
  const groups = packingGroups(packages);
  const lines = groups.flatMap(group => group.lines);
  // A single package that needs no check takes the numbers away from both metrics. An empty list
  // passes, and its packages read "0 / 0".
  const counted = packages.every(line => line.item_check_required);
  // With one line of one accepted package and another with one of two accepted, items read "1 / 2"
  // and packages "2 / 3".
  const progress = (accepted: number, all: number) => (counted ? `${accepted} / ${all}` : undefined);
  return (
    <View style={w.section}>
      <View style={w.progress}>
        <WorkSection title={workText(language, 'progress')}>
          <View style={styles.metrics}>
            <WorkMetric
              title={workText(language, 'items')}
              value={progress(lines.filter(line => line.every(isAccepted)).length, lines.length)}
            />
            <WorkMetric
              title={workText(language, 'packages')}
              value={progress(packages.filter(isAccepted).length, packages.length)}
            />
          </View>
        </WorkSection>
      </View>
      {groups.map((group, index) => (
        <View key={index} style={[w.roleCard, styles.group]}>
          <ZunaText role="heading" style={w.sectionTitle}>
            {group.name ? workLabel(group.name, language) : workText(language, 'unknown')}
          </ZunaText>
          {group.lines.map(line => (
            <Line key={line[0]!.package_id} packages={line} language={language} />
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * group stands after w.roleCard in its array, so its column, its zero gap and its zero minHeight
 * win over the card's.
 */
const styles = StyleSheet.create({
  metrics: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  group: { flexDirection: 'column', alignItems: 'stretch', gap: 0, minHeight: 0 },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 10,
    borderTopWidth: 1,
    borderColor: colors.border,
  },
  texts: { flex: 1, minWidth: 100 },
  count: { marginLeft: 'auto' },
  product: { fontSize: 15, lineHeight: 21, fontWeight: '600' },
});

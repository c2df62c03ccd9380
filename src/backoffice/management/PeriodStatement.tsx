import { StyleSheet, View } from 'react-native';
import { type Figure, PLATFORM_REPORT_FIELDS, PRIVATE_REPORT_FIELDS, REVISED_REPORT_FIELDS } from '../../runtime/records/figures';
import type { ManagementStatement } from '../../runtime/records/management';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { b } from '../../ui/look/business';
import { colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { businessDate, businessDay } from '../../ui/words/dates';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { quantityText } from '../../ui/words/units';

/** These count something: the others are money. */
const counts: readonly Figure[] = [
  'completed_order_count',
  'completed_own_portion_count',
  'completed_line_count',
  'seller_rejection_count',
  'first_known_zuna_buyers',
  'repeat_known_zuna_buyers',
];
/** What whoever asks for a report wants to know first. */
const main: readonly Figure[] = [
  'recorded_goods_before_return_reconciliation',
  'recorded_expenses',
  'operating_result_before_return_reconciliation',
  'recorded_receivables_as_of',
  'recorded_payables_as_of',
];
const isCount = (figure: Figure): boolean => counts.includes(figure);

/** A figure of a statement, as the server wrote it; none when it isn't proven. */
function figureIn(record: object | null | undefined, name: Figure): string | undefined {
  const value = (record as Readonly<Record<string, unknown>> | null | undefined)?.[name];
  return typeof value === 'string' || typeof value === 'number' ? String(value) : undefined;
}

type FiguresProps = { names: readonly Figure[]; record: object | null | undefined; currency: string };

/** Figures of a statement, each with its label. */
function Figures({ names, record, currency }: FiguresProps) {
  const { t, language } = useLanguage();
  return names.map(name => {
    const figure = figureIn(record, name);
    const shown = figure === undefined ? t('mr.unknown') : isCount(name) ? figure : buyerAmount(figure, currency, language);
    return <Value key={name} title={t(`mr.${name}`)} value={shown} strong={main.includes(name)} unknown={figure === undefined} />;
  });
}

/** What each day has brought, as a part of the whole period. */
function Days({ platform, scope: { currency_code } }: ManagementStatement) {
  const { t, language } = useLanguage();
  const whole = Math.max(1, Number(figureIn(platform, 'zuna_goods_subtotal') ?? 0));
  return (
    <Card title={t('mr.daily')}>
      {platform.daily?.map(({ date, goods_amount }) => (
        <View key={date}>
          <ZunaText style={b.label}>{`${businessDay(date, language)} · ${buyerAmount(goods_amount, currency_code, language)}`}</ZunaText>
          <View style={[styles.bar, { width: `${Math.min(100, Math.max(1, (Number(goods_amount ?? 0) / whole) * 100))}%` }]} />
        </View>
      ))}
      {!platform.daily?.length && <Notice text={t('mr.empty')} />}
    </Card>
  );
}

export const periodText = ({ scope: { period_start, period_end, reporting_timezone } }: ManagementStatement, language: string): string =>
  [period_start, period_end].map(moment => businessDate(moment, language, reporting_timezone)).join(' – ');

/** What a period has brought, as the server has added it up. */
export function PeriodStatement({ statement }: { statement: ManagementStatement }) {
  const { t, language } = useLanguage();
  const { platform, private_accounting: accounts, details, scope } = statement;
  const currency = scope.currency_code;
  const units = platform.units?.map(({ quantity, unit }) => quantityText(String(quantity), unit, language)).join(' · ');
  return (
    <>
      <Card>
        <Figures names={PLATFORM_REPORT_FIELDS} record={platform} currency={currency} />
        <Value title={t('mr.units')} value={units || t('mr.unknown')} unknown={!units} />
      </Card>
      <Days {...statement} />
      {accounts && (
        <Card title={t('mr.statement')}>
          <Notice text={t('mr.returnCostBoundary')} />
          <Figures names={PRIVATE_REPORT_FIELDS} record={accounts} currency={currency} />
          {accounts.cost_coverage && (
            <Value title={t('mr.cost_coverage')} value={`${accounts.cost_coverage.known_lines} / ${accounts.cost_coverage.recorded_lines}`} />
          )}
          {accounts.return_cost_coverage && (
            <Value
              title={t('mr.return_cost_coverage')}
              value={`${accounts.return_cost_coverage.known_sequences} / ${accounts.return_cost_coverage.recorded_sequences}`}
            />
          )}
          <Card title={t('mr.revised')}>
            <Figures names={REVISED_REPORT_FIELDS} record={accounts.revised_estimate} currency={currency} />
          </Card>
        </Card>
      )}
      <Card title={t('mr.details')}>
        {details.map(({ id, name, names, goods_amount, recorded_at }) => (
          <Value
            key={id}
            userText
            title={names?.[language] ?? name ?? t('mg.record')}
            value={`${buyerAmount(goods_amount, currency, language)} · ${businessDate(recorded_at, language, scope.reporting_timezone)}`}
          />
        ))}
        {!details.length && <Notice text={t('mr.empty')} />}
      </Card>
    </>
  );
}

const styles = StyleSheet.create({ bar: { height: 6, borderRadius: 3, marginVertical: 4, backgroundColor: colors.accent } });

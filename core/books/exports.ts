import type { CellValue } from 'hucre';
import { writeCsv } from 'hucre/csv';
import { writeXlsx } from 'hucre/xlsx';
import { textIn } from '../../src/base/texts';
import { report } from '../../src/catalogue/report';
import { shoppingUnit } from '../../src/catalogue/units';
import { type Figure, PLATFORM_REPORT_FIELDS, PRIVATE_REPORT_FIELDS, REVISED_REPORT_FIELDS } from '../../src/runtime/records/figures';
import { languageOf } from '../language';
import { ask } from '../operation';
import { Content, named, refuse } from '../router';
import { statementOf } from './report';

type Statement = ReturnType<typeof statementOf>;
type Row = readonly CellValue[];

/** A number that a spreadsheet can add up, as long as it holds all of its digits. */
const numberIn = (value: string | number | null): CellValue =>
  typeof value === 'string' && value.replace(/\D/g, '').length <= 15 ? Number(value) : value;

/** Moments as the clocks of a time zone show them, so that a spreadsheet can sort them. */
const clockIn = (timeZone: string) => {
  const clock = new Intl.DateTimeFormat('sv-SE', { timeZone, dateStyle: 'short', timeStyle: 'short' });
  return (moment: string) => clock.format(new Date(moment));
};

/** A statement as a table: what it covers, its figures, and the page of goods that was on screen. */
function tableOf({ scope, as_of, platform, private_accounting, details }: Statement, language: string): readonly Row[] {
  const say = (key: keyof typeof report) => textIn(report[key], language);
  const local = clockIn(scope.reporting_timezone);
  const figures = (names: readonly Figure[], values: Readonly<Partial<Record<Figure, string | number | null>>>): readonly Row[] =>
    names.map(name => [say(`mr.${name}`), numberIn(values[name] ?? null)]);
  return [
    [say('mr.period_start'), local(scope.period_start)],
    [say('mr.period_end'), local(scope.period_end)],
    [say('mr.reporting_timezone'), scope.reporting_timezone],
    [say('mr.currency_code'), scope.currency_code],
    ['ZUNA', local(as_of)],
    [],
    ...figures(PLATFORM_REPORT_FIELDS, platform),
    ...platform.units.map(({ quantity, unit }) => [say('mr.units'), numberIn(quantity), shoppingUnit(unit, language)]),
    [],
    [say('mr.daily')],
    ...platform.daily.map(({ date, goods_amount }) => [date, numberIn(goods_amount)]),
    [],
    [say('mr.statement')],
    ...figures(PRIVATE_REPORT_FIELDS, private_accounting),
    [],
    [say('mr.revised')],
    ...figures(REVISED_REPORT_FIELDS, private_accounting.revised_estimate),
    [],
    [say('mr.details')],
    ...details.map(({ name, names, goods_amount, recorded_at }) => [names?.[language] ?? name, numberIn(goods_amount), local(recorded_at)]),
  ];
}

const bytes = (text: string) => new TextEncoder().encode(text);

const formats: Readonly<Record<string, (rows: readonly Row[]) => Promise<Content>>> = {
  // A name that begins like a formula stays a name.
  CSV: async rows => new Content('text/csv; charset=utf-8', bytes(writeCsv(rows.map(row => [...row]), { bom: true, escapeFormulae: true }))),
  XLSX: async rows => {
    const sheet = { name: 'ZUNA', columns: [{ width: 60 }, { width: 18 }, { width: 26 }], rows: rows.map(row => [...row]) };
    return new Content('application/vnd.openxmlformats-officedocument.spreadsheetml.sheet', await writeXlsx({ sheets: [sheet] }));
  },
};

export const exportRoutes = [
  ask('/businesses/{business}/management/reports/export', 'accounting_view', request => {
    const { format } = request.query;
    const write = named(formats, format) ?? refuse(422, 'export_format_unknown');
    return write(tableOf(statementOf(request), languageOf(request)));
  }),
];

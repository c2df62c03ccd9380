import { useEffect, useRef } from 'react';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { type JsonObject, parseObject } from '../../base/json';
import { deviceTimeZone } from '../../platform/clock';
import type { ReportFormat } from '../../runtime/reportFiles';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { isComplete, sent, type Typed } from '../../ui/business/form';
import { FormFields } from '../../ui/business/FormFields';
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessEmptyState } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwner } from '../../ui/hooks/useOwner';
import { useIsPlain } from '../../ui/look/useLook';
import { BusinessAdvanced, BusinessFrame, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { useCommand } from '../../ui/page/useCommand';
import { useCursorPages } from '../../ui/page/usePages';
import type { Work } from '../../ui/page/Workplace';
import { accessLost } from '../../ui/words/recovery';
import { periodText, PeriodStatement } from './PeriodStatement';
import { dayOf, managementReportMatches, type ReportField, reportFields } from './statement';
import { managementCurrencyLabel, managementText, type ManagementWord } from './texts';

/** The page's own names for itself, its button and its fields. The plain look has those of the accounts. */
const words: Readonly<Record<ReportField | 'title' | 'read', ManagementWord>> = {
  title: 'report',
  read: 'formReport',
  period_start: 'periodStart',
  period_end: 'periodEnd',
  reporting_timezone: 'timeZone',
  currency_code: 'reportCurrency',
};
const names = Object.keys(reportFields) as ReportField[];

type Props = { work: Work; /** The one in which the business keeps its books. */ currency: string; summary: string; back: () => void };

/** What a period has brought: read, looked at and handed to a spreadsheet. */
export function Report({ work, currency, summary, back }: Props) {
  const { reports } = useOwner();
  const { t, language, business, pointId } = work;
  const scope = identity(work.key, pointId, 'report');
  const command = useCommand(scope, work);
  const [changes, change] = useKeyed<Typed>(scope, {});
  const typed = { ...dayOf(work.now()), reporting_timezone: deviceTimeZone(), currency_code: currency, ...changes };
  const [asked, ask] = useKeyed<JsonObject | undefined>(scope, undefined);

  /** Whoever may no longer see a report keeps none on the device. */
  const forget = (reason: unknown): never => {
    if (accessLost(reason)) void reports.purge();
    throw reason;
  };
  // A further page is about the same moment as the first: its mark says which.
  const pages = useCursorPages(identity(scope, asked), work, asked && (async (api, { after }) => {
    const body = { ...asked, ...parseObject(String(after ?? '{}')) } as JsonObject;
    const statement = await api.managementReport(business, body).catch(forget);
    ensure(managementReportMatches(statement, business, body), 'TOLVAR_CURRENT_BINDING_REQUIRED');
    const { as_of, inventory_version, next_after } = statement;
    const mark = next_after && JSON.stringify({ as_of, inventory_version, after: next_after });
    return { statement, sent: { ...body, as_of, inventory_version }, items: statement.details, next_after: mark };
  }));
  const { answer } = pages;

  const shown = useRef(false);
  useEffect(() => {
    shown.current = true;
    return () => void (shown.current = false);
  }, []);
  const save = (format: ReportFormat) =>
    void (
      answer &&
      command.run(async api => {
        const file = await api.managementReportExport(business, answer.sent, format, language).catch((reason: unknown) => {
          if (accessLost(reason)) ask(undefined);
          return forget(reason);
        });
        await reports.handOver(file, format, () => shown.current);
      })
    );
  const isOld = answer !== undefined && pages.failure !== undefined;
  const period = answer && periodText(answer.statement, language);
  const disabled = command.busy || isOld || pages.turning;
  const say = (key: ManagementWord) => managementText(language, key);
  const isPlain = useIsPlain();
  const called = (word: keyof typeof words) => (isPlain ? t(`mr.${word}`) : say(words[word]));

  return (
    <BusinessFrame {...work.frame(command, pages)} title={called('title')} summary={summary} pageKey={identity(scope, asked)} back={back}>
      <BusinessAdvanced>
        <BusinessDetails title={t('mr.title')} identity={scope}>
          <Notice text={t('mr.boundary')} />
          {!isPlain && <Notice text={`${t('mr.period_start')} · ${t('mr.period_end')}`} />}
        </BusinessDetails>
      </BusinessAdvanced>
      <BusinessDetails title={say('periodReport')} summary={period} identity={identity(scope, asked)} defaultExpanded={!answer}>
        <FormFields
          form={reportFields}
          names={names}
          typed={typed}
          say={name => called(name as ReportField)}
          look={name =>
            name === 'currency_code'
              ? { placeholder: t('mr.currency_code'), displayValue: managementCurrencyLabel(typed['currency_code'] ?? '', language) }
              : { placeholder: say(name === 'reporting_timezone' ? 'chooseZone' : 'chooseDate') }
          }
          onChange={(name, text) => {
            change({ ...changes, [name]: text });
            ask(undefined);
          }}
        />
      </BusinessDetails>
      {!answer && (
        <BusinessPrimaryAction intent={identity(typed)}>
          <Button
            title={called('read')}
            disabled={command.busy || !isComplete(reportFields, names, typed)}
            onPress={() => {
              ask({ ...sent(reportFields, names, typed), trading_point_id: pointId ?? null });
              // After a refusal, the same may be asked again.
              pages.reload();
            }}
          />
        </BusinessPrimaryAction>
      )}
      {isOld && <Notice text={t('mr.stale')} />}
      {!answer && !pages.loading && !isPlain && <BusinessEmptyState icon="file-text" title={say('notReady')} detail={say('reportHint')} />}
      {answer && (
        <>
          <PeriodStatement statement={answer.statement} />
          <PageTurner page={pages} disabled={disabled} />
          <Notice text={t('mr.exportBoundary')} />
          {(['CSV', 'XLSX'] as const).map(format => (
            <Button key={format} secondary title={t(`mr.export${format}`)} disabled={disabled} onPress={() => save(format)} />
          ))}
        </>
      )}
    </BusinessFrame>
  );
}

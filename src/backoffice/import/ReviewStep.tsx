import type { ReactNode } from 'react';
import { identity } from '../../base/ids';
import type { ImportJobRow } from '../../runtime/records/imports';
import { PageTurner } from '../../ui/business/PageTurner';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Value } from '../../ui/controls/Value';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { useLanguage } from '../../ui/words/language';
import { ReviewTable } from './ReviewTable';
import { importText } from './texts';
import type { Review } from './useReview';

type Props = {
  review: Review;
  /** A write runs, or is still open. */
  disabled: boolean;
  /** Goes on to what the rows have become. */
  onProducts: () => void;
  /** Shows each row whole, in place of a table from which one opens. */
  show: ((row: ImportJobRow) => ReactNode) | undefined;
};

/** A page of the rows, what has been decided on it, and how far the whole file is. */
export function ReviewStep({ review, disabled, onProducts, show }: Props) {
  const { t, language } = useLanguage();
  const { pages, isOver } = review;
  const { answer: job, value: rows = [] } = pages;
  if (!job) return null;
  const decided = rows.filter(({ state }) => state === 'DECIDED');
  return (
    <>
      <BusinessAdvanced>
        <Value title={t('import.total')} value={job.total_rows} />
        {Object.entries(job.progress ?? {}).map(([state, count]) => (
          <Value key={state} title={t(`import.state.${state}`)} value={count} />
        ))}
      </BusinessAdvanced>
      {show ? (
        <Card title={t(`import.state.${job.state}`)}>{rows.map(show)}</Card>
      ) : (
        <ReviewTable rows={rows} last={review.last} disabled={disabled} onOpen={review.open} />
      )}
      <PageTurner page={pages} disabled={disabled} />
      <BusinessPrimaryAction intent={identity(job.current_revision, decided.map(({ id }) => id))}>
        {isOver ? (
          <Button title={importText(language, 'toProducts')} onPress={onProducts} />
        ) : (
          <Button title={t('import.commitPage')} disabled={disabled || !decided.length} onPress={() => review.commit(job, decided)} />
        )}
      </BusinessPrimaryAction>
      <BusinessAdvanced>
        <Button secondary title={t('import.cancel')} disabled={disabled || isOver} onPress={() => review.cancel(job)} />
      </BusinessAdvanced>
    </>
  );
}

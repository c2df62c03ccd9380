/*
 * Shows a page of imports in an expandable section and hands the pressed one to the caller through
 * onOpen. The rows and the page turner both work from `pages`, while `points` serves to put a name
 * to the trading_point_id of each job. Which job is marked depends on `open` alone, so a press
 * changes the mark once the caller passes another id.
 */
import { identity } from '../../base/ids';
import { label } from '../../runtime/answers';
import type { ListedImport } from '../../runtime/records/imports';
import type { TradingPoint } from '../../runtime/records';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { OptionRow, Options } from '../../ui/business/OptionRow';
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessForm } from '../../ui/business/presentation';
import { Notice } from '../../ui/controls/Notice';
import type { Pages } from '../../ui/page/usePages';
import { useLanguage } from '../../ui/words/language';

type Props = {
  pages: Pages<ListedImport>;
  points: readonly TradingPoint[];
  open: string | undefined;
  /** Nothing else is going on: they can be seen at once. */
  first: boolean;
  onOpen: (job: ListedImport) => void;
};

/** Imports that can be taken up again. */
export function JobList({ pages, points, open, first, onOpen }: Props) {
  const { t } = useLanguage();
  const nameOf = (id: string) => {
    const point = points.find(each => each.id === id);
    // A job whose point isn't in `points` still gets its row, under the general word for a point.
    return point ? label(point) : t('import.point');
  };
  // The notice needs a loaded page of length 0: while pages.value is undefined, neither it nor a
  // row appears.
  return (
    <BusinessDetails title={t('import.resume')} identity={identity('jobs', first)} defaultExpanded={first}>
      <BusinessForm title={t('import.resume')}>
        {pages.value?.length === 0 && <Notice text={t('tolvar.empty')} />}
        <Options title={t('import.resume')}>
          {pages.value?.map(job => (
            <OptionRow
              key={job.id}
              title={`${nameOf(job.trading_point_id)} · ${job.format} · ${job.total_rows}`}
              detail={t(`import.state.${job.state}`)}
              chosen={job.id === open}
              onPress={() => onOpen(job)}
            />
          ))}
        </Options>
        <PageTurner page={pages} />
      </BusinessForm>
    </BusinessDetails>
  );
}

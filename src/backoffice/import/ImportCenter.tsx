/*
 * Leads a price list from a file through its columns to a decision about each row, and lists
 * earlier imports to go on with. The step and the open import are kept here, the file and its
 * mapping in usePriceList, the rows and their drafts in useReview. One command serves both hooks
 * and the upload, so whatever is under way locks the steps. An upload ends in taken, which opens
 * the new import for review or, if there is none to show, starts again.
 */
import { identity } from '../../base/ids';
import { label } from '../../runtime/answers';
import { onNewestVersion } from '../../runtime/newestVersion';
import { ImportJob, type ImportJobRow, type ListedImport } from '../../runtime/records/imports';
import { as } from '../../base/schema';
import { BusinessProgress } from '../../ui/business/presentation';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { Notice } from '../../ui/controls/Notice';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useIsPlain } from '../../ui/look/useLook';
import { BusinessAdvanced, BusinessFrame } from '../../ui/page/BusinessFrame';
import type { ScreenProps } from '../../ui/page/place';
import { SyncNotice } from '../../ui/page/SyncNotice';
import { useCommand, useRecorded } from '../../ui/page/useCommand';
import { useCursorPages } from '../../ui/page/usePages';
import { useWorkplace } from '../../ui/page/Workplace';
import { WorkplaceChoice } from '../../ui/page/WorkplaceChoice';
import { zunaBusinessMessage } from '../../ui/words/businessMessage';
import { useCategories } from './catalogue';
import { ColumnsStep } from './ColumnsStep';
import { FileStep } from './FileStep';
import { ImportRow, rowTitle } from './ImportRow';
import { JobList } from './JobList';
import { ReviewStep } from './ReviewStep';
import { usePriceList } from './usePriceList';
import { useReview } from './useReview';

/**
 * The order counts: the progress bar takes its position from the index, so 'columns' is 1. Step is
 * derived from this list, and titles needs an entry for each name in it.
 */
const steps = ['file', 'columns', 'review'] as const;
type Step = (typeof steps)[number];
const titles = { file: 'importTitle', columns: 'importColumns', review: 'importRows' } as const;

/**
 * Just what opening needs, so that an entry of the list and the answer to an upload both fit.
 */
type OpenJob = Pick<ListedImport, 'id' | 'trading_point_id'>;

/** Turns a price list into goods on sale: a file, its columns, and then a decision about each row. */
export function ImportCenter({ back, open }: ScreenProps) {
  const work = useWorkplace();
  const { key, t, language, business, context, points, can } = work;
  const command = useCommand(key, work, work.refresh);
  // Falsy as well while the context is still being read. The jobs aren't read and no step is shown
  // then, but the permission error waits until there is a context to judge by.
  const allowed = context && can('imports_manage');

  const [step, go] = useKeyed<Step>(key, 'file');
  // In the plain look all steps and rows stand on the page at once. The file is chosen beside its columns.
  const isPlain = useIsPlain();
  // In the plain look the step hides nothing: columns and review are both shown, and the file step
  // never is.
  const shows = (each: Step) => (isPlain ? each !== 'file' : each === step);
  const [job, setJob] = useKeyed<OpenJob | undefined>(key, undefined);
  // An import belongs to its point. Whoever looks at it goes on working at their own.
  const own = work.point ?? points.value?.[0];
  // In the review of an import at Stall, somebody working at Front gets Stall here; in the other
  // steps they get Front. If the import's point isn't among the points read, their own stands in.
  const point = (step === 'review' && points.value?.find(({ id }) => id === job?.trading_point_id)) || own;
  // Keyed by their own point and not by the one on show, so looking at another point's import
  // doesn't change the key of the file in hand.
  const list = usePriceList(work, key, identity(key, own?.id), command);
  const jobs = useCursorPages(key, work, allowed && ((api, page) => api.importJobs(business, page)), { limit: 30 });
  const review = useReview(work, command, job);
  // Not needed while a file is being chosen, so no point is passed then.
  const categories = useCategories(work, shows('file') ? undefined : point);
  const { row } = review;
  // Locks the file and columns steps. The review needs the stricter lock below.
  const still = command.busy || command.pending;
  // With each decision the import goes on: the next one waits until that is read.
  const waiting = still || command.outdates(review.pages);

  const openJob = (next: OpenJob) => {
    setJob(next);
    go('review');
  };
  // Goes back one level at a time, innermost first: an open row closes, then the plain look or the
  // file step leaves the screen. From the review the way leads to the columns if a file is still
  // held, and otherwise to the file step, since there would be nothing to map.
  const leave = () => {
    if (row) review.close();
    else if (isPlain || step === 'file') back();
    else go(step === 'review' && list.list ? 'columns' : 'file');
  };
  const picked = () => go('columns');
  // Used when another point is chosen and when an upload gives nothing to open. File and import go
  // together, so that neither is carried over.
  const restart = () => {
    list.drop();
    setJob(undefined);
    go('file');
  };
  /** The file has become an import. One that can't be shown yet stands in the list. */
  const taken = (next?: OpenJob) => {
    list.end();
    if (next) openJob(next);
    else restart();
  };
  // The point is chosen before the products open, so they open where these goods were brought in.
  // In the review that is the import's point, which may differ from where somebody worked until
  // now.
  const toProducts = () => {
    points.choose(point);
    open({ name: 'products' });
  };
  const upload = () => {
    const { file } = list.list ?? {};
    // Does nothing unless file, point and context are all there. The options are built inside the
    // callback, from the version handed to it, so a call with a newer version doesn't carry the
    // old one from the context.
    if (file && point && context)
      void command.run(api => onNewestVersion(api, context, version => api.importFile(business, list.optionsFor(point.id, version), file)), taken);
  };
  // Draws the single open row, and in the plain look each row of the review. review.at binds the
  // review to the row, so each one gets its own draft.
  const show = (each: ImportJobRow) => (
    <ImportRow key={each.id} work={work} review={review.at(each)} row={each} categories={categories} disabled={waiting || review.isOver} />
  );
  // An upload may also be reported here as a recorded result, and then ends the same way as one
  // that answers directly. The path has to be equal in full, so a path that goes on after /imports
  // is passed over. The result goes through the ImportJob schema before its id is used.
  useRecorded((result, { path }) => void (path === `/businesses/${business}/imports` && taken(as(ImportJob, result))));

  // Spread into BusinessFrame ahead of error and title, so that those given there win.
  const frame = work.frame(command, jobs, review.pages);
  return (
    <BusinessFrame
      {...frame}
      error={context && !allowed ? 'BUSINESS_PERMISSION_DENIED' : frame.error}
      title={isPlain ? t('import.title') : zunaBusinessMessage(language, row ? 'importRow' : titles[step])}
      summary={row ? rowTitle(row, t) : (point && label(point)) || context?.name}
      pageKey={identity(key, step, row?.id)}
      back={leave}
    >
      <SyncNotice state={work.sync} />
      {!row && (
        <>
          <BusinessProgress labels={steps.map(each => zunaBusinessMessage(language, each))} selected={steps.indexOf(step)} />
          <BusinessAdvanced>
            <BusinessDetails title={t('import.file')} identity={key}>
              <Notice text={t('import.boundary')} />
            </BusinessDetails>
            <WorkplaceChoice work={work} point={point} pointTitle={t('import.point')} disabled={still} onChoose={restart} />
          </BusinessAdvanced>
        </>
      )}
      {allowed && !row && (
        <>
          {shows('file') && <FileStep work={work} point={point} form={list} disabled={still} onPoint={restart} onPicked={picked} />}
          {shows('columns') && point && (
            <ColumnsStep work={work} point={point} form={list} categories={categories} disabled={still} onPicked={picked} onUpload={upload} />
          )}
          {shows('review') && <ReviewStep review={review} disabled={waiting} onProducts={toProducts} show={isPlain ? show : undefined} />}
          <BusinessAdvanced>
            <JobList pages={jobs} points={points.value ?? []} open={job?.id} first={step === 'file'} onOpen={openJob} />
          </BusinessAdvanced>
        </>
      )}
      {allowed && row && show(row)}
    </BusinessFrame>
  );
}

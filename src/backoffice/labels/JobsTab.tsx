/*
 * Lists the label jobs of the loaded page, narrowed by a filter, and shows the opened job below
 * them. The list and the opened job arrive separately: pressing a row only reports its id through
 * `onOpen`, and the owner hands back the matching `open` and `job`. The filter is the one thing
 * kept here. The plain look leaves out the filter pills and the row that leads back to the labels.
 */
import { StyleSheet } from 'react-native';
import { deviceTimeZone } from '../../platform/clock';
import type { ListedLabelJob } from '../../runtime/records/labels';
import { PillTabs } from '../../ui/business/buttons';
import { OptionRow, Options } from '../../ui/business/OptionRow';
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessEmptyState } from '../../ui/business/presentation';
import { Card } from '../../ui/controls/Card';
import { ListRow } from '../../ui/controls/ListRow';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { b } from '../../ui/look/business';
import { useIsPlain } from '../../ui/look/useLook';
import { BusinessAdvanced } from '../../ui/page/BusinessFrame';
import type { Pages } from '../../ui/page/usePages';
import { Appearing } from '../../ui/page/Viewport';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { zunaBusinessMessage } from '../../ui/words/businessMessage';
import { businessDate } from '../../ui/words/dates';
import { useLanguage } from '../../ui/words/language';
import { JobCard } from './JobCard';
import { labelPresentationText } from './texts';
import type { PrintJob } from './usePrintJob';

/**
 * Taken from the record, so a filter that names a state the record does not know fails to compile.
 */
type State = ListedLabelJob['state'];

/** What the jobs can be narrowed to: to which states, where not all. */
const filters: Readonly<Record<'all' | 'active' | 'ready', readonly State[] | undefined>> = {
  all: undefined,
  active: ['PREPARED', 'RENDERING', 'PAUSED'],
  ready: ['READY'],
};
type JobFilter = keyof typeof filters;
/**
 * Object.keys is typed as plain strings, hence the cast. The keys come in the order they are
 * written above, which is also the order of the pills.
 */
const filterNames = Object.keys(filters) as readonly JobFilter[];

/** Leads back to where labels are chosen. */
function ChooseLabelsRow({ onPress }: { onPress: () => void }) {
  const { language } = useLanguage();
  // `row` is declared at the end of the module. That works because it is read on rendering, when
  // the module has been evaluated.
  return <ListRow title={labelPresentationText(language, 'chooseLabels')} lead={<ZunaIcon name="tag" size={23} />} onPress={onPress} look={row} />;
}

/**
 * `open` marks the chosen row, while `job` fills the card below. They should come from the same
 * id, or the mark and the card would disagree.
 */
type Props = {
  scope: string;
  pages: Pages<ListedLabelJob>;
  open: string | undefined;
  job: PrintJob;
  disabled: boolean;
  onOpen: (id: string) => void;
  onLabels: () => void;
  onReprint: (mode: 'SNAPSHOT' | 'CURRENT') => void;
};

/** What was prepared for printing, and the job that is being looked at. */
export function JobsTab({ scope, pages, open, job, disabled, onOpen, onLabels, onReprint }: Props) {
  const { t, language } = useLanguage();
  // Held under the scope, like the lists of the owner, so a filter belongs to one workplace.
  const [filter, choose] = useKeyed<JobFilter>(scope, 'all');
  const isPlain = useIsPlain();
  // Until a page has been loaded there is no value, and the tab treats that as an empty list.
  const { value = [] } = pages;
  // The filter `all` has no list, so the optional call gives undefined and `?? true` keeps the
  // row. With `ready`, a PAUSED job gives false, which `??` leaves alone, and the row is dropped.
  // Only the loaded page is narrowed: of 30 jobs with 2 READY ones, 2 are shown, and the page
  // turner still moves through unfiltered pages.
  const shown = value.filter(({ state }) => filters[filter]?.includes(state) ?? true);
  // The empty state goes by what is shown, but `active` goes by what was loaded, so a filter
  // without matches does not count as having no jobs. The card is keyed by the id of its job and
  // therefore mounts afresh when another one is opened.
  return (
    <>
      {!isPlain && (
        <PillTabs tabs={filterNames.map(name => [name, labelPresentationText(language, name)])} selected={filter} onSelect={choose} />
      )}
      {!shown.length && (
        <BusinessEmptyState
          icon="history"
          title={zunaBusinessMessage(language, 'jobsTitle')}
          detail={zunaBusinessMessage(language, 'jobsHelp')}
        />
      )}
      <BusinessAdvanced active={!value.length}>
        <Card title={t('labels.history')}>
          <Options title={t('labels.history')}>
            {shown.map(({ id, state, plan, created_at }) => (
              <OptionRow
                key={id}
                title={`${t(`labels.state.${state}`)} · ${plan.labels}`}
                detail={businessDate(created_at, language, deviceTimeZone())}
                chosen={id === open}
                onPress={() => onOpen(id)}
              />
            ))}
          </Options>
          <PageTurner page={pages} disabled={disabled} />
        </Card>
      </BusinessAdvanced>
      {!isPlain && <ChooseLabelsRow onPress={onLabels} />}
      {job.job && (
        <Appearing key={job.job.id}>
          <JobCard job={job} disabled={disabled} onReprint={onReprint} />
        </Appearing>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 80, gap: 14 },
});
/**
 * The look handed to ListRow: the frame is from here, the texts are from the shared business
 * styles.
 */
const row = { row: styles.row, title: b.strong, detail: b.label };

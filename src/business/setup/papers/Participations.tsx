/*
 * Shows where a point trades in its market, and lets its seller propose a place and a period. The
 * kind built here tells usePapers how to list, read and prefill such papers; the component then
 * draws either the list or the one paper that is open. Input is collected in the shared draft,
 * saved as a whole, and submitted in a separate step. The time zone comes from the market, and
 * until it is known no proposal can be started or saved.
 */
import { identity } from '../../../base/ids';
import { isPlain, rows } from '../../../runtime/answers';
import { MarketParticipation } from '../../../runtime/records/setup';
import { subjectPoint } from '../../../runtime/rights';
import { type Form, isComplete } from '../../../ui/business/form';
import { ChoiceField, FormFields } from '../../../ui/business/FormFields';
import { Blockers } from '../../../ui/controls/Blockers';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import type { TabProps } from '../../desk/index';
import { RecordChoice } from '../../../ui/page/RecordChoice';
import { useCursorPages } from '../../../ui/page/usePages';
import { useRead } from '../../../ui/page/useRead';
import type { TextKey } from '../../../ui/words/language';
import { isBackwards } from '../period';
import { setupText } from '../texts';
import { PaperList, PaperPage } from './Papers';
import { statementIn, statementOf } from './statement';
import { useBoundary } from './useBoundary';
import { type Kind, type Papers, usePapers } from './usePapers';

/**
 * Both instants name the entry that holds their time zone, which is why the typed values below
 * carry a zone that is no field of its own.
 */
const fields = {
  from: { input: 'instant', needed: true, zone: 'zone' },
  until: { input: 'instant', needed: true, zone: 'zone' },
  statement: { input: 'lines' },
} satisfies Form;
type Name = keyof typeof fields;
/**
 * This one list serves the form, its titles and the check for completeness, so a new field is
 * covered by all three.
 */
const names = Object.keys(fields) as Name[];
const titles = { from: 'tolvar.location.from', until: 'tolvar.location.until', statement: 'tolvar.place.statement' } as const;

/**
 * The keys are both the options on the form and the values that are sent.
 */
const placements = { FIXED: 'tolvar.location.fixed', MOVABLE: 'tolvar.location.movable' } as const;
type Placement = keyof typeof placements;

type Values = Readonly<Record<Name | 'placement' | 'place', string>>;

/**
 * Built anew for each subject, because both the filter of the list and the place of a new paper
 * depend on it.
 */
const kind = (subject: string): Kind<MarketParticipation, Values> => ({
  name: 'location',
  record: MarketParticipation,
  list: async (api, business, page) => {
    const found = await api.marketParticipations(business, page);
    const items = rows(found).filter(each => each.commercial_subject_point_id === subject);
    // A plain answer becomes just the filtered rows. Any other keeps its remaining fields, such as
    // those for the next page, and only its items are replaced: three items, one of them about
    // another point, become two. A page can therefore come out empty although more follow.
    return isPlain(found) ? items : { ...found, items };
  },
  one: (api, business, id) => api.marketParticipation(business, id),
  history: (api, business, id, page) => api.marketPlacementHistory(business, id, page),
  // A new paper starts as fixed, at the point itself, with both dates blank.
  valuesOf: paper => ({
    placement: paper?.placement_kind ?? 'FIXED',
    place: paper?.data?.point_id ?? subject,
    from: paper?.data?.valid_from ?? '',
    until: paper?.data?.valid_until ?? '',
    statement: statementIn(paper?.data?.evidence),
  }),
});

/** Where in its market a point trades now, and until when: proposed by its seller, published by the market's office. */
export function Participations({ desk }: TabProps) {
  const { work, point } = desk;
  const { t, language, business } = work;
  const subject = point ? subjectPoint(point) : '';
  const key = identity(work.key, subject);
  const papers = usePapers(desk, kind(subject), { key, query: { commercial_subject_point_id: subject }, single: true });
  const market = useRead(identity(key, point?.market_id), work, point && (api => api.market(point.market_id)));
  const { id, paper, draft, write } = papers;
  const location = useBoundary(paper?.current_location, papers.reload);

  // This is empty both while the market is being read and when it names no zone. The notice below
  // also asks for the market's value, so it does not complain before the read is done.
  const zone = market.value?.venue_facts?.operating_timezone ?? '';
  const say = (state: string | null | undefined) => t(`tolvar.location.state.${state}` as TextKey);
  const noZone = market.value && !zone && <Notice tone="problem" text={t('tolvar.location.timezoneMissing')} />;
  // Without an open paper there is only the list. A new one also waits until the list has been
  // read, so that a paper that exists already can be seen first.
  if (!id)
    return (
      <PaperList
        desk={desk}
        papers={papers}
        help={t('tolvar.location.boundary')}
        create={t('tolvar.location.new')}
        canCreate={zone !== '' && papers.list.value !== undefined}
        show={({ state }) => ({ title: say(state) })}
      >
        {noZone}
      </PaperList>
    );

  // The revision comes from the draft and not from the paper as last read, so a save states which
  // revision the person was editing.
  const { revision: expected_revision, placement, place, from, until, statement } = draft.values;
  const typed = { from, until, statement, zone };
  // Two points are sent: the subject, for which the proposal is made, and the place where it is to
  // trade. They are the same until another place is chosen for a movable one; changing the kind of
  // placement sets the place back to the subject.
  const body = {
    expected_revision,
    market_id: point?.market_id ?? null,
    commercial_subject_point_id: subject,
    placement_kind: placement,
    point_id: place,
    valid_from: from,
    valid_until: until,
    operating_timezone: zone,
    evidence: statementOf(statement),
    reason: 'OWNER_CURRENT_MARKET_PLACE_PROPOSAL',
  };
  // Only a revision and a reason are sent, so what gets submitted is what was saved. PaperPage
  // fits this: it offers saving instead as long as the draft has edits.
  const submission = { expected_revision, reason: 'OWNER_MARKET_LOCATION_SUBMISSION' };
  return (
    <PaperPage
      desk={desk}
      papers={papers}
      say={say}
      titles={Object.fromEntries(names.map(name => [name, t(titles[name])]))}
      save={
        paper?.state !== 'SUBMITTED' && {
          title: t('tolvar.place.save'),
          disabled: !zone || !isComplete(fields, names, typed) || isBackwards(from, until),
          // A new paper has no state and so can be saved as well; a submitted one can't. The
          // period must be complete and not run backwards.
          onPress: () => write((api, each) => api.saveMarketPlacement(business, each, body)),
        }
      }
      next={
        paper?.state === 'DRAFT' && {
          title: t('tolvar.place.submit'),
          onPress: () => write((api, each) => api.submitMarketPlacement(business, each, submission)),
        }
      }
      intro={
        <>
          {noZone}
          {location && (
            <>
              <Value userText title={t('tolvar.location.current')} value={location.point_label ?? t('tolvar.location.notPublished')} />
              <Value userText title={t('tolvar.location.status')} value={say(location.state)} />
              <Value date title={t('tolvar.location.until')} value={location.valid_until} timeZone={zone} />
              <Blockers values={location.blockers ?? []} t={t} />
            </>
          )}
        </>
      }
    >
      {!paper && (
        <ChoiceField
          title={t('tolvar.point')}
          options={Object.keys(placements)}
          value={placement}
          say={name => t(placements[name as Placement])}
          disabled={papers.disabled}
          onChange={name => draft.change({ placement: name, place: subject })}
        />
      )}
      {placement === 'MOVABLE' && <OwnPlaces desk={desk} papers={papers} />}
      <FormFields
        form={fields}
        names={names}
        typed={typed}
        say={name => t(titles[name as Name])}
        onChange={(name, text) => draft.change({ [name]: text })}
      />
      {isBackwards(from, until) && <Notice tone="problem" text={setupText(language, 'backwards')} />}
    </PaperPage>
  );
}

/** The places in the same market that a business may use. */
function OwnPlaces({ desk: { work, point }, papers }: TabProps & { papers: Papers<MarketParticipation, Values> }) {
  const { t, key, business } = work;
  const { draft, disabled } = papers;
  const market_id = point?.market_id;
  // The key holds the market, so the places of one market are not kept as those of another.
  const places = useCursorPages(identity(key, market_id), work, (api, page) => api.marketAssociatedPlaces(business, { ...page, market_id }));
  // Looked up among the loaded places only, so a saved place that is not among them shows no
  // choice, though the draft still holds it. Clearing the choice does nothing, since a proposal
  // needs a place.
  const chosen = places.value?.filter(({ id }) => id === draft.values.place) ?? [];
  return (
    <RecordChoice
      title={t('tolvar.location.choose')}
      pages={{ ...places, chosen, choose: row => row && draft.change({ place: row.id }) }}
      show={({ label, location_description }) => ({ title: label, detail: location_description || t('tolvar.place.unknownLocation') })}
      disabled={disabled}
    />
  );
}

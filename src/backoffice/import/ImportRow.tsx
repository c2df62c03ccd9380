/*
 * Shows one row of an import with its problems, lets it be corrected, and offers to create, update
 * or skip it. The row brings a proposal, and what somebody enters is laid over it as edits in the
 * draft of the review. Inputs go through change and buttons through review.decide, so apart from
 * whether the fields are open nothing is kept here. A finished row shows its details and state,
 * without inputs or decisions.
 */
import { identity } from '../../base/ids';
import type { ImportColumn, ImportJobRow, ImportRowDecision } from '../../runtime/records/imports';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { FormFields } from '../../ui/business/FormFields';
import { BusinessForm } from '../../ui/business/presentation';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Toggle } from '../../ui/controls/Toggle';
import { Value } from '../../ui/controls/Value';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useIsPlain } from '../../ui/look/useLook';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { RecordChoice } from '../../ui/page/RecordChoice';
import { Overtaken } from '../../ui/page/unsaved';
import type { Pages } from '../../ui/page/usePages';
import { Appearing } from '../../ui/page/Viewport';
import type { Work } from '../../ui/page/Workplace';
import { type Translate, useLanguage } from '../../ui/words/language';
import { type Match, matchOption } from './catalogue';
import { columnForm, columnsWith } from './columns';
import { Destination } from './Destination';
import { columnsOf, inWords, isFinished, lacksPlace, proposalOf } from './rowDraft';
import { importText } from './texts';
import type { RowReview } from './useReview';

type Props = {
  work: Work;
  review: RowReview;
  /**
   * The row as it was read. Corrections aren't written into it; they stay in the review's draft
   * until a decision.
   */
  row: ImportJobRow;
  /** What goods can be sold as that the catalogue doesn't know by their names. */
  categories: Pages<Match>;
  disabled: boolean;
};

/**
 * Worked out once when the module loads, without asking for permissions, so it is the same list
 * for each row.
 */
const details = columnsWith(({ detail }) => detail);

/** Which row it is, and how far it has come. */
export const rowTitle = (row: ImportJobRow, t: Translate): string =>
  [row.row_number, proposalOf(row)['name'] || t('import.row'), t(`import.state.${row.state}`)].join(' · ');

/** A column, or a word that can be chosen in it. */
const say = (t: Translate) => (name: string) =>
  t(Object.hasOwn(columnForm, name) ? `import.column.${name as ImportColumn}` : `tolvar.state.${name as 'AVAILABLE'}`);

/** One row: what is wrong with it, what it is to say, and what becomes of it. */
export function ImportRow({ work, review, row, categories, disabled }: Props) {
  const { t, language } = useLanguage();
  const proposal = proposalOf(row);
  // A row may have no data; both are undefined then, and the spread below falls back to an empty
  // list.
  const { errors, error } = row.data ?? {};
  const { draft, change } = review;
  // Where all rows stand on the page, each is corrected after a press.
  const isPlain = useIsPlain();
  // Open from the start unless the look is plain. It governs the first and the other columns; the
  // fields of a count are shown without it.
  const [corrects, correct] = useKeyed(row.id, !isPlain);
  const { edits, opening, duplicate, reason, place } = draft;
  // Without this permission neither the count can be confirmed nor a place chosen, though the rest
  // of the row can still be decided on.
  const mayCount = work.can('inventory_receive');
  // Adds to the earlier edits, because change is given the whole set. After a price of 4.10,
  // typing a unit passes on both; handing over just the unit would lose the price.
  const edit = (typed: typeof edits) => change({ edits: { ...edits, ...typed } });

  // Edits win over the proposal: with a proposed price of 3.90 and an edit of 4.10, the price is
  // 4.10, and untouched columns keep what was proposed. A field that was emptied counts as an edit
  // too, so the old value doesn't come back.
  const facts = { ...proposal, ...edits };
  const typed = inWords(facts, language);
  // Made from the proposal alone, so the details go on showing what was proposed beside what has
  // been typed since.
  const proposed = inWords(proposal, language);
  // Draws any group of columns over the same values, so the first, counted and other fields all
  // write to the same edits, each under its column's name.
  const fields = (columns: readonly ImportColumn[]) => (
    <FormFields
      form={columnForm}
      names={columns}
      typed={typed}
      onChange={(column, text) => edit({ [column]: text })}
      say={say(t)}
      disabled={disabled}
    />
  );
  // The draft and the permissions take part in the split, so a field can move or appear while
  // somebody works on the row.
  const { first, counted, others } = columnsOf(row, draft, work.can);

  // Both parts have to agree: the same category with another template isn't the chosen one. It
  // compares with the facts and not the proposal, so a new choice is marked at once.
  const isChosen = ({ facts: { category_id, template_key } }: Match) =>
    category_id === facts.category_id && template_key === facts.template_key;
  // Letting go of a choice arrives as undefined and is ignored, so a category can be replaced here
  // but not removed.
  const sellAs = (match?: Match) => {
    if (!match) return;
    const { category_id, template_key } = match.facts;
    // The three go in one call on purpose. Each call to edit starts from the edits of this render,
    // so a second call right after the first would leave out what the first had added. The unit
    // comes along with the match and replaces one typed before.
    edit({ category_id, template_key, unit: match.unit });
  };

  // A row can be skipped without a place, since nothing is put anywhere. While lacksPlace holds
  // for the draft, CREATE and UPDATE are disabled and SKIP still works; the disabled passed in
  // stops all three.
  const decide = (decision: ImportRowDecision['decision']) => (
    <Button
      key={decision}
      title={t(`import.decision.${decision}`)}
      secondary={decision === 'SKIP'}
      disabled={disabled || (decision !== 'SKIP' && lacksPlace(draft))}
      onPress={() => review.decide(decision)}
    />
  );
  return (
    <BusinessForm title={rowTitle(row, t)}>
      <BusinessAdvanced>
        <BusinessDetails title={t('import.row')} identity={row.id}>
          {details.map(column =>
            proposed[column] ? <Value key={column} userText title={t(`import.column.${column}`)} value={proposed[column]} /> : null,
          )}
        </BusinessDetails>
      </BusinessAdvanced>
      {row.state === 'DECIDED' && (
        <Appearing key={row.current_revision}>
          <Notice tone="success" text={t('import.state.DECIDED')} />
        </Appearing>
      )}
      <Blockers tone="problem" t={t} values={[...(errors ?? []), error]} />
      {!isFinished(row) && (
        <>
          <Overtaken
            draft={review.standing}
            disabled={disabled}
            titles={Object.fromEntries(Object.keys(review.standing.values).map(column => [column, say(t)(column)]))}
          />
          {isPlain && <Button secondary title={t('import.correct')} disabled={disabled} onPress={() => correct(!corrects)} />}
          {corrects && fields(first)}
          {/* What is on sale already is mostly brought in for its new price. */}
          <BusinessAdvanced active={!proposal.offer_id}>{decide('UPDATE')}</BusinessAdvanced>
          {!proposal.product_id && (
            <RecordChoice
              title={importText(language, 'category')}
              pages={{ ...categories, chosen: categories.value?.filter(isChosen) ?? [], choose: sellAs }}
              show={match => matchOption(match, language)}
              disabled={disabled}
            />
          )}
          <BusinessAdvanced>
            <BusinessDetails title={t('import.optionalColumns')} identity={row.id}>
              {corrects && fields(others)}
            </BusinessDetails>
          </BusinessAdvanced>
          {'quantity' in proposal && (
            <>
              <Toggle
                title={t('import.confirmOpening')}
                value={opening}
                disabled={disabled || !mayCount}
                onChange={next => change({ opening: next })}
              />
              {fields(counted)}
              {opening && (
                <Button secondary title={importText(language, 'countedNow')} disabled={disabled} onPress={() => edit({ source_as_of: work.now() })} />
              )}
              <Field title={t('import.placementReview')} value={reason} onChange={text => change({ reason: text })} />
              <Destination
                work={work}
                place={place}
                optional={!opening}
                disabled={disabled || !mayCount}
                onChoose={next => change({ place: next })}
              />
            </>
          )}
          <Toggle
            title={t('import.confirmDuplicate')}
            value={duplicate}
            disabled={disabled}
            onChange={next => change({ duplicate: next })}
          />
          <BusinessPrimaryAction intent={identity(row.id, row.current_revision, draft)}>{decide('CREATE')}</BusinessPrimaryAction>
          <BusinessAdvanced>{decide('SKIP')}</BusinessAdvanced>
        </>
      )}
    </BusinessForm>
  );
}

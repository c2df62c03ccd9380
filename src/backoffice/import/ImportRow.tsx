import { identity } from '../../base/ids';
import { type ImportColumn, importDecisions, type ImportJobRow } from '../../runtime/records/imports';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { BusinessForm } from '../../ui/business/presentation';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { Toggle } from '../../ui/controls/Toggle';
import { Value } from '../../ui/controls/Value';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import type { Work } from '../../ui/page/Workplace';
import { type Translate, useLanguage } from '../../ui/words/language';
import { shoppingUnit } from '../../ui/words/units';
import { columnsWith, correctedColumns } from './columns';
import { Destination } from './Destination';
import { isFinished, lacksPlace, proposalOf } from './rowDraft';
import type { Review } from './useReview';

type Props = { work: Work; review: Review; row: ImportJobRow; disabled: boolean };

const details = columnsWith(({ detail }) => detail);
const otherColumns = (can: Work['can']) => columnsWith(({ chosen }) => !chosen, can).filter(column => !correctedColumns.includes(column));

/** Which row it is, and how far it has come. */
export const rowTitle = (row: ImportJobRow, t: Translate): string =>
  [row.row_number, proposalOf(row)['name'] || t('import.row'), t(`import.state.${row.state}`)].join(' · ');

/** One row: what is wrong with it, what it is to say, and what becomes of it. */
export function ImportRow({ work, review, row, disabled }: Props) {
  const { t, language } = useLanguage();
  const proposal = proposalOf(row);
  const { errors, error } = row.data ?? {};
  const { draft, change } = review;
  const { edits, opening, duplicate, reason, place } = draft;
  const mayCount = work.can('inventory_receive');

  const fields = (columns: readonly ImportColumn[]) =>
    columns.map(column => {
      const text = edits[column] ?? proposal[column] ?? '';
      return (
        <Field
          key={column}
          title={t(`import.column.${column}`)}
          value={text}
          displayValue={column === 'unit' && text ? shoppingUnit(text, language) : undefined}
          onChange={next => change({ edits: { ...edits, [column]: next } })}
        />
      );
    });
  const decide = (decision: (typeof importDecisions)[number]) => (
    <Button
      key={decision}
      title={t(`import.decision.${decision}`)}
      secondary={decision === 'SKIP'}
      disabled={disabled || (decision !== 'SKIP' && lacksPlace(draft))}
      onPress={() => review.decide(decision)}
    />
  );
  const [create, ...others] = importDecisions;
  return (
    <BusinessForm title={rowTitle(row, t)}>
      <BusinessAdvanced>
        <BusinessDetails title={t('import.row')} identity={row.id}>
          {details.map(column =>
            proposal[column] ? <Value key={column} userText title={t(`import.column.${column}`)} value={proposal[column]} /> : null,
          )}
        </BusinessDetails>
      </BusinessAdvanced>
      <Blockers t={t} values={[...(errors ?? []), error]} />
      {!isFinished(row) && (
        <>
          {fields(correctedColumns)}
          <BusinessAdvanced>
            <BusinessDetails title={t('import.optionalColumns')} identity={row.id}>
              {fields(otherColumns(work.can))}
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
              <Field title={t('import.placementReview')} value={reason} onChange={text => change({ reason: text })} />
              <Destination work={work} place={place} disabled={disabled || !mayCount} onChoose={next => change({ place: next })} />
            </>
          )}
          <Toggle
            title={t('import.confirmDuplicate')}
            value={duplicate}
            disabled={disabled}
            onChange={next => change({ duplicate: next })}
          />
          <BusinessPrimaryAction intent={identity(row.id, row.current_revision, draft)}>{decide(create)}</BusinessPrimaryAction>
          <BusinessAdvanced>{others.map(decide)}</BusinessAdvanced>
        </>
      )}
    </BusinessForm>
  );
}

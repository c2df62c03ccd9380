/*
 * Lets somebody say which heading in the file stands for which column, and what to assume for rows
 * that the catalogue doesn't recognise. What is typed or chosen lives in the form passed in, so it
 * outlasts this step; just the switch for optional columns is kept here. Matches offers categories
 * and products as two lists over the single form.match. Another file can be picked from here too,
 * and the last button hands over to onUpload once the form has a list.
 */
import type { TradingPoint } from '../../runtime/records';
import type { Query } from '../../runtime/runtime';
import { BusinessForm } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Toggle } from '../../ui/controls/Toggle';
import { Value } from '../../ui/controls/Value';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useIsPlain } from '../../ui/look/useLook';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { RecordChoice } from '../../ui/page/RecordChoice';
import type { Pages } from '../../ui/page/usePages';
import type { Work } from '../../ui/page/Workplace';
import { useLanguage } from '../../ui/words/language';
import { businessLayoutText } from '../../ui/words/layoutText';
import { type Match, matchOption, useProducts } from './catalogue';
import { columnsWith, usualColumns } from './columns';
import { FileFormat } from './FileStep';
import { importText } from './texts';
import type { PriceListForm } from './usePriceList';

/**
 * The categories come from the caller, which gives the same pages to the rows under review, while
 * the products are read in Matches itself.
 */
type MatchProps = { work: Work; point: TradingPoint; form: PriceListForm; categories: Pages<Match>; disabled: boolean };

/** What rows are taken for that the catalogue doesn't know by their names. */
function Matches({ work, point, form, categories, disabled }: MatchProps) {
  const { t, language } = useLanguage();
  // Read for the point at hand. Both lists write to form.matchWith, and each shows form.match just
  // if it is of its own kind: with a match of kind 'product', the category list gets an empty
  // chosen and the product list gets that match.
  const products = useProducts(work, point);

  /** Either one is chosen: the other lets go. */
  const choice = <Search extends Query>(pages: Pages<Match, Search>, kind: Match['kind']) => ({
    ...pages,
    chosen: form.match?.kind === kind ? [form.match] : [],
    choose: form.matchWith,
  });
  // Both lists share this, so a category and a product are worded by the same rule and follow the
  // language.
  const show = (match: Match) => matchOption(match, language);
  return (
    <>
      <Notice text={importText(language, 'defaults')} />
      <RecordChoice title={importText(language, 'category')} pages={choice(categories, 'category')} show={show} disabled={disabled} />
      <BusinessAdvanced>
        <Notice text={t('import.defaultsHelp')} />
        <RecordChoice title={importText(language, 'product')} pages={choice(products, 'product')} show={show} disabled={disabled} />
        <Value title={t('import.column.unit')} value={form.defaults.unit || '—'} />
        {(['currency', 'evidence_reference'] as const).map(column => (
          <Field
            key={column}
            title={t(`import.column.${column}`)}
            value={form.defaults[column] ?? ''}
            onChange={form.setDefault[column]}
          />
        ))}
      </BusinessAdvanced>
    </>
  );
}

/**
 * Extends MatchProps so that ColumnsStep can spread its own props into Matches. onPicked goes to
 * form.choose as its callback, and onUpload can't be pressed before form.list is there.
 */
type Props = MatchProps & { onPicked: () => void; onUpload: () => void };

/** Which column of the file is which, and what goes into the rows that leave something out. */
export function ColumnsStep(props: Props) {
  const { work, form, disabled, onPicked, onUpload } = props;
  const { t, language } = useLanguage();
  // Decides what is shown and nothing else: a heading typed into an optional column stays in
  // form.mapping after the switch is turned off again.
  const [all, showAll] = useKeyed(work.key, false);
  // The hook is called as the condition itself, so it runs on each render whichever list is taken.
  // The plain look picks its columns by their header flag, the other look has a fixed list.
  const usual = useIsPlain() ? columnsWith(({ header }) => header) : usualColumns;
  // The full list is the one that gets work.can, so what somebody may do has a say in it. The
  // usual lists are taken without asking.
  const shown = all ? columnsWith(() => true, work.can) : usual;
  return (
    <BusinessForm title={t('import.file')}>
      <BusinessAdvanced>
        <Button
          secondary
          title={form.list ? t('import.chooseFile') : businessLayoutText(language, 'chooseFile')}
          disabled={disabled}
          onPress={() => void form.choose(onPicked)}
        />
      </BusinessAdvanced>
      <FileFormat form={form} />
      <BusinessAdvanced>
        <Toggle title={t('import.optionalColumns')} value={all} onChange={showAll} />
      </BusinessAdvanced>
      <Notice text={importText(language, 'headers')} />
      {shown.map(column => (
        <Field
          key={column}
          title={t(`import.column.${column}`)}
          value={form.mapping[column] ?? ''}
          onChange={header => form.map(column, header)}
        />
      ))}
      <Matches {...props} />
      <BusinessPrimaryAction>
        <Button title={t('import.preview')} disabled={disabled || !form.list} onPress={onUpload} />
      </BusinessPrimaryAction>
    </BusinessForm>
  );
}

/*
 * Asks for a point and a file, and shows how the chosen file is to be read. The form passed in
 * holds the file and its settings, and nothing is kept here. FileStep won't let a file be chosen
 * before there is a point, and then leaves it to form.choose to go on with onPicked. FileFormat
 * stands apart because the columns step shows it, once the format is known.
 */
import type { TradingPoint } from '../../runtime/records';
import { ChoiceField } from '../../ui/business/FormFields';
import { BusinessEmptyState } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { Value } from '../../ui/controls/Value';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { PointChoice } from '../../ui/page/WorkplaceChoice';
import type { Work } from '../../ui/page/Workplace';
import { useLanguage } from '../../ui/words/language';
import { businessLayoutText } from '../../ui/words/layoutText';
import { importText } from './texts';
import type { PriceListForm } from './usePriceList';

/**
 * These are the characters themselves, as they go to form.setDelimiter. A tab can't be seen, so it
 * is the one that gets a word when it is shown.
 */
const delimiters = [';', ',', '\t'];

/** How the file is to be read. */
export function FileFormat({ form }: { form: PriceListForm }) {
  const { t, language } = useLanguage();
  // The format decides which setting appears: the sheet for XLSX, the delimiter for CSV. With no
  // file, or another format, there is a dash and neither of them.
  const { list, delimiter, sheet } = form;
  return (
    <BusinessAdvanced>
      <Value title={t('import.format')} value={list?.format ?? '—'} />
      {list?.format === 'XLSX' && <Field title={t('import.sheet')} value={sheet} onChange={form.setSheet} />}
      {list?.format === 'CSV' && (
        <ChoiceField
          title={importText(language, 'delimiter')}
          options={delimiters}
          value={delimiter}
          say={mark => (mark === '\t' ? t('import.tabDelimiter') : mark)}
          disabled={false}
          onChange={form.setDelimiter}
        />
      )}
    </BusinessAdvanced>
  );
}

/**
 * The point may be undefined, and then the file button is disabled. onPoint is called without the
 * point: in ImportCenter it begins the import again, because the file was picked for the former
 * one.
 */
type Props = { work: Work; point: TradingPoint | undefined; form: PriceListForm; disabled: boolean; onPoint: () => void; onPicked: () => void };

/** Where an import begins: with a point and a file. */
export function FileStep({ work, point, form, disabled, onPoint, onPicked }: Props) {
  const { t, language } = useLanguage();
  // Undefined until a file is picked; until then the hint stands in its place.
  const name = form.list?.ownName;
  return (
    <>
      <BusinessEmptyState
        icon="file-text"
        title={businessLayoutText(language, 'chooseTable')}
        detail={name ?? businessLayoutText(language, 'fileHint')}
      />
      <PointChoice work={work} point={point} pointTitle={t('import.point')} disabled={disabled} onChoose={onPoint} />
      <BusinessPrimaryAction title={businessLayoutText(language, 'chooseFile')}>
        <Button title={t('import.chooseFile')} disabled={disabled || !point} onPress={() => void form.choose(onPicked)} />
      </BusinessPrimaryAction>
    </>
  );
}

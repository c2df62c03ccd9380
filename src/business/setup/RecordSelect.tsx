import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessSelectField } from '../../ui/business/presentation';
import { ReadingOf } from '../../ui/page/RecordChoice';
import type { Pages } from '../../ui/page/usePages';

type Props<Row extends { readonly id: string }> = {
  title: string;
  pages: Pages<Row>;
  nameOf: (row: Row) => string;
  /** What it means that none is chosen, where that is a choice. */
  none?: string;
  /** Asks for one where one is needed. */
  ask?: string;
  value: string;
  onChange: (id: string) => void;
  disabled: boolean;
};

/** One record of a list that is read in pages, or none. The one that is chosen may stand on another page. */
export function RecordSelect<Row extends { readonly id: string }>({ title, pages, nameOf, none, ask, value, onChange, disabled }: Props<Row>) {
  const rows = pages.value ?? [];
  const elsewhere = value && !rows.some(({ id }) => id === value) ? [{ value, label: title }] : [];
  const options = [...(none ? [{ value: '', label: none }] : []), ...elsewhere, ...rows.map(row => ({ value: row.id, label: nameOf(row) }))];
  return (
    <>
      <BusinessSelectField title={title} placeholder={ask} value={value} options={options} enabled={!disabled} onChange={onChange} />
      {!pages.value && pages.failure !== undefined && <ReadingOf read={pages} />}
      <PageTurner page={pages} disabled={disabled} />
    </>
  );
}

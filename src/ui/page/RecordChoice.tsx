import { useEffect, useEffectEvent } from 'react';
import { identity } from '../../base/ids';
import { InlineSearch } from '../business/BusinessSearch';
import { type Option, OptionRow, Options } from '../business/OptionRow';
import { PageTurner } from '../business/PageTurner';
import { Section } from '../business/Section';
import { Notice } from '../controls/Notice';
import { useTurn } from '../hooks/questions';
import { useKeyed } from '../hooks/useKeyed';
import { b } from '../look/business';
import { businessCopy } from '../words/labels';
import { useLanguage } from '../words/language';
import { AutomaticRead } from './AutomaticRead';
import { ErrorCard } from './ErrorCard';
import type { Pages } from './usePages';

type Search = {
  title: string;
  pages: Pick<Pages<object, { readonly q: string }>, 'query' | 'look'>;
  /** It looks by itself as soon as its person stops typing. */
  eager?: boolean | undefined;
  disabled?: boolean;
};

/** Looks in a list for a text. */
export function RecordSearch({ title, pages: { query: { q }, look }, eager = false, disabled = false }: Search) {
  const [text, type] = useKeyed(q, q);
  const due = eager && !disabled && text.trim() !== q.trim() ? text : undefined;
  const search = useEffectEvent(() => look({ q: due }));
  useEffect(() => {
    if (due === undefined) return undefined;
    const timer = setTimeout(search, 300);
    return () => clearTimeout(timer);
  }, [due]);
  return <InlineSearch label={title} value={text} disabled={disabled} onChange={type} onSearch={() => look({ q: text })} />;
}

type Reading = Pick<Pages<object>, 'loading' | 'failure' | 'reload'> & { readonly turning?: boolean };

/** Says that something is being read, or why it couldn't be. */
export function ReadingOf({ read: { loading, turning, failure, reload } }: { read: Reading }) {
  const { t } = useLanguage();
  return (
    <>
      {(loading || turning) && <Notice text={t('tolvar.loading')} />}
      {failure !== undefined && (
        <>
          <ErrorCard error={failure} />
          <AutomaticRead onRead={reload} />
        </>
      )}
    </>
  );
}

type Searching = Pick<Search, 'eager'> & {
  /** What the search is called. */
  search?: string;
  /** What an empty page says. */
  empty?: string;
};

type OptionsProps<Row extends object> = Searching & {
  title: string;
  pages: Pages<Row>;
  /** The rows to choose from, where they aren't just those of the page on screen. */
  rows?: readonly Row[];
  show: (row: Row) => Option;
  many: boolean;
  isChosen: (row: Row) => boolean;
  disabled: boolean;
  onPress: (row: Row) => void;
};

/** A page of a list to choose from, and the ways to what it doesn't hold. */
export function RecordOptions<Row extends object>({ title, search = title, eager, empty, pages, rows = pages.value ?? [], show, many, isChosen, disabled, onPress }: OptionsProps<Row>) {
  const { t } = useLanguage();
  const { q } = pages.query;
  return (
    <>
      {typeof q === 'string' && <RecordSearch title={search} pages={{ query: { q }, look: pages.look }} eager={eager} disabled={disabled} />}
      <ReadingOf read={pages} />
      {pages.value?.length === 0 && <Notice text={empty ?? t('tolvar.empty')} />}
      <Options title={title} many={many}>
        {rows.map((row, index) => {
          const option = show(row);
          return (
            <OptionRow
              key={'id' in row ? String(row.id) : index}
              {...option}
              many={many}
              chosen={isChosen(row)}
              disabled={disabled || option.disabled}
              onPress={() => onPress(row)}
            />
          );
        })}
      </Options>
      <PageTurner page={pages} disabled={disabled} />
    </>
  );
}

type Props<Row extends object> = Searching & {
  /** What is being chosen. */
  title: string;
  pages: Pages<Row>;
  show: (row: Row) => Option;
  /** How many may be chosen; without it, one. */
  most?: number | undefined;
  /** Nothing has to be chosen: it starts folded. */
  optional?: boolean;
  disabled?: boolean;
};

/**
 * Chooses from a list, a page at a time. It opens when it is its turn, folds up to what is chosen, and can be searched
 * when the list is read with a text `q`. Whoever draws it finds the choice in `pages.chosen`.
 */
export function RecordChoice<Row extends object>({ title, pages, show, most, optional = false, disabled = false, ...searching }: Props<Row>) {
  const { language } = useLanguage();
  const { value = [], chosen } = pages;
  const many = most !== undefined;
  const [toggled, toggle] = useKeyed<boolean | undefined>(identity(many || chosen.length), undefined);
  const isDue = useTurn(!chosen.length && !optional);
  const open = toggled ?? (isDue || (many && chosen.length > 0));
  const elsewhere = many ? chosen.filter(row => !value.includes(row)) : [];

  const choose = (row: Row) => {
    if (many) return pages.toggle(row);
    pages.choose(row);
    toggle(false);
  };
  return (
    <Section
      title={title}
      summary={chosen.map(row => show(row).title).join(', ') || businessCopy(language, 'choose')}
      open={open}
      onToggle={() => toggle(!open)}
      style={b.choice}
      titleStyle={b.choiceText}
    >
      <RecordOptions
        {...searching}
        title={title}
        pages={pages}
        rows={[...elsewhere, ...value]}
        show={row => ({ ...show(row), ...(many && !chosen.includes(row) && chosen.length >= most && { disabled: true }) })}
        many={many}
        isChosen={row => chosen.includes(row)}
        disabled={disabled}
        onPress={choose}
      />
    </Section>
  );
}

import type { PropsWithChildren } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import type { Category } from '../../runtime/records/catalogue';
import { Button } from '../../ui/controls/Button';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Translate } from '../../ui/words/language';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { shoppingLabel } from '../../ui/words/shoppingLabel';
import { bs, BuyerCategoryPill, ShoppingSearch } from '../kit';
import type { CatalogueSearch } from './read';

/** What it is narrowed by: another category or text begins with the first page of everything else. */
type Narrowed = Pick<CatalogueSearch, 'query' | 'category' | 'facetAfter'>;

type Props = {
  language: string;
  t: Translate;
  /** Where it looks. */
  label: string;
  search: Narrowed;
  onSearch: (change: Partial<Narrowed>) => void;
  facets: { readonly items?: readonly Category[] | null; readonly next_after?: string | null } | null | undefined;
  /** Nothing is there yet. */
  loading: boolean;
};

/** Choices in one line, however many there are: the goods below them are what one came for. */
export const PillRow = ({ label, children }: PropsWithChildren<{ label?: string }>) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} aria-label={label} contentContainerStyle={styles.pills}>
    {children}
  </ScrollView>
);

/** The text and the category by which goods are found. */
export function CatalogueSearchBox({ language, t, label, search, onSearch, facets, loading }: Props) {
  const { query, category, facetAfter } = search;
  const [typed, type] = useKeyed(query, query);
  const { items, next_after } = facets ?? {};
  const categories = items ?? [];
  return (
    <>
      <ShoppingSearch
        language={language}
        label={label}
        value={typed}
        onChange={type}
        onSearch={() => onSearch({ query: typed.trim(), facetAfter: null })}
      />
      {(categories.length > 0 || facetAfter) && (
        <PillRow key={categories[0]?.id} label={shoppingCopy(language, 'categories')}>
          {facetAfter && <BuyerCategoryPill title={t('tolvar.previous')} selected={false} onPress={() => onSearch({ facetAfter: null })} />}
          <BuyerCategoryPill title={shoppingCopy(language, 'all')} selected={!category} onPress={() => onSearch({ category: null })} />
          {categories.map(({ id, name, names }) => (
            <BuyerCategoryPill
              key={id}
              title={shoppingLabel(names?.[language] || name, language, undefined, 'category')}
              selected={id === category}
              onPress={() => onSearch({ category: id })}
            />
          ))}
          {next_after && <BuyerCategoryPill title={t('tolvar.market.facetsMore')} selected={false} onPress={() => onSearch({ facetAfter: next_after })} />}
        </PillRow>
      )}
      {!categories.length && !facetAfter && !query && !loading && <ZunaText style={bs.muted}>{shoppingCopy(language, 'noCategories')}</ZunaText>}
      {(query || category) && (
        <Button compact secondary title={t('tolvar.market.clearSearch')} onPress={() => onSearch({ query: '', category: null, facetAfter: null })} />
      )}
    </>
  );
}

const styles = StyleSheet.create({ pills: { gap: 8 } });

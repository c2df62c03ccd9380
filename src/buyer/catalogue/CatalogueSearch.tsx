/*
 * Lets a buyer find goods by text and by category within one scope. What is typed stays a draft
 * until it is looked for, while the search in force comes from the caller and changes only through
 * onSearch. A category goes out at once and leaves the draft alone. Categories come in pages, and
 * facetAfter tells after which one the shown page begins.
 */
import type { PropsWithChildren } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { identity } from '../../base/ids';
import type { Category } from '../../runtime/records/catalogue';
import { Button } from '../../ui/controls/Button';
import { useUnfinished } from '../../ui/page/useUnfinished';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { shoppingLabel } from '../../ui/words/shoppingLabel';
import type { BuyerDesk, CatalogueScope } from '../desk';
import { bs, BuyerCategoryPill, ShoppingSearch } from '../kit';
import type { CatalogueSearch } from './read';
import { catalogueKey } from './useCatalogue';

/** What it is narrowed by: another category or text begins with the first page of everything else. */
type Narrowed = Pick<CatalogueSearch, 'query' | 'category' | 'facetAfter'>;

type Props = {
  desk: BuyerDesk;
  /** Where it looks. */
  scope: CatalogueScope;
  /**
   * What is in force now, not what stands in the field: the two differ while somebody is typing.
   */
  search: Narrowed;
  /**
   * It gets only the fields that change, so the caller has to keep the others.
   */
  onSearch: (change: Partial<Narrowed>) => void;
  /**
   * The categories of one page; next_after is there if more follow, and is handed back as
   * facetAfter to get them.
   */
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

/**
 * There has to be a text for each kind of scope, since the label of the field is looked up by it.
 */
const places = { CITY: 'tolvar.scope.inCity', VENUE: 'tolvar.scope.inVenue', STOREFRONT: 'tolvar.scope.inPoint' } as const;

/** The text and the category by which goods are found. */
export function CatalogueSearchBox({ desk, scope, search, onSearch, facets, loading }: Props) {
  const { present } = desk;
  const { language, t } = present;
  const { query, category, facetAfter } = search;
  // The draft is kept by the scope, so a text begun in one market doesn't turn up in another.
  // Without a draft the field shows the query in force.
  const [typed, type] = useUnfinished(present, identity('search', catalogueKey(desk, scope)), query);
  // Looks for a text from the first page of categories. The text and the page come after the
  // change, so a change can't override them; clearing passes a null category along with an empty
  // text.
  const look = (text: string, change?: Partial<Narrowed>) => {
    // The draft has to go, or it would hide the query that the caller sets next.
    type(undefined);
    onSearch({ ...change, query: text, facetAfter: null });
  };
  const { items, next_after } = facets ?? {};
  // With no categories, the row still stays while facetAfter is set, so there is a way back to the
  // first page. The first id is also the key of the row: another page mounts it anew, and it
  // begins unscrolled.
  const categories = items ?? [];
  return (
    <>
      <ShoppingSearch
        language={language}
        label={t(places[scope.kind])}
        value={typed}
        onChange={type}
        onSearch={() => look(typed.trim())}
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
        <Button compact secondary title={t('tolvar.market.clearSearch')} onPress={() => look('', { category: null })} />
      )}
    </>
  );
}

const styles = StyleSheet.create({ pills: { gap: 8 } });

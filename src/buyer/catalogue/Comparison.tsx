/*
 * Lets a buyer pick one group of comparable goods and an order for them, and shows the price
 * summary of such a group. The choice holds no state: each pill passes a partial search to
 * onSearch, and the parent returns the changed search and page as props. The groups come from the
 * page's comparison_groups, while prices are shown from a separate summary.
 */
import type { CataloguePage, ComparisonGroup, PriceSummary } from '../../runtime/records/catalogue';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Translate } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { presentationText } from '../../ui/words/presentation';
import { shoppingUnit } from '../../ui/words/units';
import { bs, BuyerCategoryPill } from '../kit';
import { PillRow } from './CatalogueSearch';
import type { CatalogueSearch, Sort } from './read';

/**
 * The order of this list is the order of the pills, and each value also completes a translation
 * key, so a new sort needs its own text.
 */
const sorts: readonly Sort[] = ['ID', 'PRICE_ASC', 'PRICE_DESC'];

/**
 * Joins the name, the attribute values and the unit, leaving out empty parts. A group named Rice
 * with attribute values A and 5 reads "Rice · A / 5 · " and then the unit. The name in the buyer's
 * language wins over the general one, and the unit code is lowercased before it is looked up.
 */
const nameOf = ({ name, names, group }: ComparisonGroup, language: string): string =>
  [names?.[language] || name, Object.values(group.attributes ?? {}).join(' / '), shoppingUnit(group.base_unit.toLowerCase(), language)]
    .filter(Boolean)
    .join(' · ');

type Props = {
  language: string;
  t: Translate;
  page: CataloguePage | undefined;
  search: CatalogueSearch;
  disabled: boolean;
  onSearch: (change: Partial<CatalogueSearch>) => void;
};

/** Which goods are compared, and in which order they stand then. */
export function ComparisonChoice({ language, t, page, search, disabled, onSearch }: Props) {
  const { comparison, comparisonAfter, collection, sort } = search;
  // Groups fall back to an empty list and next_after to undefined, so before a page has come there
  // are no group pills and no pill for more.
  const { items: groups = [], next_after } = page?.comparison_groups ?? {};
  // The title doubles as the React key, and the pill sends only the fields it changes, leaving the
  // rest of the search to the parent.
  const pill = (title: string, change: Partial<CatalogueSearch>, selected = false) => (
    <BuyerCategoryPill key={title} title={title} selected={selected} disabled={disabled} onPress={() => onSearch(change)} />
  );
  // The first group's id is the key of the row, so another page of groups mounts a new row. The
  // previous pill clears comparisonAfter and so leads to the first page, not one page back.
  // Picking or resetting a group puts the sort back to ID, so a price order doesn't carry over.
  // Sort pills need both a chosen group and the OFFERS collection.
  return (
    <>
      {!comparison && <Notice text={t('tolvar.market.comparisonHelp')} />}
      <PillRow key={groups?.[0]?.group_id}>
        {comparisonAfter && pill(t('tolvar.previous'), { comparisonAfter: null })}
        {groups?.map(each => pill(nameOf(each, language), { comparison: { group_id: each.group_id, group: each.group }, sort: 'ID' }, each.group_id === comparison?.group_id))}
        {next_after && pill(t('tolvar.market.groupsMore'), { comparisonAfter: next_after })}
      </PillRow>
      {comparison && (
        <PillRow>
          {collection === 'OFFERS' && sorts.map(each => pill(t(`tolvar.market.sort.${each}`), { sort: each }, each === sort))}
          {pill(t('tolvar.market.resetComparison'), { comparison: null, sort: 'ID' })}
        </PillRow>
      )}
    </>
  );
}

/** What the same goods cost here and there. */
export const PriceSummaryCard = ({ language, t, summary }: { language: string; t: Translate; summary: PriceSummary }) => (
  <Card title={presentationText(language, 'comparePrices')}>
    <Notice text={t('tolvar.market.priceBasis')} />
    {(['minimum', 'mean', 'maximum'] as const).map(each => (
      <Value key={each} title={t(`tolvar.market.${each}`)} value={buyerAmount(summary[each], summary.group.currency_code, language)} />
    ))}
    <ZunaText style={bs.muted}>
      {t('tolvar.market.offerCount')}: {summary.count} · {t('tolvar.market.sellerCount')}: {summary.seller_business_count}
    </ZunaText>
    <Notice text={t('tolvar.market.priceExclusions')} />
  </Card>
);

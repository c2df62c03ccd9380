import type { CataloguePage, ComparisonGroup, PriceSummary } from '../../runtime/records/catalogue';
import { amount } from '../../runtime/bindings';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Translate } from '../../ui/words/language';
import { presentationText } from '../../ui/words/presentation';
import { shoppingUnit } from '../../ui/words/units';
import { bs } from '../kit';
import type { CatalogueSearch, Sort } from './read';

const sorts: readonly Sort[] = ['ID', 'PRICE_ASC', 'PRICE_DESC'];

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
  const { items: groups = [], next_after } = page?.comparison_groups ?? {};
  return (
    <>
      <Notice text={t('tolvar.market.comparisonHelp')} />
      {groups?.map(group => (
        <Button
          key={group.group_id}
          literal
          title={nameOf(group, language)}
          secondary={group.group_id !== comparison?.group_id}
          chosen={group.group_id === comparison?.group_id}
          disabled={disabled}
          onPress={() => onSearch({ comparison: { group_id: group.group_id, group: group.group }, sort: 'ID' })}
        />
      ))}
      {next_after && <Button secondary title={t('tolvar.market.groupsMore')} disabled={disabled} onPress={() => onSearch({ comparisonAfter: next_after })} />}
      {comparisonAfter && <Button secondary title={t('tolvar.previous')} disabled={disabled} onPress={() => onSearch({ comparisonAfter: null })} />}
      {comparison && (
        <Button secondary title={t('tolvar.market.resetComparison')} disabled={disabled} onPress={() => onSearch({ comparison: null, sort: 'ID' })} />
      )}
      {comparison &&
        collection === 'OFFERS' &&
        sorts.map(each => (
          <Button key={each} title={t(`tolvar.market.sort.${each}`)} chosen={each === sort} disabled={disabled} onPress={() => onSearch({ sort: each })} />
        ))}
    </>
  );
}

/** What the same goods cost here and there. */
export const PriceSummaryCard = ({ language, t, summary }: { language: string; t: Translate; summary: PriceSummary }) => (
  <Card title={presentationText(language, 'comparePrices')}>
    <Notice text={t('tolvar.market.priceBasis')} />
    {(['minimum', 'mean', 'maximum'] as const).map(each => (
      <Value key={each} title={t(`tolvar.market.${each}`)} value={amount(summary[each], summary.group.currency_code)} />
    ))}
    <ZunaText style={bs.muted}>
      {t('tolvar.market.offerCount')}: {summary.count} · {t('tolvar.market.sellerCount')}: {summary.seller_business_count}
    </ZunaText>
    <Notice text={t('tolvar.market.priceExclusions')} />
  </Card>
);

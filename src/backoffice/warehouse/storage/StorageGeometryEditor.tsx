import type { ReactNode } from 'react';
import { ensure } from '../../../base/failure';
import { identity } from '../../../base/ids';
import { withOrWithout } from '../../../base/withOrWithout';
import { nameIn, rows } from '../../../runtime/answers';
import type { StorageChoice } from '../../../runtime/records/storage';
import { DetailDisclosure } from '../../../ui/business/BusinessDetails';
import { BusinessEmptyState, BusinessSelectField } from '../../../ui/business/presentation';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { Toggle } from '../../../ui/controls/Toggle';
import { Value } from '../../../ui/controls/Value';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { BusinessAdvanced } from '../../../ui/page/BusinessFrame';
import { RecordChoice } from '../../../ui/page/RecordChoice';
import { useCursorPages } from '../../../ui/page/usePages';
import type { Work } from '../../../ui/page/Workplace';
import { useLanguage } from '../../../ui/words/language';
import { shoppingUnit } from '../../../ui/words/units';
import { isMeasure, mostCapacities, mostCategories, type RestrictionsDraft, type Scalar, scalarGeometry, temperatures } from './restrictions';

type Source = 'categories' | 'skus';
type Known = Readonly<Record<string, StorageChoice>>;

type ChoiceProps = {
  work: Work;
  facility: string | undefined;
  source: Source;
  title: string;
  chosen: readonly string[];
  known: Known;
  most: number;
  disabled: boolean;
  onToggle: (choice: StorageChoice) => void;
  /** What is said of each chosen one. */
  about?: (choice: StorageChoice) => ReactNode;
};

/** Chooses categories or products by their ids, from what the business may limit a place to. */
function LimitChoice({ work, facility, source, title, chosen, known, most, disabled, onToggle, about }: ChoiceProps) {
  const { language } = useLanguage();
  const { business } = work;
  const pages = useCursorPages(
    identity(work.key, facility, source),
    work,
    async (api, { after: cursor, ...page }) => {
      const found = await api.storageChoices(business, source, { ...page, cursor, limit: 30, facility_id: facility });
      const choices = rows(found);
      const isOurs = source === 'categories' || choices.every(each => each.business_id === business);
      ensure(isOurs && choices.length <= 30, 'STORAGE_SELECTOR_SCOPE_MISMATCH');
      return found;
    },
    { q: '' },
  );
  const rowOf = (id: string) => pages.value?.find(row => row.id === id) ?? known[id] ?? { id };
  const those = chosen.map(rowOf);
  return (
    <>
      {about && those.map(about)}
      <RecordChoice
        title={title}
        pages={{ ...pages, chosen: those, toggle: onToggle }}
        show={row => ({ title: nameIn(row, language), detail: row.data?.unit && shoppingUnit(row.data.unit, language) })}
        most={most}
        disabled={disabled}
      />
    </>
  );
}

type Props = {
  work: Work;
  /** Where the place is or will be. */
  facility: string | undefined;
  title: string;
  value: RestrictionsDraft;
  onChange: (draft: RestrictionsDraft) => void;
  /** Which measures stand here. */
  fields?: readonly Scalar[];
  /** Whether they stand on the page, and not in its menu. */
  inPlace?: boolean;
  disabled: boolean;
};

/** What a business declares of a place. Whatever isn't typed stays unknown. */
export function StorageGeometryEditor({ work, facility, title, value, onChange, fields = scalarGeometry, inPlace = false, disabled }: Props) {
  const { t, language } = useLanguage();
  const whose = identity(work.key, title);
  const [known, keep] = useKeyed<Known>(whose, {});
  const { scalars, categories, skuCapacities } = value;
  const change = (part: Partial<RestrictionsDraft>) => !disabled && onChange({ ...value, ...part });
  const typed = fields.filter(name => scalars[name].trim()).map(name => `${t(`storage.${name}`)}: ${scalars[name]}`);
  const issueIn = (text = '') => (isMeasure(text) ? undefined : t('storage.measureInvalid'));
  const limited = Object.keys(skuCapacities);
  const isLimited = (id: string) => Object.hasOwn(skuCapacities, id);
  const withoutLimit = (id: string) => Object.fromEntries(Object.entries(skuCapacities).filter(([sku]) => sku !== id));

  const toggleCategory = (choice: StorageChoice) => {
    keep(latest => ({ ...latest, [choice.id]: choice }));
    change({ categories: withOrWithout(categories, choice.id, !categories.includes(choice.id)) });
  };
  const toggleSku = (choice: StorageChoice) => {
    keep(latest => ({ ...latest, [choice.id]: choice }));
    change({ skuCapacities: isLimited(choice.id) ? withoutLimit(choice.id) : { ...skuCapacities, [choice.id]: '' } });
  };
  const limit = (sku: StorageChoice) => (
    <Card key={sku.id} userText title={nameIn(sku, language)}>
      <Value title={t('storage.capacityUnit')} value={sku.data?.unit ? shoppingUnit(sku.data.unit, language) : t('storage.unknown')} />
      <Field
        number
        title={t('storage.skuLimit')}
        value={skuCapacities[sku.id]}
        issue={issueIn(skuCapacities[sku.id])}
        onChange={text => change({ skuCapacities: { ...skuCapacities, [sku.id]: text } })}
      />
      <Button secondary title={t('storage.removeSkuLimit')} disabled={disabled} onPress={() => change({ skuCapacities: withoutLimit(sku.id) })} />
    </Card>
  );
  return (
    <>
      <BusinessEmptyState
        icon="boxes"
        title={t(typed.length ? 'storage.dimensions' : 'storage.geometryEmptyTitle')}
        detail={typed.join(' · ') || t('storage.geometryEmptyHelp')}
      />
      <BusinessAdvanced active={!inPlace}>
        {fields.map(name => (
          <Field
            key={name}
            number
            title={t(`storage.${name}`)}
            value={scalars[name]}
            issue={issueIn(scalars[name])}
            onChange={text => change({ scalars: { ...scalars, [name]: text } })}
          />
        ))}
        <Notice text={t('storage.restrictionUnknown')} />
      </BusinessAdvanced>
      <BusinessSelectField
        title={t('storage.temperature')}
        value={value.temperature}
        placeholder={t('storage.temperature.UNKNOWN')}
        options={temperatures.map(each => ({ value: each as string, label: t(`storage.temperature.${each}`) }))}
        onChange={temperature => change({ temperature })}
        identity={whose}
        enabled={!disabled}
      />
      <Toggle title={t('storage.mixed_storage')} value={value.mixed} onChange={mixed => change({ mixed })} disabled={disabled} />
      <DetailDisclosure
        title={t('storage.allowed_categories')}
        summary={categories.length ? String(categories.length) : t('storage.categoriesUnselected')}
        identity={identity(whose, 'categories')}
        keepMounted={false}
      >
        <LimitChoice
          work={work}
          facility={facility}
          source="categories"
          title={t('storage.categorySearch')}
          chosen={categories}
          known={known}
          most={mostCategories}
          disabled={disabled}
          onToggle={toggleCategory}
        />
      </DetailDisclosure>
      <DetailDisclosure
        title={t('storage.sku_capacities')}
        summary={limited.length ? String(limited.length) : t('storage.capacitiesUnset')}
        identity={identity(whose, 'skus')}
        keepMounted={false}
      >
        {work.can('offers_manage') ? (
          <LimitChoice
            work={work}
            facility={facility}
            source="skus"
            title={t('storage.skuSearch')}
            chosen={limited}
            known={known}
            most={mostCapacities}
            disabled={disabled}
            onToggle={toggleSku}
            about={limit}
          />
        ) : (
          <>
            {limited.map(id => limit({ id }))}
            <Notice text={t('storage.skuPermission')} />
          </>
        )}
      </DetailDisclosure>
    </>
  );
}

import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import { pageSize } from '../../runtime/bindings';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { InlineSearch } from '../../ui/business/BusinessSearch';
import { BusinessSection } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Press } from '../../ui/controls/Press';
import { b } from '../../ui/look/business';
import { AutomaticRead } from '../../ui/page/AutomaticRead';
import { useRead } from '../../ui/page/useRead';
import { colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { shoppingUnit } from '../../ui/words/units';
import { type CatalogueCategory, catalogueName, type CatalogueProduct, readCatalogue } from './catalogue';
import { type Choice, choose, type Editor, ruleOf } from './editor';
import { sellerEditorText } from './texts';
import { Trouble } from './Trouble';
import type { OfferDesk } from './useOfferDesk';

type ProductProps = { product: CatalogueProduct; chosen: boolean; disabled: boolean; onPress: () => void };

function Product({ product, chosen, disabled, onPress }: ProductProps) {
  const { t, language } = useLanguage();
  const name = catalogueName(product, language);
  return (
    <Press
      label={`${t('tolvar.store.match')} · ${name}`}
      aria-selected={chosen}
      disabled={disabled}
      onPress={onPress}
      style={[b.choice, chosen && styles.chosen]}
    >
      <View style={styles.texts}>
        <ZunaText style={b.strong}>{name}</ZunaText>
        <ZunaText style={b.label}>{shoppingUnit(product.unit, language)}</ZunaText>
      </View>
      {chosen && <ZunaIcon name="check" size={22} />}
    </Press>
  );
}

type CategoryProps = { category: CatalogueCategory; chosen?: string; disabled: boolean; onPress: (template: string) => void };

function Category({ category, chosen, disabled, onPress }: CategoryProps) {
  const { t, language } = useLanguage();
  const name = catalogueName(category, language);
  return (
    <Card userText title={name}>
      {Object.entries(category.listing_templates ?? {}).map(([key, { unit }]) => (
        <Button
          key={key}
          literal
          secondary={key !== chosen}
          title={`${t('tolvar.store.useCategory')} · ${name} / ${shoppingUnit(unit, language)}`}
          disabled={disabled}
          onPress={() => onPress(key)}
        />
      ))}
    </Card>
  );
}

/** The marketplace's goods at the desk's place, looked through a page at a time. */
function useCatalogue({ key, session, place, scan }: OfferDesk, first: string) {
  const [text, type] = useState(first);
  const [search, look] = useState({ text: first, offset: 0 });
  const product = scan?.productId;
  const read = useRead(identity(key, search, product), session, api => readCatalogue(api, place, { ...search, product }));
  return {
    ...read,
    text,
    type,
    /** Looks for goods from the first page on; for the same ones, it looks again. */
    find(wanted = text) {
      look({ text: wanted, offset: 0 });
      read.reload();
    },
    turn: () => look(({ text, offset }) => ({ text, offset: offset + pageSize })),
  };
}

type Props = { desk: OfferDesk; editor: Editor; /** What the seller looked for before. */ sought: string };

/** What a new offer is made from: a product that the marketplace knows, or else a category with its template. */
export function CatalogueChoice({ desk, editor, sought }: Props) {
  const { t, language } = useLanguage();
  const { key, disabled, scan, change, toTop } = desk;
  const { value: page, loading, failure, reload, text, type, find, turn } = useCatalogue(desk, sought);
  const { product, category, template, choosing } = editor;
  const rule = ruleOf(editor);
  const fixed = disabled || scan?.productId !== undefined;
  const more = page?.products.length === pageSize || page?.categories.length === pageSize;
  const take = (choice: Choice) => change(latest => choose(latest, choice, page?.currency));

  // What a choice leads to stands at the top.
  const leave = useEffectEvent(toTop);
  useEffect(() => {
    if (!choosing) leave();
  }, [choosing]);

  const search = (
    <>
      <InlineSearch label={t('tolvar.store.matchSearch')} value={text} disabled={disabled} onChange={type} onSearch={() => find()} />
      {loading && <Notice text={t('tolvar.loading')} />}
      <Trouble failure={failure} />
      <AutomaticRead blocked={failure === undefined} onRead={reload} />
    </>
  );
  const products = (
    <View style={styles.apart}>
      {page?.products.map(each => (
        <Product
          key={each.id}
          product={each}
          chosen={each.id === product?.id}
          disabled={disabled || (scan?.productId ?? each.id) !== each.id}
          onPress={() => take({ product: each })}
        />
      ))}
      {page?.products.length === 0 && <Notice text={t('tolvar.empty')} />}
      {more && <Button secondary title={t('tolvar.store.moreCatalog')} disabled={disabled} onPress={turn} />}
    </View>
  );
  if (choosing)
    return (
      <>
        {search}
        <BusinessSection title={sellerEditorText(language, 'suitable')}>{products}</BusinessSection>
        <BusinessSection title={sellerEditorText(language, 'notFound')}>
          <Notice text={sellerEditorText(language, 'noMatchHelp')} />
          <Button secondary title={sellerEditorText(language, 'byName')} disabled={fixed} onPress={() => take({})} />
        </BusinessSection>
      </>
    );
  return (
    <BusinessDetails
      title={t('tolvar.store.matchSearch')}
      summary={rule && catalogueName(rule, language)}
      identity={[key, product?.id, category?.id, template]}
      defaultExpanded={!rule}
    >
      <View style={styles.apart}>
        {product ? (
          <Button secondary title={t('tolvar.store.noMatch')} disabled={fixed} onPress={() => take({})} />
        ) : (
          page?.categories.map(each => (
            <Category
              key={each.id}
              category={each}
              chosen={each.id === category?.id ? template : undefined}
              disabled={disabled}
              onPress={template => take({ category: each, template })}
            />
          ))
        )}
        {search}
        {scan?.hints?.items?.map(({ product_id, name }) => (
          <Button
            key={product_id}
            literal
            secondary
            title={`${t('tolvar.store.matchSearch')} · ${name}`}
            disabled={disabled}
            onPress={() => {
              type(name);
              find(name);
            }}
          />
        ))}
        {products}
      </View>
    </BusinessDetails>
  );
}

const styles = StyleSheet.create({
  apart: { gap: 8 },
  texts: { flex: 1 },
  chosen: { borderColor: colors.accent, backgroundColor: colors.soft },
});

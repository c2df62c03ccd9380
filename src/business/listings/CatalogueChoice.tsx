/*
 * Lets the seller pick what a new offer is based on. A paged catalogue read supplies both the
 * matching products and the categories with their templates; a press turns into a choice that is
 * applied to the editor through the desk. While the editor is choosing, the search and its matches
 * fill the page; afterwards the same pieces fold into a details block, where the choice can still
 * be changed. A scanned product narrows the read and limits what may be pressed.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { catalogueName } from '../../ui/business/goods';
import { OptionRow, Options } from '../../ui/business/OptionRow';
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessSection } from '../../ui/business/presentation';
import type { CatalogueCategory } from '../../runtime/records/offers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { AutomaticRead } from '../../ui/page/AutomaticRead';
import { RecordSearch } from '../../ui/page/RecordChoice';
import { usePages } from '../../ui/page/usePages';
import { useLanguage } from '../../ui/words/language';
import { shoppingUnit } from '../../ui/words/units';
import { readCatalogue } from './catalogue';
import { type Choice, choose, type Editor, ruleOf } from './editor';
import { sellerEditorText } from './texts';
import { Trouble } from './Trouble';
import type { OfferDesk } from './useOfferDesk';

/**
 * What is chosen here is a template key, not a category, and it stays undefined while the choice
 * lies in another category. The press hands back the key of the template.
 */
type CategoryProps = { category: CatalogueCategory; chosen?: string; disabled: boolean; onPress: (template: string) => void };

/**
 * Draws one button for each listing template, since a category may be sold in several units and
 * the unit decides the template. A category without templates leaves a card with no buttons.
 */
function Category({ category, chosen, disabled, onPress }: CategoryProps) {
  const { t, language } = useLanguage();
  const name = catalogueName(category, language);
  return (
    <Card userText title={name}>
      {Object.entries(category.listing_templates ?? {}).map(([key, { unit }]) => (
        <Button
          key={key}
          literal
          chosen={key === chosen}
          title={`${t('tolvar.store.useCategory')} · ${name} / ${shoppingUnit(unit, language)}`}
          disabled={disabled}
          onPress={() => onPress(key)}
        />
      ))}
    </Card>
  );
}

type Props = { desk: OfferDesk; editor: Editor; /** What the seller looked for before. */ sought: string };

/** What a new offer is made from: a product that the marketplace knows, or else a category with its template. */
export function CatalogueChoice({ desk, editor, sought }: Props) {
  const { t, language } = useLanguage();
  const { key, session, place, disabled, scan, change, toTop } = desk;
  // The scanned product is part of the identity as well as of the query, so pages read for one
  // scan aren't taken for those of another. The words from the list are the first search.
  const goods = usePages(
    identity(key, scan?.productId),
    session,
    (api, page) => readCatalogue(api, place, { ...page, id: scan?.productId }),
    { q: sought },
  );
  const { value: found, answer, loading, stuck, failure, reload, look, next } = goods;
  const { product, category, template, choosing } = editor;
  const rule = ruleOf(editor);
  // Once a scan has named a product, the seller can't swap it for an offer without one, so the
  // buttons that clear the product are held.
  const fixed = disabled || scan?.productId !== undefined;
  // The choice is applied to the latest editor rather than to the one of this render, so edits
  // made in between are kept. The currency comes from the catalogue's answer and is undefined
  // until there is one.
  const take = (choice: Choice) => change(latest => choose(latest, choice, answer?.currency));

  // What a choice leads to stands at the top.
  const leave = useEffectEvent(toTop);
  // Also runs on the first render, so an editor that opens with its choice made starts at the top.
  // Leaving choosing as the sole dependency keeps a new toTop function from scrolling the page
  // again while the seller is typing.
  useEffect(() => {
    if (!choosing) leave();
  }, [choosing]);

  // Rereading is blocked unless the last read failed. The failure isn't shown here while the pages
  // are stuck.
  const search = (
    <>
      <RecordSearch title={t('tolvar.store.matchSearch')} pages={goods} disabled={disabled} />
      {loading && <Notice text={t('tolvar.loading')} />}
      <Trouble failure={stuck ? undefined : failure} />
      <AutomaticRead blocked={failure === undefined} onRead={reload} />
    </>
  );
  // With a scan for product 7, row 7 can be pressed and row 8 can't. Without a scan the comparison
  // sets each id against itself and holds nothing back. The empty notice waits for an answer of
  // length 0, as an undefined list means nothing has been read yet. The turner gets no previous or
  // next, because the button below it moves on.
  const products = (
    <>
      <Options title={sellerEditorText(language, 'suitable')}>
        {found?.map(each => (
          <OptionRow
            key={each.id}
            title={catalogueName(each, language)}
            detail={shoppingUnit(each.unit, language)}
            chosen={each.id === product?.id}
            disabled={disabled || (scan?.productId ?? each.id) !== each.id}
            onPress={() => take({ product: each })}
          />
        ))}
      </Options>
      {found?.length === 0 && <Notice text={t('tolvar.empty')} />}
      <PageTurner page={{ ...goods, previous: undefined, next: undefined }} />
      {next && <Button secondary title={t('tolvar.store.moreCatalog')} disabled={disabled} onPress={next} />}
    </>
  );
  // The way out for goods that the catalogue lacks is an empty choice, which sets neither product
  // nor category.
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
  // Stands open until a rule is known, then folds under the name of what was chosen. With a
  // product, the first button drops it; without one, the categories are offered instead. The
  // template is passed just to the category that holds it, so an equal key elsewhere isn't marked
  // as chosen. A hint from the scan doesn't choose anything: it searches for its name.
  return (
    <BusinessDetails
      title={t('tolvar.store.matchSearch')}
      summary={rule && (catalogueName(rule, language) || catalogueName(category ?? {}, language))}
      identity={[key, product?.id, category?.id, template]}
      defaultExpanded={!rule}
    >
      <View style={styles.apart}>
        {product ? (
          <Button secondary title={t('tolvar.store.noMatch')} disabled={fixed} onPress={() => take({})} />
        ) : (
          answer?.categories.map(each => (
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
            onPress={() => look({ q: name })}
          />
        ))}
        {products}
      </View>
    </BusinessDetails>
  );
}

const styles = StyleSheet.create({ apart: { gap: 8 } });

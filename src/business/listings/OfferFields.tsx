/*
 * Draws the form in which a seller writes an offer's facts. Values come from the form, and a
 * change goes back through the desk to the latest editor, so the component keeps no copy of its
 * own. The editor's rule supplies the unit, a fallback name and the attributes to choose from, and
 * without it the offer can't be saved. Faults are marked at the fields after a save was refused as
 * incomplete. Saving and taking a photo are left to the callbacks.
 */
import { StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import { failureMessage } from '../../runtime/failure';
import { catalogueName } from '../../ui/business/goods';
import { BusinessSelectField } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Press } from '../../ui/controls/Press';
import { Status } from '../../ui/controls/Status';
import { b } from '../../ui/look/business';
import { BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { s } from '../../ui/tokens/styles';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { businessFormCopy } from '../../ui/words/formCopy';
import { type TextKey, useLanguage } from '../../ui/words/language';
import { observationChoicePlaceholder, observationDetailOptions, observationDetailValue } from '../../ui/words/observation';
import { shoppingUnit } from '../../ui/words/units';
import { faultsOf, incomplete, type OfferDraft } from './draft';
import { type Editor, ruleOf, todayOf, write } from './editor';
import { offerFaultText, sellerEditorText } from './texts';
import type { OfferDesk } from './useOfferDesk';

type PhotoProps = { current: boolean; disabled: boolean; onPress: () => void };

/** Leads to the camera. */
function PhotoTile({ current, disabled, onPress }: PhotoProps) {
  const { t, language } = useLanguage();
  const title = sellerEditorText(language, 'photo');
  // A photo that isn't current gets the camera's wording, so the tile asks for a new one in place
  // of reporting a state.
  const state = current ? t('tolvar.state.CURRENT') : sellerEditorText(language, 'camera');
  return (
    <Press disabled={disabled} onPress={onPress} style={[b.choice, styles.photo]} whenDisabled={styles.dim}>
      <ZunaIcon name="camera" size={26} />
      <View style={styles.fill}>
        <ZunaText style={b.strong}>{title}</ZunaText>
        <ZunaText style={b.label}>{state}</ZunaText>
      </View>
    </Press>
  );
}

/**
 * Each code is both the stored value and the end of a tolvar.state key, so a new one needs its
 * wording too.
 */
const availabilities = ['AVAILABLE', 'UNAVAILABLE', 'SOLD_OUT'];

type Props = {
  desk: OfferDesk;
  editor: Editor;
  form: OfferDraft;
  mayEdit: boolean;
  /**
   * Enough by itself to photograph a saved offer without edits; in other cases the press has to
   * save first, which needs mayEdit as well.
   */
  mayPhoto: boolean;
  onSave: () => void;
  onPhoto: () => void;
  primaryActive: boolean;
};

/** The facts of an offer, as its seller writes them. */
export function OfferFields({ desk, editor, form, mayEdit, mayPhoto, onSave, onPhoto, primaryActive }: Props) {
  const { t, language } = useLanguage();
  const { key, busy, disabled, dirty } = desk;
  const { id, offer } = editor;
  // Undefined until the offer has something to be made from. The unit, the attributes and the save
  // button all depend on it.
  const rule = ruleOf(editor);
  const unit = rule && shoppingUnit(rule.unit, language);
  // Writes into the latest editor and not the one of this render, so two quick changes to
  // different fields don't undo each other.
  const set = (facts: Partial<OfferDraft>) => desk.change(latest => write(latest, facts));
  // Fields stay unmarked until the desk's failure is the incomplete one. The faults are then
  // worked out from the present form at each render, so a mark goes as soon as its field is put
  // right, without another save.
  const faults: Partial<Record<keyof OfferDraft, boolean>> = failureMessage(desk.failure) === incomplete ? faultsOf(form) : {};
  // Builds the props that the text fields share; the name serves as form key, fault key and key of
  // the fault's text. Attributes are excluded because they are a record and not text. A fault
  // takes the place of the note, so a stock field that is both counted and faulty shows the fault.
  const field = (name: Exclude<keyof OfferDraft, 'attributes'>, title: TextKey, note?: string) => ({
    title: t(title),
    value: form[name],
    onChange: (text: string) => set({ [name]: text }),
    issue: faults[name] ? offerFaultText(language, name) : note,
  });
  // The note about counted stock goes once the seller has typed a quantity. The test is for
  // undefined, so a typed 0 or an emptied field counts as typed.
  const isCounted = editor.counted && editor.typed.stock_quantity === undefined;
  // The label is used as the value too, so what the form receives is the wording in the seller's
  // language and not a code.
  const packs = observationDetailOptions(language, 'packaging_observation').map(({ label }) => ({ value: label, label }));
  // The stored wording is put through the same word list before it is compared with the options.
  // If nothing comes back, the placeholder asks for a choice.
  const pack = observationDetailValue(language, 'packaging_observation', form.pack_description);
  // The photo tile has two cases. On a saved offer without edits, mayPhoto suffices. On a new or
  // edited one the press saves first, so the conditions of the save button apply too: mayEdit, a
  // rule, and a record that wasn't overtaken. The save action's intent names the current revision,
  // so it changes with a successful save. Choosing an attribute merges it into the others: with
  // size M set, picking red for colour keeps the size. A new offer shows as UNPUBLISHED.
  return (
    <View style={styles.form}>
      <View style={styles.header}>
        <View style={styles.name}>
          <ZunaText role="heading" style={[s.heading, styles.title]}>
            {form.title || (rule && catalogueName(rule, language)) || t('tolvar.product')}
          </ZunaText>
          {unit && <ZunaText style={b.label}>{unit}</ZunaText>}
        </View>
        <Status t={t} value={offer?.status ?? 'UNPUBLISHED'} />
      </View>
      <Field {...field('title', 'tolvar.store.name')} />
      <View style={styles.numbers}>
        <Field number compact unit={unit && `${form.currency_code}/${unit}`} {...field('unit_price', 'tolvar.price')} />
        <Field number compact unit={rule?.unit} {...field('stock_quantity', 'tolvar.store.stock', isCounted ? offerFaultText(language, 'counted') : undefined)} />
      </View>
      <BusinessSelectField
        title={businessFormCopy(language, 'availability')}
        value={form.availability}
        options={availabilities.map(code => ({ value: code, label: t(`tolvar.state.${code}`) }))}
        onChange={availability => set({ availability })}
        identity={key}
        enabled={!disabled}
      />
      <PhotoTile
        current={todayOf(editor).freshness?.['PHOTO'] === 'CURRENT'}
        disabled={disabled || !mayPhoto || ((dirty || !offer) && !(mayEdit && rule && !desk.standing?.overtaken))}
        onPress={onPhoto}
      />
      <BusinessPrimaryAction
        active={primaryActive}
        title={busy ? t('tolvar.loading') : sellerEditorText(language, 'save')}
        intent={identity(key, id, offer?.current_revision)}
      >
        <Button title={t('tolvar.saveOffer')} disabled={disabled || !mayEdit || !rule || desk.standing?.overtaken} onPress={onSave} />
      </BusinessPrimaryAction>
      <Field multiline {...field('description', 'tolvar.store.description')} />
      <Field {...field('variant', 'tolvar.store.variant')} />
      <BusinessSelectField
        title={t('tolvar.store.pack')}
        value={pack}
        placeholder={pack || observationChoicePlaceholder(language)}
        options={packs}
        onChange={pack_description => set({ pack_description })}
        identity={[key, id ?? 'new']}
        enabled={!disabled}
      />
      {Object.entries(rule?.attributes ?? {}).map(([name, { values }]) => (
        <Card key={name} userText title={name}>
          {values.map(value => (
            <Button
              key={value}
              userText
              title={value}
              chosen={form.attributes[name] === value}
              disabled={disabled}
              onPress={() => set({ attributes: { ...form.attributes, [name]: value } })}
            />
          ))}
        </Card>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: 8 },
  fill: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  // Its first line stands beside the state.
  name: { flex: 1, marginTop: 4 },
  title: { marginBottom: 0 },
  photo: { minHeight: 72, gap: 14, marginVertical: 6 },
  dim: { opacity: 0.55 },
  numbers: { gap: 20, marginVertical: 6 },
});
